import { sortBy, uniqBy } from 'es-toolkit';
import { type Attempt, attemptsOf } from './attempts';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { renewalOf, renewalsOf } from './renewals';
import { shownRounds, tracksShownTo } from './results';
import { isSpared, type Round, sparedSince, wasShown } from './rounds';
import type { Track } from './tracks';

export interface Completion {
  completed_at: Date;
  /** The first finished attempt at each module. Where people must pass, the first passed one. */
  attempts: Attempt[];
}

/**
 * Finds the first moment at which a person had done every module that learners saw then. Whatever is added,
 * shown or hidden later changes nothing for people who had completed the track before.
 */
function completionIn(instance: Instance, rounds: Round[], userId: number, ended: Attempt[]) {
  const attempts = uniqBy(sortBy(ended, ['ended_at']), ({ round_id }) => round_id);
  const ends = new Map(attempts.map(({ round_id, ended_at }) => [round_id, ended_at!]));
  const asked = rounds.map((round) => {
    const done = [ends.get(round.round_id), sparedSince(instance, round, userId)];
    return { round, doneAt: done.filter((moment) => moment !== undefined).sort()[0] };
  });
  const isComplete = (moment: string) =>
    asked.every(
      ({ round, doneAt }) => (doneAt !== undefined && doneAt <= moment) || !wasShown(round, moment),
    );
  const moments = asked.flatMap(({ round, doneAt }) => [doneAt ?? [], round.shown_or_hidden_at ?? []].flat());
  const completed = moments.sort().find((moment) => moment >= attempts[0]!.ended_at! && isComplete(moment));
  if (!completed) return;
  return {
    attempts: attempts.filter(({ ended_at }) => ended_at! <= completed),
    completed_at: new Date(completed),
  };
}

/**
 * Lists when a person completed a track, or some of its modules: first the original completion, then that of
 * each renewal. An entry is undefined while modules are missing. Exemptions count as done, but nobody
 * completes a track by exemptions alone.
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
    ({ round_id, ended_at, has_passed }) => ended_at && ids.has(round_id) && (has_passed || !mustPass),
  );
  if (!ended.length) return [];
  const renewals = renewalsOf(instance, own[0]!.track_id, userId);
  return [null, ...renewals.map(({ renewal_id }) => renewal_id)].map((id) => {
    const ofTurn = ended.filter(({ renewal_id }) => renewal_id === id);
    return ofTurn.length ? completionIn(instance, own, userId, ofTurn) : undefined;
  });
}

/**
 * Whether people must pass all modules for the track's certificate. Otherwise they only have to finish them.
 */
export const certifiesPassed = ({ record }: Track) =>
  record.enable_track_certificate && record.certificate_view_rule === 'all_rounds_approved';

/**
 * The completion of a track that counts in reports. While a person repeats the track, that is the earlier
 * one, until the repetition is due.
 */
export function countedCompletion(instance: Instance, { record, rounds }: Track, userId: number, now: Date) {
  const [current, earlier] = completionsOf(instance, rounds, userId).toReversed();
  const renewal = renewalOf(instance, record.track_id, userId);
  const isDue = renewal !== undefined && new Date(renewal.due_at) <= now;
  return current ?? (isDue ? undefined : earlier);
}

export const hasCompleted = (instance: Instance, { rounds }: Track, userId: number): boolean =>
  completionsOf(instance, rounds, userId).some(Boolean);

/**
 * Whether a person has completed all of their tracks in an environment, or all of its tracks after leaving
 * it.
 */
export function hasCompletedAll(instance: Instance, environment: Environment, userId: number): boolean {
  const taken = tracksShownTo(environment, userId);
  const asked = (taken.length ? taken : environment.tracks).filter((track) =>
    shownRounds({ tracks: [track] }).some((round) => !isSpared(instance, round, userId)),
  );
  return asked.length > 0 && asked.every((track) => hasCompleted(instance, track, userId));
}
