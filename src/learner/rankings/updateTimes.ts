import { differenceInCalendarDays, differenceInSeconds, isValid, minutesToMilliseconds } from 'date-fns';
import { readDate } from '~/core/time/dates';
import type { RankingDates } from './rankingLoads';

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Minutes and seconds; there may be more than an hour of minutes. */
export function countdown(next: Date, now: Date): string {
  const seconds = Math.max(0, differenceInSeconds(next, now));
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;
}

/** How long the service may take over a new ranking that is due. */
const LATENESS_MS = minutesToMilliseconds(2);

/**
 * The service's time when a ranking arrives, as far as the ranking itself can tell: it lies between its two times, and
 * one that was waited for has just been worked out.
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

/** The time alone for today and yesterday, which are told by name; otherwise the text as it came. */
export function lastUpdate(text: string, now: Date): { day?: 'today' | 'yesterday'; text: string } {
  const date = readDate(text);
  const days = isValid(date) ? differenceInCalendarDays(readDate(now), date) : -1;
  const day = (['today', 'yesterday'] as const)[days];
  return day ? { day, text: `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}` } : { text };
}
