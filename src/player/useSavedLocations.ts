import { useState } from 'react';
import { setCompetitionRoundAnswerLocation } from '~/core/round/attemptRecords';
import { selectCurrentRound } from '~/core/round/currentRound';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch } from '~/core/store/store';
import type { ActivityPlayerProps } from './contract';

/**
 * Keeps the states of courses, videos and games, with the service and for this visit: whoever comes back to one goes
 * on from what was saved last, not from what the module was loaded with.
 */
export function useSavedLocations(competitionId: string) {
  const dispatch = useAppDispatch();
  const [locations, setLocations] = useState<Record<string, string>>({});

  const save: ActivityPlayerProps['onActivitySaveLocation'] = ({ activityId }, location) => {
    setLocations((before) => ({ ...before, [activityId]: location }));
    dispatch((_, getState) => {
      const { attemptID: attemptId, roundId } = selectCurrentRound(getState());
      const ids = { ...selectIdentity(getState()), activityId, attemptId, roundId, competitionId };
      dispatch(setCompetitionRoundAnswerLocation(ids, location));
    });
  };
  return { locations, save };
}
