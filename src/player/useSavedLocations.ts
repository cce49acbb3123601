import type { Round, RoundActivity } from '~/core/round/payload';
import { beginFromLocation, setCompetitionRoundAnswerLocation } from '~/core/round/savedLocations';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import type { ActivityPlayerProps } from './contract';

/**
 * Saves the states of courses, videos and games. The ids come from the module on the screen, because the
 * store is already empty when a player saves while it is left.
 */
export function useSavedLocations(competitionId: string, { attemptID, roundId, askedAt }: Partial<Round>) {
  const dispatch = useAppDispatch();
  const identity = useAppSelector(selectIdentity);
  const idsOf = (activityId: string) => ({
    ...identity,
    activityId,
    attemptId: attemptID ?? 0,
    roundId: roundId ?? 0,
    competitionId,
  });

  const save: ActivityPlayerProps['onActivitySaveLocation'] = ({ activityId }, location) => {
    dispatch(setCompetitionRoundAnswerLocation(idsOf(activityId), location));
  };
  const beginFrom = ({ activityId, location }: RoundActivity) =>
    beginFromLocation(idsOf(activityId), location, askedAt);
  return { save, beginFrom };
}
