import { isEqual } from 'es-toolkit';
import type { EntityName } from '~/core/store/entityBodies';
import { reportError } from '../errors';
import { clearEntity } from '../store/entities';
import type { AppDispatch, AppThunk, GetState, StoreState } from '../store/store';
import { addReloadStack, selectReloadParams } from '../store/ui';
import type { Question } from '../useAnswer';
import { type LoadOptions, loadEntity } from './loadEntity';
import type { ReloadKey } from './reloadKeys';

interface LoadRow<Args extends unknown[]> {
  /** the entity it fills, when the request does not name one of its own */
  entity?: EntityName;
  /** the request, from the load's arguments */
  request: (...args: Args) => Omit<LoadOptions, 'name'> & { name?: EntityName };
  /** key and arguments with which a save can run the load again; nothing for a copy that another key stands for */
  reload?: (args: NoInfer<Args>) => [key: ReloadKey, ...params: unknown[]] | undefined;
  /** empties the entity first, unless it is the same record again, so that another record's data never shows */
  clearFirst?: boolean;
  /** false for what must not take the place of what the store holds */
  isWanted?: (state: StoreState, ...args: NoInfer<Args>) => boolean;
  /** begins the report of a load that could not even start */
  failureReport?: string;
}

/** What screens dispatch. */
export interface Load extends Question<void> {
  /** its request, for callers that want the answer beside the store */
  options: () => LoadOptions;
}

const newestLoads = new Map<EntityName, Load>();

/** Runs the newest load of an entity again, for when its data has changed. */
export const repeatLoad =
  (name: EntityName): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const load = newestLoads.get(name);
    if (load) await dispatch(load);
  };

/** A load said once, as a row of data; gives the action that screens dispatch. */
export function defineLoad<Args extends unknown[]>(row: LoadRow<Args>) {
  function optionsOf(args: Args): LoadOptions {
    const options = row.request(...args);
    const name = options.name ?? row.entity;
    if (!name) throw new Error('A load needs an entity.');
    return { ...options, name };
  }
  const start = (dispatch: AppDispatch, getState: GetState, args: Args) => {
    const options = optionsOf(args);
    newestLoads.set(options.name, load(...args));
    let isSameRecord = false;
    const reload = row.reload?.(args);
    if (reload) {
      const [key, ...params] = reload;
      isSameRecord = isEqual(selectReloadParams(getState(), key), params);
      dispatch(addReloadStack(key, params));
    }
    if (row.clearFirst && !isSameRecord) dispatch(clearEntity(options.name));
    return dispatch(loadEntity(options));
  };

  const load = (...args: Args): Load => {
    const run: AppThunk<Promise<void>> = async (dispatch, getState) => {
      if (row.isWanted?.(getState(), ...args) === false) return;
      try {
        await start(dispatch, getState, args);
      } catch (error) {
        if (!row.failureReport) throw error;
        reportError(`${row.failureReport}${error}`, { args });
      }
    };
    return Object.assign(run, { options: () => optionsOf(args) });
  };
  return load;
}
