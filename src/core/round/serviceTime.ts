import { runningTime, skippedTime } from '../time/runningTime';

/** By how many milliseconds the service's clock is ahead of `runningTime()`. */
let ahead: number | undefined;
/**
 * Result of `skippedTime()` when `ahead` was measured. A higher result later means that the device has slept
 * or its clock was changed, so `ahead` may be wrong.
 */
let skippedBefore = 0;

/**
 * Reads the service's time from a response's `Date` header, which browsers hide for other origins unless the
 * service exposes it.
 */
export function noteServiceTime(headers: Headers) {
  const answeredAt = Date.parse(headers.get('date') ?? '');
  if (Number.isNaN(answeredAt)) return;
  ahead = answeredAt - runningTime();
  skippedBefore = skippedTime();
}

/**
 * False until the service has sent its first response, and again after the device has slept or its clock was
 * changed.
 */
export const isServiceTimeKnown = () => ahead !== undefined && skippedTime() === skippedBefore;

/**
 * The service's time of day, which decides when modules end. Until the first response of the service, this
 * device's time.
 */
export const serviceTime = (): Date => new Date(ahead === undefined ? Date.now() : runningTime() + ahead);
