import { isEmptyObject } from 'es-toolkit';
import { useCallback, useEffect, useState } from 'react';
import { clearEntity, selectEntity } from '~/core/store/entities';
import { selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import type { EntityName } from '~/data/entityNames';

type LoadStatus = 'loading' | 'loaded' | 'failed';

/**
 * Loads what a screen works on, anew whenever `load` is another one, and empties its place when the screen closes. The
 * load must be one that is kept between two drawings.
 */
export function useLoad(entity: EntityName, load: (() => AppThunk<Promise<void>>) | undefined) {
  const dispatch = useAppDispatch();
  /** the load that was answered last */
  const [answered, setAnswered] = useState<typeof load>();
  const hasFailed = useAppSelector(
    (state) =>
      // Without a network and an earlier answer there is neither an error nor anything else.
      selectServiceError(state, entity).message !== undefined ||
      isEmptyObject(selectEntity(state, entity) as object),
  );

  const ask = useCallback(async () => {
    setAnswered(undefined);
    if (load) await dispatch(load());
    setAnswered(() => load);
  }, [dispatch, load]);
  useEffect(() => void ask(), [ask]);
  useEffect(() => () => void dispatch(clearEntity(entity)), [dispatch, entity]);

  const status: LoadStatus = answered !== load ? 'loading' : hasFailed ? 'failed' : 'loaded';
  return { status, askAgain: ask };
}
