import type { AppThunk } from '~/core/store/store';

/**
 * Runs a request only once: if a request of the same name has succeeded before, returns the earlier result.
 */
export type Once = <Answer>(name: string, run: AppThunk<Promise<Answer>>) => AppThunk<Promise<Answer>>;

type Responses = Pick<Map<string, unknown>, 'has' | 'get'> & { set(name: string, made: unknown): unknown };

/**
 * Makes a function that runs each request only once. The results are kept in `done`, by the requests' names.
 */
export function createOnce(done: Responses = new Map<string, unknown>()): Once {
  return <Answer>(name: string, run: AppThunk<Promise<Answer>>): AppThunk<Promise<Answer>> =>
    async (dispatch) => {
      if (!done.has(name)) done.set(name, await dispatch(run));
      return done.get(name) as Answer;
    };
}
