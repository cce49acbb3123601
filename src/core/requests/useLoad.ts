import type { EntityName } from '~/core/store/entityBodies';
import { isOnline } from '../device/platform';
import { selectServiceError } from '../store/services';
import type { AppThunk } from '../store/store';
import type { Load } from './defineLoad';
import { NetworkError, shownByScreen } from './loadEntity';
import { useRequest } from './useRequest';

/**
 * A load, with the name of its data in the store. A load that sends several requests also needs `subject`:
 * whenever this text changes, the load runs again.
 */
export type Needed = { entity: EntityName } & (
  | { load: Load; subject?: undefined }
  | { load: AppThunk<Promise<unknown>>; subject: string }
);

/**
 * Runs a load and throws if it fails. Being offline counts as a failure, because stored data may be outdated
 * and a list may be empty only for lack of data.
 */
const arrive =
  ({ entity, load }: Needed): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const wasOnline = isOnline();
    await new Promise<void>((goOn, fail) => {
      dispatch(shownByScreen(entity, load, goOn)).then(goOn, fail);
    });
    const error = selectServiceError(getState(), entity);
    if (error.message !== undefined) throw error;
    if (!wasOnline || !isOnline()) throw new NetworkError();
  };

const arriveAll =
  (needed: Needed[]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const outcomes = await Promise.allSettled(needed.map((one) => dispatch(arrive(one))));
    for (const outcome of outcomes) if (outcome.status === 'rejected') throw outcome.reason;
  };

/**
 * Loads data when a screen opens or needs other data. Existing data may show meanwhile, and the screen shows
 * failures itself.
 */
export function useLoads(needed: Needed[]) {
  const subjects = needed.map(({ entity, load, subject }) => [entity, subject ?? (load as Load).options()]);
  const { data, ...requested } = useRequest(
    needed.length > 0 ? arriveAll(needed) : undefined,
    JSON.stringify(subjects),
  );
  return requested;
}

export type Loading = ReturnType<typeof useLoads>;

export function useLoad(entity: EntityName, load: Load): Loading;
/** For loads that send several requests. The load runs again whenever the text `subject` changes. */
export function useLoad(entity: EntityName, load: AppThunk<Promise<unknown>>, subject: string): Loading;
export function useLoad(entity: EntityName, load: AppThunk<Promise<unknown>>, subject?: string): Loading {
  return useLoads([{ entity, load, subject } as Needed]);
}
