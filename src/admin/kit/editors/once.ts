import type { AppThunk } from '~/core/store/store';

/**
 * Runs a request only once: if a request of the same name has succeeded before, returns the earlier result.
 */
export type Once = <Result>(name: string, run: AppThunk<Promise<Result>>) => AppThunk<Promise<Result>>;

type Results = Pick<Map<string, unknown>, 'has' | 'get'> & { set(name: string, result: unknown): unknown };

/**
 * Makes a function that runs each request only once. The results are kept in `done`, by the requests' names.
 */
export function createOnce(done: Results = new Map<string, unknown>()): Once {
  return <Result>(name: string, run: AppThunk<Promise<Result>>): AppThunk<Promise<Result>> =>
    async (dispatch) => {
      if (!done.has(name)) done.set(name, await dispatch(run));
      return done.get(name) as Result;
    };
}
