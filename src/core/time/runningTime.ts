/** Beyond this the time of day has not merely drifted. */
const JUMP_MS = 2000;

const timeOfDayAhead = () => Date.now() - performance.now();

const start = timeOfDayAhead();
let ahead = start;
let skipped = 0;

/**
 * Milliseconds that have gone by without this page: the device slept, or its clock was corrected. The page can't tell
 * which, so they count as passed until the service's time is known.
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
