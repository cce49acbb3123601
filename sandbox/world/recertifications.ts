import { addDays, max } from 'date-fns';
import type { Recertification } from '../../src/admin/recertification/recertifications';
import { type Completion, certifiesPassed, completionsOf } from './completions';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { findPerson, type Person, presentPeople } from './people';
import type { Renewal } from './renewals';
import { OBLIGED, PLAYER, profilesIn } from './trackProfiles';
import { nextId, type World } from './world';

export interface StoredRecertification extends Recertification {
  recertification_id: number;
  track_id: number;
  expiration_period_certification_in_days: number;
  avaliable_recertification_period_in_days: number;
  registration_date: string;
  last_update_date?: string;
}

export const trackOf = ({ environments }: Instance, trackId: number) => {
  for (const environment of environments) {
    const track = environment.tracks.find(({ record }) => record.track_id === trackId);
    if (track) return { environment, track };
  }
};

const profilesMeant = ({ mandatory_users, participates_users }: Recertification) => [
  ...(mandatory_users ? [OBLIGED] : []),
  ...(participates_users ? [PLAYER] : []),
];

const profileIn = (environment: Environment, trackId: number | null, userId: number) =>
  profilesIn(environment, userId).find(({ track_id }) => track_id === trackId)?.game_profile_id;

/**
 * Active people, among all or some, who must repeat the track regularly. Depending on the rules, that
 * concerns people who must take the track, those who may, or both.
 */
export const peopleConcerned = (
  instance: Instance,
  environment: Environment,
  recertification: Recertification,
  people = presentPeople(instance),
) =>
  people
    .filter(({ status }) => status)
    .flatMap((person) => {
      const profile = profileIn(environment, recertification.track_id, person.user_id);
      return profile && profilesMeant(recertification).includes(profile) ? [{ person, profile }] : [];
    });

/** When a completed track opens again, and by when it must be completed again. */
const periodAfter = (completed: Date, recertification: StoredRecertification) => {
  const due = addDays(completed, recertification.expiration_period_certification_in_days);
  return { opens: addDays(due, -recertification.avaliable_recertification_period_in_days), due };
};

/**
 * The date by which a person has to complete a track again. Undefined if that isn't required of people in
 * this person's role. The date also applies to people who no longer take the track.
 */
export function expiryOf(
  { recertifications }: Instance,
  environment: Environment,
  trackId: number,
  { user_id }: Person,
  completed: Date,
): Date | undefined {
  const recertification = recertifications.find(({ track_id }) => track_id === trackId);
  if (!recertification) return;
  const profile = profileIn(environment, trackId, user_id);
  const isConcerned = !profile || profilesMeant(recertification).includes(profile);
  return isConcerned ? periodAfter(completed, recertification).due : undefined;
}

/** When each person who has to repeat a track last earned its certificate, and when that expires. */
export const completionsToRepeat = (instance: Instance) =>
  instance.recertifications.flatMap((recertification) => {
    const place = trackOf(instance, recertification.track_id);
    if (!place) return [];
    const { rounds } = place.track;
    const mustPass = certifiesPassed(place.track);
    return peopleConcerned(instance, place.environment, recertification).flatMap(({ person }) => {
      const completion = completionsOf(instance, rounds, person.user_id, { mustPass }).findLast(Boolean);
      const completed = completion?.completed_at;
      return completed
        ? [{ ...place, person, completed, due: periodAfter(completed, recertification).due }]
        : [];
    });
  });

/**
 * Opens completed tracks again for the people who have to repeat them by now, also for those who have failed.
 */
export function openRenewals(world: World, instance: Instance, now: Date) {
  for (const recertification of instance.recertifications) {
    const place = trackOf(instance, recertification.track_id);
    if (!place) continue;
    for (const { person } of peopleConcerned(instance, place.environment, recertification)) {
      const { track_id } = recertification;
      const { user_id } = person;
      const completion = completionsOf(instance, place.track.rounds, user_id).at(-1);
      if (!completion) continue;
      const { opens, due } = periodAfter(completion.completed_at, recertification);
      if (now < opens) continue;
      // No track was open before there was a rule to repeat it.
      const { registration_date, last_update_date = registration_date } = recertification;
      const opened = max([opens, last_update_date]);
      const dates = { opened_at: opened.toISOString(), due_at: due.toISOString() };
      instance.renewals.push({ renewal_id: nextId(world), track_id, user_id, ...dates });
    }
  }
}

/**
 * Deletes repetitions that nobody has begun, after the rules for repeating a track have changed.
 * `openRenewals` creates new ones by the new rules.
 */
export function closeRenewals(instance: Instance, trackId: number) {
  const isBegun = ({ renewal_id }: Renewal) =>
    instance.attempts.some((attempt) => attempt.renewal_id === renewal_id && attempt.started_at);
  instance.renewals = instance.renewals.filter((renewal) => renewal.track_id !== trackId || isBegun(renewal));
}

interface Notice {
  title: string;
  message: string;
  at: Date;
}

/** Notifications about tracks that a person must repeat regularly. */
export function renewalNotices(instance: Instance, environment: Environment, userId: number, now: Date) {
  return instance.recertifications
    .flatMap((recertification): Notice[] => {
      const track = environment.tracks.find(({ record }) => record.track_id === recertification.track_id);
      const own = [findPerson(instance, userId)];
      if (!track || !peopleConcerned(instance, environment, recertification, own).length) return [];
      const name = track.record.description;
      const finished = completionsOf(instance, track.rounds, userId);
      const certified = completionsOf(instance, track.rounds, userId, { mustPass: certifiesPassed(track) });

      const completions = finished.flatMap((completion): Notice[] => {
        if (!completion) return [];
        const { completed_at } = completion;
        const { opens } = periodAfter(completed_at, recertification);
        return [
          ...(recertification.send_notification_track_completed
            ? [{ title: 'Trilha concluída', message: `Você concluiu ${name}.`, at: completed_at }]
            : []),
          ...(recertification.send_notification_track_avaliable
            ? [{ title: 'Trilha disponível de novo', message: `Já é hora de refazer ${name}.`, at: opens }]
            : []),
        ];
      });

      const expiries = certified.flatMap((completion, time): Notice[] => {
        if (!completion) return [];
        const { due } = periodAfter(completion.completed_at, recertification);
        const isBefore = (at: Date) => (one?: Completion) => one !== undefined && one.completed_at <= at;
        const isOpen = (at: Date) => !isBefore(at)(finished[time + 1]);
        const isRenewed = certified.slice(time + 1).some(isBefore(due));
        const reminders = recertification.send_notification_next_expiration
          ? recertification.recertification_notification_next_expiration
          : [];
        return [
          ...reminders
            .map(({ days }) => ({
              title: 'Certificação perto de expirar',
              message: `Faltam ${days} dias para refazer ${name}.`,
              at: addDays(due, -days),
            }))
            .filter(({ at }) => isOpen(at)),
          ...(recertification.send_notification_expired_track && !isRenewed
            ? [
                {
                  title: 'Certificação expirada',
                  message: `A certificação de ${name} expirou.${isOpen(due) ? ' A trilha está aberta: refaça-a.' : ''}`,
                  at: due,
                },
              ]
            : []),
        ];
      });
      return [...completions, ...expiries];
    })
    .filter(({ at }) => at <= now);
}
