/*
 * Saves, lists and reports on emails and notifications. Each save goes through `keep`, which reads
 * the body, works out who may receive the message and hands both to `saveMessage`. There are two
 * grounds for writing: the right to edit notifications, which reaches only the people whom the
 * person manages, and a mention, with which learners write to colleagues in an environment. What
 * has been sent isn't stored as such but follows from comparing the times of the recipients with
 * the clock.
 */
import type { NotificationContent } from '../../src/core/notifications/notificationMessages';
import { AUDIENCE_ENTITY_TYPES, type AudienceEntity } from '../../src/data/audienceEntityTypes';
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { AUTOMATIC_EMAILS, PERSONAL_VARIABLES } from '../world/automaticMessages';
import { memberOf } from '../world/environments';
import { countsOf, type Message, peopleIn, saveMessage, statusOf } from '../world/messages';
import { findPerson, type Person } from '../world/people';
import { inReach } from '../world/reach';
import { hasRight } from '../world/rights';
import { findRound } from '../world/rounds';

/**
 * The event that marks a message between learners. `isMention` requires it, and the list for
 * administrators leaves it out.
 */
const MENTION = 'notificacao_customizada_rodada';

function named({ instance, param }: Call): Message {
  const message = instance.messages.find(({ message_id }) => String(message_id) === param('messageId'));
  if (!message) throw nothingFound();
  return message;
}

/**
 * Tells the kind by the key that holds the content. If both are sent, the notification wins.
 * Content without any language counts as empty.
 */
function sentBody(call: Call): Pick<Message, 'kind' | 'content'> {
  const { email, notification } = call.body<Partial<Record<Message['kind'], NotificationContent>>>();
  const content = notification ?? email;
  if (!content?.languages.length) throw refuse(400, 'A mensagem está vazia.');
  return { kind: notification ? 'notification' : 'email', content };
}

/** Whether a learner writes about a module to colleagues in the same environment. */
function isMention({ instance, person }: Call, { kind, content }: ReturnType<typeof sentBody>): boolean {
  const { event_id, round_id, sender_user_id, target_audience } = content;
  // These tests come before the search for the round, which other messages needn't have. The
  // sender has to be the signed-in person.
  if (kind !== 'notification' || event_id !== MENTION || sender_user_id !== person.user_id) return false;
  const { environment } = findRound(instance, String(round_id));
  const isThere = (one: Person) => memberOf(environment, one) !== undefined;
  // One recipient outside the environment, or one entry that isn't a single person, such as a
  // group, turns the whole message down as a mention. An empty audience passes, because `every`
  // holds for an empty list.
  return (
    isThere(person) &&
    target_audience.every(
      ({ entity_type_id, entity_id }) =>
        entity_type_id === AUDIENCE_ENTITY_TYPES.user && isThere(findPerson(instance, entity_id)),
    )
  );
}

type Audience = NotificationContent['target_audience'];

/** Administrators can only write to the groups that they manage. */
const peopleToWriteTo = ({ instance, person }: Call, audience: Audience) =>
  inReach(instance, person, peopleIn(instance, audience), 'notification/edit');

function recipientsOf(call: Call, message: ReturnType<typeof sentBody>): Person[] {
  const { target_audience } = message.content;
  // Test messages go to their author only.
  if (call.query.get('test') === 'true') return [call.person];
  // A mention skips the limit to managed groups, since learners manage none; `isMention` has
  // already checked each recipient.
  return isMention(call, message)
    ? peopleIn(call.instance, target_audience)
    : peopleToWriteTo(call, target_audience);
}

/**
 * Creates a message or, with `existing`, changes that one. Recipients are worked out again from
 * the sent audience each time, so a change doesn't keep the earlier ones by itself.
 */
function keep(call: Call, existing?: Message) {
  const { world, instance, clock, person } = call;
  const { kind, content } = sentBody(call);
  // The kind is fixed once a message exists: an email can't be saved as a notification.
  if (existing && existing.kind !== kind) throw refuse(400, 'A mensagem é de outro tipo.');
  // The signed-in person is always the sender, whatever the request says.
  const own = kind === 'notification' ? { ...content, sender_user_id: person.user_id } : content;
  // Uses the content with the corrected sender, so `isMention` judges the message as it will be
  // stored.
  const people = recipientsOf(call, { kind, content: own });
  const moment = { world, instance, now: clock.now(), people };
  return savedMessage(saveMessage(moment, { kind, content: own }, existing));
}

/** The answer to a save, in which the service names the id differently for each kind. */
const savedMessage = ({ message_id, kind, content }: Message) => ({
  ...content,
  [kind === 'email' ? 'email_id' : 'custom_notification_filter_id']: message_id,
});

const rowOf = (message: Message, now: Date) => ({
  id: message.message_id,
  type_message: message.kind,
  status: statusOf(message, now),
  registration_date: message.registration_date,
  last_send_date: lastSent(message, now),
  languages: message.content.languages,
  subject: message.content.languages[0]?.title ?? '',
});

function lastSent({ recipients }: Message, now: Date): string | null {
  // Takes the last entry in the order of the list whose time has come, not the latest time. With
  // entries at 9:00, 9:05 and 9:10, the answer at 9:07 is 9:05. If nothing is due yet, the result
  // is `null`.
  const last = recipients.findLast(({ sent_at }) => new Date(sent_at) <= now);
  return last?.sent_at ?? null;
}

function listMessages({ instance, query, clock }: Call) {
  const now = clock.now();
  // A filter that is missing, empty or "all" lets everything through; any other value has to match
  // exactly.
  const wants = (name: string, value: unknown) =>
    ['', 'all', null].includes(query.get(name)) || query.get(name) === value;
  return instance.messages
    .filter((message) => {
      const { kind, content } = message;
      // Only an explicit `false` makes a message inactive; a missing status counts as active.
      const isActive = content.status !== false ? 'active' : 'inactive';
      return (
        // Administrators don't see messages between learners.
        content.event_id !== MENTION &&
        wants('typeMessage', kind) &&
        wants('type', content.email_type_id) &&
        wants('status', statusOf(message, now).toLowerCase()) &&
        wants('active', isActive)
      );
    })
    .map((message) => rowOf(message, now))
    .toReversed();
}

function logOf(call: Call) {
  const message = named(call);
  const now = call.clock.now();
  // A message without recipients has no log, which is answered as not found and not as an empty
  // list.
  if (!message.recipients.length) throw nothingFound();
  // These totals are for the whole message and are repeated in each row below.
  const { all, waiting, failed, sent } = countsOf(message, now);
  return listOf(
    message.recipients.map(({ user_id, sent_at, hasFailed }) => {
      const { name, email } = findPerson(call.instance, user_id);
      // Waiting is tested before failure, so a message marked as failed still shows as being sent
      // until its time has come, and its date stays `null` until then.
      const isWaiting = new Date(sent_at) > now;
      return {
        name,
        email,
        status: isWaiting ? 'Enviando' : hasFailed ? 'Falhou' : 'Enviado',
        send_date: isWaiting ? null : sent_at,
        total_of_messages: all,
        total_sent: sent,
        total_of_awaiting_sending: waiting,
        total_failure: failed,
      };
    }),
  );
}

/**
 * A list that is `null` or missing adds nobody to the audience.
 */
type IdList = (string | number)[] | null;
/** Lists of ids that describe a message's recipients, each with the type of its ids. */
const LISTS: Record<string, AudienceEntity> = {
  competitionIds: 'competition',
  groupIds: 'group',
  trackIds: 'track',
  roundIds: 'round',
  userIds: 'user',
  attemptStatusIds: 'attemptStatus',
};

export const messages: Family = {
  administrators: {
    'GET /api/emailTypeVariables/:emailTypeId': ({ param }) =>
      listOf(
        [...PERSONAL_VARIABLES, ...(AUTOMATIC_EMAILS[param('emailTypeId')]?.variables ?? [])].map(
          (variable) => ({ variable }),
        ),
      ),
  },
  people: {
    'POST /api/:customerId/notificationMiddleware': (call) => {
      const mayWrite = hasRight(call.instance, call.person, 'notification/edit');
      // The body is only examined as a mention for people without the right. It is judged as sent
      // here, so they are refused if it names somebody else as the sender, although `keep` would
      // replace that name.
      if (!mayWrite && !isMention(call, sentBody(call))) {
        throw refuse(403, 'Você não pode enviar esta mensagem.');
      }
      return new Created(keep(call));
    },
  },
  editors: {
    'notification/edit': {
      'GET /api/:customerId/notificationMiddleware/:messageId': (call) => {
        const message = named(call);
        // A loaded notification doesn't contain its id.
        return message.kind === 'email' ? savedMessage(message) : message.content;
      },
      'PUT /api/:customerId/notificationMiddleware/:messageId': (call) => keep(call, named(call)),
      'POST /api/:customerId/notificationMiddleware/audienceV2': (call) => {
        const lists = call.body<Record<string, IdList>>();
        // Goes through the known lists, so other names in the body are ignored. `groupIds: [4, 5]`
        // gives two entries of the type for groups.
        const audience = Object.entries(LISTS).flatMap(([name, entity]) =>
          (lists[name] ?? []).map((entity_id) => ({
            entity_type_id: AUDIENCE_ENTITY_TYPES[entity],
            entity_id,
          })),
        );
        // Uses the same function as a real save by an editor, so the preview has the same limit to
        // managed groups.
        const people = peopleToWriteTo(call, audience);
        return listOf(people.map(({ user_id, name, email }) => ({ user_id, name, email })));
      },
    },
    'notification/all': {
      'GET /api/:customerId/notificationMiddleware': listMessages,
      'GET /api/:customerId/notificationMiddleware/:messageId/log': logOf,
    },
  },
};
