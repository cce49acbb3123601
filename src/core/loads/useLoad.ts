import type { EntityName } from '~/core/store/entityBodies';
import { isOnline } from '../platform';
import { selectServiceError } from '../store/services';
import type { AppThunk } from '../store/store';
import { useAnswer } from '../useAnswer';
import type { Load } from './defineLoad';
import { NetworkError, shownByScreen } from './loadEntity';

/** A load, and the place in the store that it fills; one of several steps names what they are about. */
export type Needed = { entity: EntityName } & (
  | { load: Load; subject?: undefined }
  | { load: AppThunk<Promise<unknown>>; subject: string }
);

/** Runs a load, and fails when that has. What shows without a network is from before, and an empty list says nothing. */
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
 * Loads what a screen shows whenever it opens, and anew when it asks for something else. It tells of failures itself;
 * what the store holds may show meanwhile.
 */
export function useLoads(needed: Needed[]) {
  const subjects = needed.map(({ entity, load, subject }) => [entity, subject ?? (load as Load).options()]);
  const { answer, ...asked } = useAnswer(
    needed.length > 0 ? arriveAll(needed) : undefined,
    JSON.stringify(subjects),
  );
  return asked;
}

export type Loading = ReturnType<typeof useLoads>;

export function useLoad(entity: EntityName, load: Load): Loading;
/** For a load of several steps; it runs anew for another `subject`. */
export function useLoad(entity: EntityName, load: AppThunk<Promise<unknown>>, subject: string): Loading;
export function useLoad(entity: EntityName, load: AppThunk<Promise<unknown>>, subject?: string): Loading {
  return useLoads([{ entity, load, subject } as Needed]);
}
