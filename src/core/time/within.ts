import { delay } from 'es-toolkit';

/** The outcome of some work, or nothing once so many milliseconds are over. The work itself goes on. */
export const within = <Result>(patience: number, work: Promise<Result>): Promise<Result | undefined> =>
  Promise.race([work, delay(patience).then(() => undefined)]);
