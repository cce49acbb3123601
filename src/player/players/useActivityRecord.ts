import { useEffect, useState } from 'react';
import { useSearchParams } from 'react-router';
import { selectIdentity } from '~/core/store/auth';
import type { clearEntity } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { useAppDispatch, useAppSelector } from '~/core/store/store';

/**
 * Loads the details of an activity, such as the meeting of a class. Reloads them after the activity's editor
 * has closed, because the editor replaces them in the store.
 */
export function useActivityRecord(
  activityId: string,
  loadRecord: (customerId: string, activityId: string) => AppThunk<Promise<void>>,
  clearRecord: () => ReturnType<typeof clearEntity>,
) {
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const isEdited = useSearchParams()[0].has('editor');
  const [isLoading, setIsLoading] = useState(true);

  function load() {
    setIsLoading(true);
    dispatch(loadRecord(customerId, activityId)).then(() => setIsLoading(false));
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: the actions are the same for all activities of a type
  useEffect(() => {
    if (isEdited) return;
    load();
    return () => {
      dispatch(clearRecord());
    };
  }, [dispatch, customerId, activityId, isEdited]);

  return { isLoading, load };
}
