import { groupBy } from 'es-toolkit';
import { type Attempt, attemptsOf, isOfNow, latestAttempt, outcomeOfTries } from './attempts';
import { outcomeOf } from './challenges';
import type { Environment } from './environments';
import type { Instance } from './instance';
import type { Round } from './rounds';
import { isEnabled } from './settings';

export interface Result {
  score: number;
  /** Finished modules that weren't failed. */
  performed: number;
  reproved: number;
}

const NOTHING: Result = { score: 0, performed: 0, reproved: 0 };

/** Active modules without links, because linked modules count in their own track. */
export const ownRounds = ({ tracks }: Pick<Environment, 'tracks'>): Round[] =>
  tracks.flatMap(({ rounds }) => rounds).filter(({ link, status }) => status && !link);

function wonBonus(instance: Instance, rounds: Map<number, Round>, userId: number): number {
  const won = instance.duels.filter(
    (duel) => rounds.has(duel.round_id) && outcomeOf(instance, duel, userId) === 'winner',
  );
  return won.reduce((sum, { round_id }) => sum + (rounds.get(round_id)?.challenge.points ?? 0), 0);
}

function resultOf(instance: Instance, rounds: Map<number, Round>, tries: Attempt[], userId: number): Result {
  const result = { ...NOTHING, score: wonBonus(instance, rounds, userId) };
  for (const ofRound of Object.values(groupBy(tries, ({ round_id }) => round_id))) {
    const { points, status, ended_at, tries: begun } = outcomeOfTries(ofRound);
    result.score += points;
    const last = begun.at(-1);
    // Modules of a renewed track keep their points, but don't count as done.
    if (!last || !isOfNow(instance, rounds.get(last.round_id)!, last)) continue;
    if (status === 'reprovado') result.reproved += 1;
    else if (ended_at) result.performed += 1;
  }
  return result;
}

interface Counted {
  /** Modules that count; by default, all of the environment. */
  modules?: Round[];
  /** Ignores later attempts. */
  until?: Date;
}

/** Results by person. The best attempt at each module counts. */
export function resultsIn(
  instance: Instance,
  environment: Environment,
  { modules = ownRounds(environment), until }: Counted = {},
): Map<number, Result> {
  const rounds = new Map(modules.map((round) => [round.round_id, round]));
  const countsPartly = isEnabled(environment.settings, 'count_partial_score_in_rankings');
  const counted = instance.attempts.filter(({ round_id, ended_at, started_at }) => {
    const moment = countsPartly ? started_at : ended_at;
    return rounds.has(round_id) && moment && (!until || new Date(moment) <= until);
  });
  const byUser = groupBy(counted, ({ user_id }) => user_id);
  return new Map(
    environment.members.map(({ user_id }) => [
      user_id,
      resultOf(instance, rounds, byUser[user_id] ?? [], user_id),
    ]),
  );
}

export function resultIn(instance: Instance, environment: Environment, userId: number): Result {
  const members = environment.members.filter(({ user_id }) => user_id === userId);
  const own = { ...instance, attempts: [...attemptsOf(instance, userId)] };
  return resultsIn(own, { ...environment, members }).get(userId) ?? NOTHING;
}

/** Percentage of the modules that a person has finished. */
export function progressIn(instance: Instance, rounds: Round[], userId: number): number {
  const done = rounds.filter((round) => latestAttempt(instance, round, userId)?.ended_at);
  return Math.round((100 * done.length) / (rounds.length || 1));
}
