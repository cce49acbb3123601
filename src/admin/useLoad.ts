import { isEmptyObject } from 'es-toolkit';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { isOnline } from '~/core/platform';
import { clearEntity, selectEntity } from '~/core/store/entities';
import { selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch } from '~/core/store/store';
import type { EntityName } from '~/data/entityNames';

type Load = () => AppThunk<Promise<void>>;

/** A load, and the place in the store that it fills. */
export interface Needed {
  entity: EntityName;
  load: Load;
}

/** Runs a load, and tells whether there is an answer; an answer may well be that there is nothing. */
const isAnswered =
  ({ entity, load }: Needed): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    await dispatch(load());
    const state = getState();
    if (selectServiceError(state, entity).message !== undefined) return false;
    return isOnline() || !isEmptyObject(selectEntity(state, entity) as object);
  };

interface Round {
  needed: Needed[];
  status: 'loading' | 'loaded' | 'failed';
  /** what it asked for, and then what had no answer */
  missing: Needed[];
  /** all was there already, and is still in its places */
  isRefresh?: boolean;
}

/**
 * Loads what a screen works on, anew whenever the list is another one, and empties its places when the screen closes.
 * The list must be one that is kept between two drawings. Asking again leaves alone what has arrived.
 */
export function useLoads(needed: Needed[]) {
  const dispatch = useAppDispatch();
  const [last, setLast] = useState<Round>();

  const ask = useCallback(
    async (missing: Needed[], isRefresh = false) => {
      if (missing.length === 0) return;
      const round: Round = { needed, status: 'loading', missing, isRefresh };
      setLast(round);
      const answers = await Promise.all(missing.map((one) => dispatch(isAnswered(one))));
      const left = missing.filter((_, place) => !answers[place]);
      const ended: Round = { needed, status: left.length ? 'failed' : 'loaded', missing: left };
      setLast((newest) => (newest === round ? ended : newest));
    },
    [dispatch, needed],
  );
  useEffect(() => void ask(needed), [ask, needed]);

  const places = needed.map(({ entity }) => entity).join();
  useEffect(
    () => () => {
      for (const entity of places ? places.split(',') : []) dispatch(clearEntity(entity));
    },
    [dispatch, places],
  );

  const current = last?.needed === needed ? last : undefined;
  const start = needed.length ? 'loading' : 'loaded';
  const askAgain = useCallback(
    () =>
      current?.status === 'failed'
        ? ask(current.missing)
        : ask(needed, current?.status === 'loaded' || current?.isRefresh),
    [ask, current, needed],
  );
  const status = current?.status ?? start;
  return { status, isRefreshing: status === 'loading' && current?.isRefresh === true, askAgain } as const;
}

/** The same for a single load. */
export const useLoad = (entity: EntityName, load: Load) =>
  useLoads(useMemo(() => [{ entity, load }], [entity, load]));
