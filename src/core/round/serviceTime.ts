import { runningTime, skippedTime } from '../time/runningTime';

/** Milliseconds by which the service's clock is ahead of this page's own clock. */
let ahead: number | undefined;
/**
 * How far this device's clock had jumped, for example during sleep, when it was compared with the service's
 * clock. A later jump makes the comparison doubtful.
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
