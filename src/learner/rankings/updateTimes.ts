import { differenceInCalendarDays, differenceInSeconds, isValid } from 'date-fns';
import { readDate } from '~/core/dates';

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Minutes and seconds; there may be more than an hour of minutes. */
export function countdown(next: Date, now: Date): string {
  const seconds = Math.max(0, differenceInSeconds(next, now));
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`;
}

/** The time alone for today and yesterday, which are told by name; otherwise the text as it came. */
export function lastUpdate(text: string, now: Date): { day?: 'today' | 'yesterday'; text: string } {
  const date = readDate(text);
  const days = isValid(date) ? differenceInCalendarDays(readDate(now), date) : -1;
  const day = (['today', 'yesterday'] as const)[days];
  return day ? { day, text: `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}` } : { text };
}
