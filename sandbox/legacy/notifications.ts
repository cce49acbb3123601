/*
 * Lists a person's notifications in an environment and records when they were seen. No single
 * notification is marked: each membership holds one time, and whatever is newer counts as unseen.
 * The listing leaves that time alone; it moves when the client calls the second route with the id
 * that the list carried.
 */
import { formatDistance } from 'date-fns';
import { enUS, es, ptBR } from 'date-fns/locale';
import type { Call, Family } from '../kit/family';
import { legacyDocument } from '../kit/legacyDocument';
import { memberOf } from '../world/environments';
import { notificationsFor } from '../world/notifications';
import { ownRecord } from '../world/people';
import { findEnvironment } from '../world/standings';

const LOCALES = { 'pt-BR': ptBR, 'en-US': enUS, 'es-ES': es };

function getUserNotifications(call: Call) {
  const { instance, query, clock } = call;
  const person = ownRecord(call, query.get('userId'));
  const environment = findEnvironment(instance, query.get('competitionId') ?? '');
  const member = memberOf(environment, person);
  if (!member) return legacyDocument({});

  const { competition_id } = environment.record;
  const locale = LOCALES[person.language_id];
  const all = notificationsFor(instance, environment, person.user_id, clock.now());
  // Latest of the given times in milliseconds. A missing or unreadable time counts as 0, so
  // somebody who has never looked has everything unseen.
  const seenAt = (looks: (string | null | undefined)[]) =>
    Math.max(...looks.map((at) => Date.parse(at ?? '') || 0));
  const seenHere = seenAt([member.notifications_seen_at]);
  // A notification that appears in all environments needs to be seen in just one, so the latest
  // look anywhere counts for it.
  const seenAnywhere = seenAt(
    instance.environments.map((one) => memberOf(one, person)?.notifications_seen_at),
  );
  const size = Number(query.get('pageSize')) || 15;
  // Pages start at 1, and a missing number or 0 gives the first page. With 15 to a page, page 2
  // starts at index 15 and ends at index 29. The unseen total below covers all pages.
  const start = (Math.max(1, Number(query.get('pageNumber'))) - 1) * size;
  return legacyDocument({
    NOTIFICATIONS: {
      NOTIFICATION: {
        // Clients identify the list of notifications by its environment.
        id: competition_id,
        totalOfEvents: all.filter(
          ({ at, isEverywhere }) => at.getTime() > (isEverywhere ? seenAnywhere : seenHere),
        ).length,
        EVENTS: {
          EVENT: all.slice(start, start + size).map(({ title, message, at, round_id }) => ({
            title,
            message,
            hourText: formatDistance(at, clock.now(), { addSuffix: true, locale }),
            routeParams: round_id && `{competitionId: ${competition_id}, roundId: ${round_id}}`,
          })),
        },
      },
    },
  });
}

export const notifications: Family = {
  people: {
    'GET /ws/getUserNotifications.aspx': getUserNotifications,
    'GET /ws/setNotificationAsSeen.aspx': ({ instance, person, query, clock }) => {
      // `notificationId` holds the id of an environment, as sent in the list above. One call
      // therefore marks everything up to now as seen there.
      const environment = findEnvironment(instance, query.get('notificationId') ?? '');
      const member = memberOf(environment, person);
      if (member) member.notifications_seen_at = clock.now().toISOString();
      return legacyDocument({ RETURN: { sucess: member !== undefined } });
    },
  },
};
