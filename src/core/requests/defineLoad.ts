import type { EntityName } from '~/core/store/entityBodies';
import { reportError } from '../log';
import { clearEntity } from '../store/entities';
import type { AppDispatch, AppThunk, StoreState } from '../store/store';
import { addReloadStack, selectReloadParams } from '../store/ui';
import { isShown, type LoadOptions, loadEntity } from './loadEntity';
import type { ReadRequest } from './useRequest';

interface LoadRow<Args extends unknown[]> {
  /** the entity (part of the store) that receives the data, unless the request names one */
  entity?: EntityName;
  /** builds the request from the load's arguments */
  request: (...args: Args) => Omit<LoadOptions, 'name'> & { name?: EntityName };
  /** true to empty the entity before another record loads, so that the old one never shows in its place */
  clearFirst?: boolean;
  /** false if the load must not replace the data in the store */
  isWanted?: (state: StoreState, ...args: NoInfer<Args>) => boolean;
  /** start of the log message for a load that could not begin */
  failureReport?: string;
}

/** An action that loads data from a service into the store. */
export interface Load extends ReadRequest<void> {
  /** the load's request, for callers that need the response outside the store */
  options: () => LoadOptions;
}

/** For each entity (part of the store), the load that has filled it last. */
const lastLoads = new Map<EntityName, (...args: unknown[]) => Load>();

/** Repeats the last load of an entity (part of the store) with the same arguments. */
export const repeatLoad =
  (name: EntityName): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const params = selectReloadParams(getState(), name);
    const load = lastLoads.get(name);
    if (load && params.length > 0) await dispatch(load(...params));
  };

/** Turns the description of a load into an action creator for screens. */
export function defineLoad<Args extends unknown[]>(row: LoadRow<Args>) {
  function optionsOf(args: Args): LoadOptions {
    const options = row.request(...args);
    const name = options.name ?? row.entity;
    if (!name) throw new Error('A load needs an entity.');
    return { ...options, name };
  }
  const start = (dispatch: AppDispatch, args: Args) => {
    const options = optionsOf(args);
    lastLoads.set(options.name, load as (...args: unknown[]) => Load);
    dispatch(addReloadStack(options.name, args));
    if (row.clearFirst && !isShown(options)) dispatch(clearEntity(options.name));
    return dispatch(loadEntity(options));
  };

  const load = (...args: Args): Load => {
    const run: AppThunk<Promise<void>> = async (dispatch, getState) => {
      if (row.isWanted?.(getState(), ...args) === false) return;
      try {
        await start(dispatch, args);
      } catch (error) {
        if (!row.failureReport) throw error;
        reportError(`${row.failureReport}${error}`, { args });
      }
    };
    return Object.assign(run, { options: () => optionsOf(args) });
  };
  return load;
}
