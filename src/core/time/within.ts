import { delay } from 'es-toolkit';

/** The result of `work`, or undefined after `patience` milliseconds. The work itself continues. */
export const within = <Result>(patience: number, work: Promise<Result>): Promise<Result | undefined> =>
  Promise.race([work, delay(patience).then(() => undefined)]);
