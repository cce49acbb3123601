import type { AppThunk } from '~/core/store/store';

/** Runs a request unless one of this name has succeeded already; then resolves to that one's answer. */
export type Once = <Answer>(name: string, run: AppThunk<Promise<Answer>>) => AppThunk<Promise<Answer>>;

type Answers = Pick<Map<string, unknown>, 'has' | 'get'> & { set(name: string, answer: unknown): unknown };

/** Remembers finished requests by name, for as long as `done` exists. */
export function createOnce(done: Answers = new Map<string, unknown>()): Once {
  return <Answer>(name: string, run: AppThunk<Promise<Answer>>): AppThunk<Promise<Answer>> =>
    async (dispatch) => {
      if (!done.has(name)) done.set(name, await dispatch(run));
      return done.get(name) as Answer;
    };
}
