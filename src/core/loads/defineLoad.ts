import type { EntityName } from '~/data/entityNames';
import { reportError } from '../errors';
import { clearEntity } from '../store/entities';
import type { AppDispatch, AppThunk } from '../store/store';
import { addReloadStack } from '../store/ui';
import { type LoadOptions, loadEntity } from './loadEntity';
import type { ReloadKey } from './reloadKeys';

interface LoadRow<Args extends unknown[]> {
  /** the entity it fills, when the request does not name one of its own */
  entity?: EntityName;
  /** the request, from the load's arguments */
  request: (...args: Args) => Omit<LoadOptions, 'name'> & { name?: EntityName };
  /** key and arguments with which a save can run the load again */
  reload?: (...args: Args) => [key: ReloadKey, ...params: unknown[]];
  /** empties the entity first, so that nobody sees another record's data meanwhile */
  clearFirst?: boolean;
  /** begins the report of a load that could not even start */
  failureReport?: string;
}

/** A load said once, as a row of data; gives the action that screens dispatch. */
export function defineLoad<Args extends unknown[]>(row: LoadRow<Args>) {
  const start = (dispatch: AppDispatch, args: Args) => {
    const options = row.request(...args);
    const name = options.name ?? row.entity;
    if (!name) throw new Error('A load needs an entity.');
    if (row.reload) {
      const [key, ...params] = row.reload(...args);
      dispatch(addReloadStack(key, params));
    }
    if (row.clearFirst) dispatch(clearEntity(name));
    return dispatch(loadEntity({ ...options, name }));
  };

  return (...args: Args): AppThunk<Promise<void>> =>
    async (dispatch) => {
      try {
        await start(dispatch, args);
      } catch (error) {
        if (!row.failureReport) throw error;
        reportError(`${row.failureReport}${error}`, { args });
      }
    };
}
