import { everyAttemptAt } from './attempts';
import type { Instance } from './instance';
import { findRound, type Round } from './rounds';

/** Two colleagues who measure themselves at a module. */
export interface Duel {
  challenge_id: number;
  round_id: number;
  challenger_id: number;
  challenged_id: number;
  registration_date: string;
}

export const duelOf = ({ duels }: Instance, { round_id }: Round, userId: number) =>
  duels.findLast(
    (duel) => duel.round_id === round_id && [duel.challenger_id, duel.challenged_id].includes(userId),
  );

/** A player's points in the duel, once they have finished the module. */
function pointsIn(instance: Instance, round: Round, userId: number): number | undefined {
  const finished = everyAttemptAt(instance, round, userId).filter(
    ({ ended_at, status_id }) => ended_at && status_id !== 'aguardando_correcao',
  );
  return finished.length ? Math.max(...finished.map(({ points }) => points)) : undefined;
}

/** How a duel stands for one of the two: decided once both have finished. */
export function outcomeOf(instance: Instance, duel: Duel, userId: number) {
  const { round } = findRound(instance, duel.round_id);
  const isChallenger = duel.challenger_id === userId;
  const own = pointsIn(instance, round, userId);
  const other = pointsIn(instance, round, isChallenger ? duel.challenged_id : duel.challenger_id);
  if (own === undefined || other === undefined) return isChallenger ? 'challenger' : 'challenged';
  if (own === other) return 'draw';
  return own > other ? 'winner' : 'loser';
}
