import { isEqual } from 'es-toolkit';
import type { EntityName } from '~/core/store/entityBodies';
import { reportError } from '../http/errors';
import { clearEntity } from '../store/entities';
import type { AppDispatch, AppThunk, GetState, StoreState } from '../store/store';
import { addReloadStack, selectReloadParams } from '../store/ui';
import { type LoadOptions, loadEntity } from './loadEntity';
import type { ReloadKey } from './reloadKeys';
import type { Question } from './useAnswer';

interface LoadRow<Args extends unknown[]> {
  /** the entity to fill, unless the request names one */
  entity?: EntityName;
  /** builds the request from the load's arguments */
  request: (...args: Args) => Omit<LoadOptions, 'name'> & { name?: EntityName };
  /**
   * key and arguments with which a save can repeat the load; undefined for a copy that another key reloads
   */
  reload?: (args: NoInfer<Args>) => [key: ReloadKey, ...params: unknown[]] | undefined;
  /** true to empty the entity before another record loads, so that the old one never shows in its place */
  clearFirst?: boolean;
  /** false if the load must not replace the data in the store */
  isWanted?: (state: StoreState, ...args: NoInfer<Args>) => boolean;
  /** start of the log message for a load that could not begin */
  failureReport?: string;
}

/** A load as an action for screens. */
export interface Load extends Question<void> {
  /** the load's request, for callers that need the response outside the store */
  options: () => LoadOptions;
}

const newestLoads = new Map<EntityName, Load>();

/** Repeats the newest load of an entity after its data has changed. */
export const repeatLoad =
  (name: EntityName): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const load = newestLoads.get(name);
    if (load) await dispatch(load);
  };

/** Turns the description of a load into an action creator for screens. */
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
