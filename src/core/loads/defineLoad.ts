import type { EntityName } from '~/data/entityNames';
import { clearEntity } from '../store/entities';
import type { AppThunk } from '../store/store';
import { addReloadStack } from '../store/ui';
import { type LoadOptions, loadEntity } from './loadEntity';

interface LoadRow<Args extends unknown[]> {
  /** the entity it fills, when the request does not name one of its own */
  entity?: EntityName;
  /** the request, from the load's arguments */
  request: (...args: Args) => Omit<LoadOptions, 'name'> & { name?: EntityName };
  /** records the arguments under this key, so that a save can run the load again */
  reloadKey?: string | ((...args: Args) => string);
  /** empties the entity first, so that nobody sees another record's data meanwhile */
  clearFirst?: boolean;
}

/** A load said once, as a row of data; gives the action that screens dispatch. */
export function defineLoad<Args extends unknown[]>(row: LoadRow<Args>) {
  return (...args: Args): AppThunk<Promise<void>> =>
    (dispatch) => {
      const options = row.request(...args);
      const name = options.name ?? row.entity;
      if (!name) throw new Error('A load needs an entity.');
      const reloadKey = typeof row.reloadKey === 'function' ? row.reloadKey(...args) : row.reloadKey;
      if (reloadKey) dispatch(addReloadStack(reloadKey, args));
      if (row.clearFirst) dispatch(clearEntity(name));
      return dispatch(loadEntity({ ...options, name }));
    };
}
