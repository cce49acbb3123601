import type { AppThunk } from '~/core/store/store';

/** Runs what has not succeeded yet under this name, and gives the answer that it had. */
export type Once = <Answer>(name: string, run: AppThunk<Promise<Answer>>) => AppThunk<Promise<Answer>>;

/** Where the answers are kept. */
type Answers = Pick<Map<string, unknown>, 'has' | 'get'> & { set(name: string, answer: unknown): unknown };

/** Remembers what has been done for good, unless told otherwise for as long as a form is open. */
export function createOnce(done: Answers = new Map<string, unknown>()): Once {
  return <Answer>(name: string, run: AppThunk<Promise<Answer>>): AppThunk<Promise<Answer>> =>
    async (dispatch) => {
      if (!done.has(name)) done.set(name, await dispatch(run));
      return done.get(name) as Answer;
    };
}
