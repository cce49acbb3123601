/**
 * A larger jump between the device's clock and the page's timer means that the device has slept or its clock
 * was changed.
 */
const JUMP_MS = 2000;

const timeOfDayAhead = () => Date.now() - performance.now();

const start = timeOfDayAhead();
let ahead = start;
let skipped = 0;

/**
 * Milliseconds that passed while the device slept, or by which its clock was put forward. The page cannot
 * tell these apart, so both count as passed time.
 */
export function skippedTime(): number {
  const jump = timeOfDayAhead() - ahead;
  ahead += jump;
  if (jump > JUMP_MS) skipped += jump;
  return skipped;
}

/**
 * Milliseconds since 1970 that never go back, even if the device's clock does. Continues while the device
 * sleeps.
 */
export const runningTime = (): number => start + performance.now() + skippedTime();
