import type { AppThunk } from '~/core/store/store';

/** Runs what has not succeeded yet under this name, and gives the answer that it had. */
export type Once = <Answer>(name: string, run: AppThunk<Promise<Answer>>) => AppThunk<Promise<Answer>>;

/** Remembers for one form what its saves have done for good. */
export function createOnce(): Once {
  const done = new Map<string, unknown>();
  return <Answer>(name: string, run: AppThunk<Promise<Answer>>): AppThunk<Promise<Answer>> =>
    async (dispatch) => {
      if (!done.has(name)) done.set(name, await dispatch(run));
      return done.get(name) as Answer;
    };
}
