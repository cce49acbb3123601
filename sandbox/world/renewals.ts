import { addDays, max } from 'date-fns';
import { groupBy } from 'es-toolkit';
import type { Recertification } from '../../src/admin/recertification/recertifications';
import { lookup } from '../kit/lookup';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { type Person, presentPeople } from './people';
import { OBLIGED, PLAYER, profilesIn } from './trackProfiles';
import type { Track } from './tracks';
import { nextId, type World } from './world';

export interface StoredRecertification extends Recertification {
  recertification_id: number;
  track_id: number;
  expiration_period_certification_in_days: number;
  avaliable_recertification_period_in_days: number;
  registration_date: string;
}

/** A person must complete a track again, between `opened_at` and `due_at`. */
export interface Renewal {
  renewal_id: number;
  track_id: number;
  user_id: number;
  opened_at: string;
  due_at: string;
}

const renewalsByPlace = lookup<Renewal>(({ track_id, user_id }) => `${track_id} ${user_id}`);

/** A person's renewals of a track, oldest first. */
export const renewalsOf = ({ renewals }: Instance, trackId: number, userId: number): readonly Renewal[] =>
  renewals.length ? renewalsByPlace(renewals, `${trackId} ${userId}`) : [];

export const renewalOf = (instance: Instance, trackId: number, userId: number) =>
  renewalsOf(instance, trackId, userId).at(-1);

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
 * Active people who must repeat the track regularly. Depending on the rules, that concerns people who must
 * take the track, those who may, or both.
 */
export const peopleConcerned = (
  instance: Instance,
  environment: Environment,
  recertification: Recertification,
) =>
  presentPeople(instance)
    .filter(({ status }) => status)
    .flatMap((person) => {
      const profile = profileIn(environment, recertification.track_id, person.user_id);
      return profile && profilesMeant(recertification).includes(profile) ? [{ person, profile }] : [];
    });

/**
 * Returns a function that tells when a person first completed the track or, with the id of a renewal, when
 * the person completed the track again.
 */
export function completionsOf(instance: Instance, { rounds }: Track) {
  const own = rounds
    .filter(({ link, status, visible }) => status && visible && !link)
    .map(({ round_id }) => round_id);
  const ids = new Set(own);
  const tries = groupBy(
    instance.attempts.filter(({ round_id, ended_at }) => ended_at && ids.has(round_id)),
    ({ user_id }) => user_id,
  );
  const spared = groupBy(
    instance.exemptions.filter(({ round_id, start_date }) => ids.has(round_id) && !start_date),
    ({ user_id }) => user_id,
  );
  return ({ user_id }: Person, renewalId: number | null = null): Date | undefined => {
    const ofTime = (tries[user_id] ?? []).filter(({ renewal_id }) => renewal_id === renewalId);
    const endedAt = new Map(ofTime.map(({ round_id, ended_at }) => [round_id, ended_at]));
    const asked = own.filter((id) => !spared[user_id]?.some(({ round_id }) => round_id === id));
    const ends = asked.flatMap((id) => endedAt.get(id) ?? []);
    return ends.length && ends.length === asked.length ? max(ends) : undefined;
  };
}

/**
 * The dates on which a person completed a track: first the original completion, then each repetition. A date
 * is undefined while the track, or its repetition, is not complete.
 */
const turnsOf = (
  instance: Instance,
  { track_id }: Track['record'],
  person: Person,
  completedAt: ReturnType<typeof completionsOf>,
) =>
  [null, ...renewalsOf(instance, track_id, person.user_id).map(({ renewal_id }) => renewal_id)].map((id) =>
    completedAt(person, id),
  );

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

/** The last completion of each person who has to repeat a track, and when it expires. */
export const completionsToRepeat = (instance: Instance) =>
  instance.recertifications.flatMap((recertification) => {
    const place = trackOf(instance, recertification.track_id);
    if (!place) return [];
    const completedAt = completionsOf(instance, place.track);
    return peopleConcerned(instance, place.environment, recertification).flatMap(({ person }) => {
      const turns = turnsOf(instance, place.track.record, person, completedAt);
      const completed = turns.findLast((moment) => moment !== undefined);
      return completed
        ? [{ ...place, person, completed, due: periodAfter(completed, recertification).due }]
        : [];
    });
  });

/** Opens completed tracks again for the people who have to repeat them by now. */
export function openRenewals(world: World, instance: Instance, now: Date) {
  for (const recertification of instance.recertifications) {
    const place = trackOf(instance, recertification.track_id);
    if (!place) continue;
    const completedAt = completionsOf(instance, place.track);
    for (const { person } of peopleConcerned(instance, place.environment, recertification)) {
      const { track_id } = recertification;
      const { user_id } = person;
      const completed = completedAt(person, renewalOf(instance, track_id, user_id)?.renewal_id);
      if (!completed) continue;
      const { opens, due } = periodAfter(completed, recertification);
      if (now < opens) continue;
      const dates = { opened_at: opens.toISOString(), due_at: due.toISOString() };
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
      const concerned = track && peopleConcerned(instance, environment, recertification);
      const person = concerned?.find((one) => one.person.user_id === userId)?.person;
      if (!track || !person) return [];
      const name = track.record.description;
      const times = turnsOf(instance, track.record, person, completionsOf(instance, track));
      return times.flatMap((completed, time): Notice[] => {
        if (!completed) return [];
        const { opens, due } = periodAfter(completed, recertification);
        const again = times[time + 1];
        const isMissing = (at: Date) => !again || again > at;
        const reminders = recertification.send_notification_next_expiration
          ? recertification.recertification_notification_next_expiration
          : [];
        return [
          ...(recertification.send_notification_track_completed
            ? [{ title: 'Trilha concluída', message: `Você concluiu ${name}.`, at: completed }]
            : []),
          ...(recertification.send_notification_track_avaliable
            ? [{ title: 'Trilha disponível de novo', message: `Já é hora de refazer ${name}.`, at: opens }]
            : []),
          ...reminders
            .map(({ days }) => ({
              title: 'Certificação perto de expirar',
              message: `Faltam ${days} dias para refazer ${name}.`,
              at: addDays(due, -days),
            }))
            .filter(({ at }) => isMissing(at)),
          ...(recertification.send_notification_expired_track && isMissing(due)
            ? [
                {
                  title: 'Certificação expirada',
                  message: `A certificação de ${name} expirou. A trilha está aberta: refaça-a.`,
                  at: due,
                },
              ]
            : []),
        ];
      });
    })
    .filter(({ at }) => at <= now);
}
