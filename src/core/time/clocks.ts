const SECONDS_OF_HOUR = 3600;

/** A whole number with at least two digits. */
export const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0');

const hoursOf = (seconds: number) => Math.floor(seconds / SECONDS_OF_HOUR);
const minutesOf = (seconds: number) => Math.floor((seconds % SECONDS_OF_HOUR) / 60);

/** "HH:MM", also for more than 99 hours. */
export const secondsToHoursMinutes = (seconds: number | null | undefined) =>
  `${twoDigits(hoursOf(seconds ?? 0))}:${twoDigits(minutesOf(seconds ?? 0))}`;

/** "MM:SS", or "HH:MM:SS" from one hour on. */
export function secondsToClock(seconds = 0): string {
  const parts = [minutesOf(seconds), seconds % 60];
  if (hoursOf(seconds) > 0) parts.unshift(hoursOf(seconds));
  return parts.map(twoDigits).join(':');
}

/** Minutes as "HH:MM:SS". */
export function minutesToClock(minutes: number | string = 0): string {
  // Without the small addition, 2.3 minutes would be rounded down to 137 seconds.
  const seconds = Math.floor((Number.parseFloat(String(minutes)) || 0) * 60 + 1e-6);
  return [hoursOf(seconds), minutesOf(seconds), seconds % 60].map(twoDigits).join(':');
}

/** Minutes as "01h:30m". */
export function formatMinutesAsHoursMinutes(minutes: number | string | null | undefined): string {
  const seconds = (Number.parseInt(String(minutes), 10) || 0) * 60;
  return seconds ? `${twoDigits(hoursOf(seconds))}h:${twoDigits(minutesOf(seconds))}m` : '00:00:00';
}

/** "HH:MM:SS", also for more than 99 hours. */
export const formatSecondsAsClock = (seconds: number | null | undefined) =>
  [hoursOf(seconds ?? 0), minutesOf(seconds ?? 0), (seconds ?? 0) % 60].map(twoDigits).join(':');
