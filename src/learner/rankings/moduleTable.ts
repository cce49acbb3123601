/*
 * Gathers the modules and average points for a table of several people's results.
 */
import { maxBy, sumBy, uniqBy } from 'es-toolkit';
import type { RankedRound, RankingRow } from './rankingRows';

type WithRounds = Pick<RankingRow, 'rounds'>;

/** All modules of the given people, in the order of the person with most modules. */
export function modulesOf(people: WithRounds[]): RankedRound[] {
  // This person's modules come first, and `uniqBy` keeps first occurrences, so modules that only
  // others have follow at the end.
  const fullest = maxBy(people, ({ rounds }) => rounds.length);
  return uniqBy(
    [...(fullest?.rounds ?? []), ...people.flatMap(({ rounds }) => rounds)],
    ({ roundId }) => roundId,
  );
}

/**
 * Missing or non-numeric points count as 0.
 */
export const pointsOf = ({ roundscorebonus }: RankedRound) => Number(roundscorebonus) || 0;

/**
 * Divides by all people, including those without the module: 80 points and no entry average 40.
 * Needs at least one person.
 */
export function averagePoints(people: WithRounds[], roundId: RankedRound['roundId']): number {
  const earned = people.flatMap(({ rounds }) => rounds.filter((round) => round.roundId === roundId));
  return Math.round(sumBy(earned, pointsOf) / people.length);
}
