import { sameId } from '~/core/legacy';
import { selectCurrentActivities, selectCurrentRound } from '~/core/round/currentRound';
import type { Round, RoundActivity } from '~/core/round/payload';
import { useAppSelector } from '~/core/store/store';

const NOT_THERE: Partial<Round> = {};
const NONE: RoundActivity[] = [];

/** The module of the address with its activities; an empty record while it is on its way. */
export function useRoundInPlay(roundId: string) {
  const round = useAppSelector(selectCurrentRound);
  const activities = useAppSelector(selectCurrentActivities);
  // For a moment the store still holds the module that was played before.
  const isThere = sameId(round.roundId, roundId);
  return isThere ? { round, activities } : { round: NOT_THERE, activities: NONE };
}
