import { useEffect, useState } from 'react';
import type { EntityName } from '~/data/entityNames';
import { isOnline } from '../platform';
import { selectServiceError } from '../store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '../store/store';

/**
 * Loads an entity whenever its screen opens, or opens for another `subject`, and tells how it went. What the store
 * holds of it may show meanwhile. A load of several steps learns whether its screen still waits for it.
 */
export function useLoad(
  name: EntityName,
  load: (isAwaited: () => boolean) => AppThunk<Promise<unknown>>,
  subject = '',
) {
  const dispatch = useAppDispatch();
  const [tries, setTries] = useState(0);
  const [answer, setAnswer] = useState<{ to: string; wasOffline: boolean }>();
  const hasError = useAppSelector((state) => Boolean(selectServiceError(state, name).message));
  const current = `${subject} ${tries}`;

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each subject and try
  useEffect(() => {
    let isCurrent = true;
    dispatch(load(() => isCurrent)).then(
      () => isCurrent && setAnswer({ to: current, wasOffline: !isOnline() }),
    );
    return () => {
      isCurrent = false;
    };
  }, [dispatch, current]);

  const isAnswered = answer?.to === current;
  return {
    isAnswered,
    // Without a network an empty list says nothing, also once the network is back.
    hasFailed: isAnswered && (hasError || answer.wasOffline),
    reload: () => setTries((count) => count + 1),
  };
}
