/*
 * Loads the signed-in administrator's permissions into the store on mount, and tells whether they
 * are loading, known or failed. Another identity makes a new `load`, so the effect clears the old
 * permissions before it asks again; leaving clears them, too.
 */
import { useCallback, useEffect, useState } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { clearEntity } from '~/core/store/entities';
import { selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { loadUserPermissions } from './rights';

type RightsStatus = 'loading' | 'known' | 'failed';

const askForRights =
  (customerId: string, userId: string | number): AppThunk<Promise<RightsStatus>> =>
  async (dispatch, getState) => {
    await dispatch(loadUserPermissions(customerId, userId));
    // The outcome is read from the error kept in the store, not from the awaited load, whose
    // result goes unused here.
    return selectServiceError(getState(), 'userPermissions').message === undefined ? 'known' : 'failed';
  };

/** Loads what the signed-in administrator may do. */
export function useEditorRights() {
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const [status, setStatus] = useState<RightsStatus>('loading');

  const load = useCallback(() => {
    setStatus('loading');
    dispatch(askForRights(customerId, userId)).then(setStatus);
  }, [dispatch, customerId, userId]);

  useEffect(() => {
    load();
    return () => void dispatch(clearEntity('userPermissions'));
  }, [dispatch, load]);

  return { status, askAgain: load };
}
