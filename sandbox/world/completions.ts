import { sortBy, uniqBy } from 'es-toolkit';
import { type Attempt, attemptsOf } from './attempts';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { renewalsOf } from './renewals';
import { shownRounds, tracksShownTo } from './results';
import { isSpared, type Round } from './rounds';
import type { Track } from './tracks';

export interface Completion {
  completed_at: Date;
  /** The first finished attempt at each module. Where people must pass, the first passed one. */
  attempts: Attempt[];
}

/**
 * The first moment at which a person had done every module that learners saw then. Whatever is added or shown later
 * takes nothing away from people who had completed the track before.
 */
function completionIn(instance: Instance, rounds: Round[], userId: number, ended: Attempt[]) {
  const attempts = uniqBy(sortBy(ended, ['ended_at']), ({ round_id }) => round_id);
  const ends = new Map(attempts.map(({ round_id, ended_at }) => [round_id, ended_at!]));
  const asked = rounds.flatMap((round) => {
    const end = ends.get(round.round_id);
    const isLeftOut = !round.status || !round.visible || isSpared(instance, round, userId);
    if (!end && isLeftOut) return [];
    const { shown_at = '' } = round;
    // A module that the person did before `shown_at` had been shown before, too, and was hidden for a while.
    return { end, since: end && end < shown_at ? '' : shown_at };
  });
  const last = attempts.findIndex(({ ended_at }) =>
    asked.every(({ end, since }) => since >= ended_at! || (end && end <= ended_at!)),
  );
  if (last < 0) return;
  return { attempts: attempts.slice(0, last + 1), completed_at: new Date(attempts[last]!.ended_at!) };
}

/**
 * A person's completions of a track, or of some of its modules: the first one, then one for each renewal. A completion
 * is undefined while modules are missing. Exemptions count as done, but nobody completes a track by exemptions alone.
 */
export function completionsOf(
  instance: Instance,
  rounds: Round[],
  userId: number,
  { mustPass = false } = {},
): (Completion | undefined)[] {
  const own = rounds.filter(({ link }) => !link);
  const ids = new Set(own.map(({ round_id }) => round_id));
  const ended = attemptsOf(instance, userId).filter(
    ({ round_id, ended_at, is_approved }) => ended_at && ids.has(round_id) && (is_approved || !mustPass),
  );
  if (!ended.length) return [];
  const renewals = renewalsOf(instance, own[0]!.track_id, userId);
  return [null, ...renewals.map(({ renewal_id }) => renewal_id)].map((id) =>
    completionIn(
      instance,
      own,
      userId,
      ended.filter(({ renewal_id }) => renewal_id === id),
    ),
  );
}

/** Whether people must pass all modules for the track's certificate. Otherwise they only have to finish them. */
export const certifiesPassed = ({ record }: Track) =>
  record.enable_track_certificate && record.certificate_view_rule === 'all_rounds_approved';

export const hasCompleted = (instance: Instance, { rounds }: Track, userId: number): boolean =>
  completionsOf(instance, rounds, userId).some(Boolean);

/** Whether a person has completed all of their tracks in an environment, or all of its tracks after leaving it. */
export function hasCompletedAll(instance: Instance, environment: Environment, userId: number): boolean {
  const taken = tracksShownTo(environment, userId);
  const asked = (taken.length ? taken : environment.tracks).filter((track) =>
    shownRounds({ tracks: [track] }).some((round) => !isSpared(instance, round, userId)),
  );
  return asked.length > 0 && asked.every((track) => hasCompleted(instance, track, userId));
}
