import { runningTime, skippedTime } from '../runningTime';

/** How far the service's time of day is ahead of the time that runs here. */
let ahead: number | undefined;
/** `skippedTime` when that was found out. */
let skippedBefore = 0;

/** Answers say when they were given; from another origin only where the service lets pages read it. */
export function noteServiceTime(headers: Headers) {
  const answeredAt = Date.parse(headers.get('date') ?? '');
  if (Number.isNaN(answeredAt)) return;
  ahead = answeredAt - runningTime();
  skippedBefore = skippedTime();
}

/** False until the service has been heard of, and again after the device has slept or its clock was changed. */
export const isServiceTimeKnown = () => ahead !== undefined && skippedTime() === skippedBefore;

/** The time of day, by which modules end. It is the service's, or this device's until one has been heard of. */
export const serviceTime = (): Date => new Date(ahead === undefined ? Date.now() : runningTime() + ahead);
