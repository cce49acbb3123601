/*
 * Loads the signed-in person's rights into the store and reports how far that has come. A retry
 * runs the same load and passes through `loading` again.
 */
import { useCallback, useEffect, useState } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { clearEntity } from '~/core/store/entities';
import { selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { loadUserPermissions } from '../rights';

type RightsStatus = 'loading' | 'known' | 'failed';

const fetchRights =
  (customerId: string, userId: string | number): AppThunk<Promise<RightsStatus>> =>
  async (dispatch, getState) => {
    await dispatch(loadUserPermissions(customerId, userId));
    // The outcome is read from the store's record of the service, so this must follow the awaited
    // load.
    return selectServiceError(getState(), 'userPermissions').message === undefined ? 'known' : 'failed';
  };

/**
 * Clears the rights when another person signs in, but not when the administration closes, because learners'
 * menus need them as well.
 */
const forgetRightsOf =
  (user: string | number): AppThunk =>
  (dispatch, getState) => {
    // Runs as an effect's cleanup: after a change of person the store already holds the new id,
    // whereas on closing the ids still match. React cleans up before the next load starts, so new
    // rights aren't cleared.
    if (selectIdentity(getState()).userId !== user) dispatch(clearEntity('userPermissions'));
  };

export function useEditorRights() {
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const [status, setStatus] = useState<RightsStatus>('loading');

  const load = useCallback(() => {
    setStatus('loading');
    dispatch(fetchRights(customerId, userId)).then(setStatus);
  }, [dispatch, customerId, userId]);

  useEffect(() => {
    load();
    return () => dispatch(forgetRightsOf(userId));
  }, [dispatch, load, userId]);

  return { status, loadAgain: load };
}
