import { useEffect, useState } from 'react';
import { clearCertificates, loadCertificatesOfLearner } from '~/core/certificates/certificates';
import { selectIdentity } from '~/core/store/auth';
import { selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectTracks } from '~/core/tracks/trackListSelectors';
import { clearTracks, loadTracks } from '~/core/tracks/trackLists';
import { MAX_TAKE } from '~/data/listConstants';

const load =
  (competitionId: string): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    dispatch(loadCertificatesOfLearner(customerId));
    return dispatch(loadTracks({ customerId, competitionId, skip: 0, take: MAX_TAKE, isPersistent: true }));
  };

/**
 * The service's full records of the tracks, which tell when a certificate is due. Undefined until they have
 * loaded.
 */
export function useTrackRecords(competitionId: string, isNeeded = true) {
  const dispatch = useAppDispatch();
  const [isAnswered, setIsAnswered] = useState(false);
  const hasFailed = useAppSelector((state) => Boolean(selectServiceError(state, 'tracks').message));
  const records = useAppSelector(selectTracks);
  useEffect(() => {
    if (!isNeeded) return;
    dispatch(load(competitionId)).then(() => setIsAnswered(true));
    return () => {
      dispatch(clearTracks());
      dispatch(clearCertificates());
    };
  }, [dispatch, competitionId, isNeeded]);
  return isAnswered && !hasFailed ? records : undefined;
}
