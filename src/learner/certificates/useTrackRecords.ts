/*
 * Loads a competition's tracks and the learner's certificates into the store, and clears both when
 * the component goes or the competition changes. The result joins the local `isSettled` with the
 * store's fetching and error state of 'tracks'. Callers get neither records nor a failure while a
 * load runs, and one of the two afterwards.
 */
import { useEffect, useState } from 'react';
import { clearCertificates, loadCertificatesOfLearner } from '~/core/certificates/certificates';
import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectTracks } from '~/core/tracks/trackListSelectors';
import { clearTracks, loadTracks } from '~/core/tracks/trackLists';
import { MAX_TAKE } from '~/data/listConstants';

const load =
  (competitionId: string): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    // Not awaited: the returned promise, and with it `isSettled`, follows the tracks alone.
    dispatch(loadCertificatesOfLearner(customerId));
    return dispatch(loadTracks({ customerId, competitionId, skip: 0, take: MAX_TAKE, isPersistent: true }));
  };

/**
 * The service's full records of the tracks, which tell when a certificate is due. Undefined until they have
 * loaded. `failure` is set while they can't be loaded.
 */
export function useTrackRecords(competitionId: string, isNeeded = true) {
  const dispatch = useAppDispatch();
  const [isSettled, setIsSettled] = useState(false);
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'tracks'));
  const error = useAppSelector((state) => selectServiceError(state, 'tracks'));
  const records = useAppSelector(selectTracks);
  useEffect(() => {
    if (!isNeeded) return;
    dispatch(load(competitionId)).then(() => setIsSettled(true));
    // The lists live in the store and would otherwise outlast the component or the competition
    // they belong to.
    return () => {
      dispatch(clearTracks());
      dispatch(clearCertificates());
    };
  }, [dispatch, competitionId, isNeeded]);

  // `isSettled` covers the first render, when nothing is being fetched yet because the effect
  // hasn't run. `isFetching` covers a retry, which leaves `isSettled` true.
  const isOver = isSettled && !isFetching;
  const hasFailed = error.message !== undefined;
  return {
    records: isOver && !hasFailed ? records : undefined,
    failure: isOver && hasFailed ? { error, onRetry: () => dispatch(load(competitionId)) } : undefined,
  };
}
