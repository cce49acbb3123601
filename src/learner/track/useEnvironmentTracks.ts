import { useEffect, useState } from 'react';
import { isOnline } from '~/core/device/platform';
import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { loadCompetitionTracks } from '~/core/tracks/competitionTracks';
import { selectTracksOfCompetition } from '~/core/tracks/selectors';
import { useTranslate } from '~/core/translation/translate';

const load =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    return dispatch(loadCompetitionTracks(customerId, userId, competitionId, 'Track'));
  };

/**
 * Loads the environment's tracks whenever the page opens. The old ones stay visible while loading, so that
 * learners who return from a module see their progress grow.
 */
export function useEnvironmentTracks(competitionId: string) {
  const dispatch = useAppDispatch();
  // Renders again when translated texts arrive, because `tracks` contains the names of the modules' states.
  useTranslate();
  const [isOver, setIsOver] = useState(false);
  const tracks = useAppSelector((state) => selectTracksOfCompetition(state, competitionId));
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionTracks'));
  const error = useAppSelector((state) => selectServiceError(state, 'competitionTracks'));

  useEffect(() => {
    dispatch(load(competitionId)).then(() => setIsOver(true));
  }, [dispatch, competitionId]);

  const isSettled = isOver && !isFetching;
  // Without a network, an empty list counts as a failure: the environment may have tracks that this device
  // has not stored.
  const hasFailed = isSettled && (error.message !== undefined || !isOnline());
  return { tracks, hasFailed, error, isSettled };
}
