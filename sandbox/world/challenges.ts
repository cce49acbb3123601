import { everyAttemptAt } from './attempts';
import type { Instance } from './instance';
import { findRound, type Round } from './rounds';

/** A competition of two colleagues for the most points in a module. */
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

/** A player's points in the duel; undefined until the player has finished the module. */
function pointsIn(instance: Instance, round: Round, userId: number): number | undefined {
  const finished = everyAttemptAt(instance, round, userId).filter(
    ({ ended_at, status_id }) => ended_at && status_id !== 'aguardando_correcao',
  );
  return finished.length ? Math.max(...finished.map(({ points }) => points)) : undefined;
}

/** Result of a duel for one of its players. A duel is undecided until both have finished the module. */
export function outcomeOf(instance: Instance, duel: Duel, userId: number) {
  const { round } = findRound(instance, duel.round_id);
  const isChallenger = duel.challenger_id === userId;
  const own = pointsIn(instance, round, userId);
  const other = pointsIn(instance, round, isChallenger ? duel.challenged_id : duel.challenger_id);
  if (own === undefined || other === undefined) return isChallenger ? 'challenger' : 'challenged';
  if (own === other) return 'draw';
  return own > other ? 'winner' : 'loser';
}
