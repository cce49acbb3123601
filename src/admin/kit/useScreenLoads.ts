import { useEffect } from 'react';
import type { Load } from '~/core/requests/defineLoad';
import { type Needed, useLoads } from '~/core/requests/useLoad';
import { clearEntity } from '~/core/store/entities';
import type { EntityName } from '~/core/store/entityBodies';
import { useAppDispatch } from '~/core/store/store';

/** Loads the data of an administration screen, and removes it from the store when the screen closes. */
export function useScreenLoads(needed: Needed[]) {
  const dispatch = useAppDispatch();
  const places = needed.map(({ entity }) => entity).join();
  useEffect(
    () => () => {
      for (const entity of places ? places.split(',') : []) dispatch(clearEntity(entity as EntityName));
    },
    [dispatch, places],
  );
  return useLoads(needed);
}

export const useScreenLoad = (entity: EntityName, load: Load) => useScreenLoads([{ entity, load }]);
