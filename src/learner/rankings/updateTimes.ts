import { differenceInCalendarDays, differenceInSeconds, isValid, minutesToMilliseconds } from 'date-fns';
import { twoDigits } from '~/core/time/clocks';
import { readDate } from '~/core/time/dates';
import type { RankingDates } from './rankingLoads';

/** Minutes and seconds until `next`, such as "75:00". */
export function countdown(next: Date, now: Date): string {
  const seconds = Math.max(0, differenceInSeconds(next, now));
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;
}

/** Time that the service may need for a ranking that is due. */
const LATENESS_MS = minutesToMilliseconds(2);

/**
 * Returns the service's current time when a ranking arrives, usually the page's estimate `assumed`. If
 * `assumed` contradicts the ranking's dates, or the page was waiting for this ranking, returns the time of
 * the ranking's calculation.
 */
export function serviceTimeAt(
  { last = '', next = '' }: RankingDates,
  assumed: Date,
  wasAwaited = false,
): Date {
  const made = readDate(last);
  const isPlausible = assumed >= made && assumed.getTime() <= readDate(next).getTime() + LATENESS_MS;
  return !isValid(made) || (isPlausible && !wasAwaited) ? assumed : made;
}

/** Splits a date of today or yesterday into its day and its time. Returns any other date as it is. */
export function lastUpdate(text: string, now: Date): { day?: 'today' | 'yesterday'; text: string } {
  const date = readDate(text);
  const days = isValid(date) ? differenceInCalendarDays(readDate(now), date) : -1;
  const day = (['today', 'yesterday'] as const)[days];
  return day ? { day, text: `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}` } : { text };
}
