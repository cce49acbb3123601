import { isEmptyObject } from 'es-toolkit';
import { useCallback, useEffect, useState } from 'react';
import { isOnline } from '~/core/platform';
import { clearEntity, selectEntity } from '~/core/store/entities';
import { selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch } from '~/core/store/store';
import type { EntityName } from '~/data/entityNames';

type Load = () => AppThunk<Promise<void>>;

/** Runs a load, and tells whether there is an answer; an answer may well be that there is nothing. */
const isAnswered =
  (entity: EntityName, load: Load): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    await dispatch(load());
    const state = getState();
    if (selectServiceError(state, entity).message !== undefined) return false;
    return isOnline() || !isEmptyObject(selectEntity(state, entity) as object);
  };

/**
 * Loads what a screen works on, anew whenever `load` is another one, and empties its place when the screen closes. The
 * load must be one that is kept between two drawings.
 */
export function useLoad(entity: EntityName, load: Load | undefined) {
  const dispatch = useAppDispatch();
  const [last, setLast] = useState<{ load?: Load; status: 'loading' | 'loaded' | 'failed' }>();

  const ask = useCallback(async () => {
    if (!load) return;
    setLast({ load, status: 'loading' });
    const status = (await dispatch(isAnswered(entity, load))) ? 'loaded' : 'failed';
    setLast((newest) => (newest?.load === load ? { load, status } : newest));
  }, [dispatch, entity, load]);
  useEffect(() => void ask(), [ask]);
  useEffect(() => () => void dispatch(clearEntity(entity)), [dispatch, entity]);

  const status = last && last.load === load ? last.status : 'loading';
  return { status, askAgain: ask };
}
