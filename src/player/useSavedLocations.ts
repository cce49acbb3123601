import type { Round, RoundActivity } from '~/core/round/payload';
import { beginFromLocation, setCompetitionRoundAnswerLocation } from '~/core/round/savedLocations';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import type { ActivityPlayerProps } from './contract';

/**
 * Keeps the states of courses, videos and games. The ids are those of the module that is drawn: a player that saves
 * when it is left finds the store empty.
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
