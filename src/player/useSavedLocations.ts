import { isTrue } from '~/core/legacy';
import { logFailure } from '~/core/log';
import type { Round, RoundActivity } from '~/core/round/payload';
import {
  beginFromLocation,
  lookElsewhere,
  noteResult,
  setCompetitionRoundAnswerLocation,
} from '~/core/round/savedLocations';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import type { ActivityPlayerProps } from './contract';

/**
 * Saves how far the learner is in courses, videos and games. The ids are taken from the module on the screen,
 * because the store is already empty when people leave the module.
 */
export function useSavedLocations(competitionId: string, { attemptID, roundId }: Partial<Round>) {
  const dispatch = useAppDispatch();
  const identity = useAppSelector(selectIdentity);
  const idsOf = (activityId: string) => ({
    ...identity,
    activityId,
    attemptId: attemptID ?? 0,
    roundId: roundId ?? 0,
    competitionId,
  });

  const save: ActivityPlayerProps['onActivitySaveLocation'] = ({ activityId, isDone }, location) =>
    dispatch(setCompetitionRoundAnswerLocation(idsOf(activityId), location, isTrue(isDone)));
  const look = (activityId: string) =>
    dispatch(lookElsewhere(idsOf(activityId))).catch((error: unknown) => {
      logFailure(error);
      return false;
    });
  return {
    save,
    look,
    beginFrom: ({ activityId, location, isDone }: RoundActivity) =>
      beginFromLocation(idsOf(activityId), location, isTrue(isDone)),
    noteResult: (activityId: string) => noteResult(idsOf(activityId)),
  };
}
