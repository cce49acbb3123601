import { sameId } from '~/core/legacy';
import { selectCurrentActivities, selectCurrentRound } from '~/core/round/currentRound';
import type { Round, RoundActivity } from '~/core/round/payload';
import { useAppSelector } from '~/core/store/store';

const NOT_THERE: Partial<Round> = {};
const NONE: RoundActivity[] = [];

/** The module with its activities; an empty record while it is loading. */
export function useRoundInPlay(roundId: string) {
  const round = useAppSelector(selectCurrentRound);
  const activities = useAppSelector(selectCurrentActivities);
  // The store may still hold the previous module for a moment.
  const isThere = sameId(round.roundId, roundId);
  return isThere ? { round, activities } : { round: NOT_THERE, activities: NONE };
}
