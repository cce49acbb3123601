import { useRef } from 'react';
import type { Round, RoundActivity } from '~/core/round/payload';
import { setCompetitionRoundAnswerLocation } from '~/core/round/savedLocations';
import { unsentLocation } from '~/core/round/unsentLocations';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import type { ActivityPlayerProps } from './contract';

/**
 * Keeps the states of courses, videos and games, with the service and for this visit. The ids are those of the module
 * that is drawn: a player that saves when it is left finds the store empty.
 */
export function useSavedLocations(competitionId: string, { attemptID, roundId }: Partial<Round>) {
  const dispatch = useAppDispatch();
  const identity = useAppSelector(selectIdentity);
  const saved = useRef(new Map<string, string>());
  const idsOf = (activityId: string) => ({
    ...identity,
    activityId,
    attemptId: attemptID ?? 0,
    roundId: roundId ?? 0,
    competitionId,
  });

  const save: ActivityPlayerProps['onActivitySaveLocation'] = ({ activityId }, location) => {
    saved.current.set(activityId, location);
    dispatch(setCompetitionRoundAnswerLocation(idsOf(activityId), location));
  };
  /** The module was loaded with the state of then, which may be older. */
  const newestOf = ({ activityId, location }: RoundActivity) =>
    saved.current.get(activityId) ?? unsentLocation(idsOf(activityId)) ?? location;
  return { save, newestOf };
}
