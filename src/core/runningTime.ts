/** Beyond this the time of day has not merely drifted. */
const JUMP_MS = 2000;

const timeOfDayAhead = () => Date.now() - performance.now();

const start = timeOfDayAhead();
let ahead = start;
let skipped = 0;

/**
 * How much time, in milliseconds, has gone by without this page. Either the device slept or its clock was corrected:
 * nobody here can tell which, so it counts as time that has passed until the service knows better.
 */
export function skippedTime(): number {
  const jump = timeOfDayAhead() - ahead;
  ahead += jump;
  if (jump > JUMP_MS) skipped += jump;
  return skipped;
}

/**
 * The time that runs, in epoch milliseconds. Unlike the time of day it never goes back, and it goes on while the device
 * sleeps.
 */
export const runningTime = (): number => start + performance.now() + skippedTime();
