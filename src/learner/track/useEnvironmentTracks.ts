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
 * The environment's tracks, asked for whenever the page opens. What is known from before shows meanwhile, so that
 * a learner who comes back from a module sees the progress move.
 */
export function useEnvironmentTracks(competitionId: string) {
  const dispatch = useAppDispatch();
  // Modules carry the texts of their states, some of which arrive after them.
  useTranslate();
  const [isOver, setIsOver] = useState(false);
  const tracks = useAppSelector((state) => selectTracksOfCompetition(state, competitionId));
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionTracks'));
  const error = useAppSelector((state) => selectServiceError(state, 'competitionTracks'));

  useEffect(() => {
    dispatch(load(competitionId)).then(() => setIsOver(true));
  }, [dispatch, competitionId]);

  const isAnswered = isOver && !isFetching;
  // Without a network an empty list says nothing.
  const hasFailed = isAnswered && (error.message !== undefined || !isOnline());
  return { tracks, hasFailed, error, isAnswered };
}
