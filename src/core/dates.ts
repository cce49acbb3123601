import { TZDate } from '@date-fns/tz';
import { format, isValid, parseISO } from 'date-fns';

/** A moment as a value, in epoch milliseconds, or as one of the services' texts. */
type Moment = Date | number | string;

/**
 * Reads the texts of both services, "dd/MM/yyyy HH:mm" and "yyyy-MM-ddTHH:mm:ss". A date alone is that day here,
 * whatever the time zone.
 */
export function readDate(moment: Moment): Date {
  if (typeof moment !== 'string') return new Date(moment);
  return parseISO(moment.trim().replace(/^(\d{2})\/(\d{2})\/(\d{4})/, '$3-$2-$1'));
}

/** Nothing is written for a moment that is missing or cannot be read. */
function write(moment: Moment | null | undefined, timeZone: string, pattern: string): string {
  const date = readDate(moment ?? '');
  return isValid(date) ? format(new TZDate(date.getTime(), timeZone), pattern) : '';
}

export const formatDateTime = (moment: Moment | null | undefined, timeZone: string) =>
  write(moment, timeZone, 'dd/MM/yyyy HH:mm');

export const formatDate = (moment: Moment | null | undefined, timeZone: string) =>
  write(moment, timeZone, 'dd/MM/yyyy');

/** "dd/MM/yyyy HH:mm" as local ISO text; without both parts, the present moment. */
export function parseDayFirstDateTime(text: string): string | Date {
  const [date = '', time] = text.split(' ');
  const [day, month, year] = date.split('/');
  return time && year ? `${year}-${month}-${day}T${time}` : new Date();
}

/** The day that a text names, written out: "05 de março de 2026". */
export function formatLongDate(text: string, locale: string): string {
  const date = readDate(text);
  if (!isValid(date)) return '';
  return date.toLocaleDateString(locale, { day: '2-digit', month: 'long', year: 'numeric' });
}
