import { TZDate, tz } from '@date-fns/tz';
import { endOfYear, format, isValid, parseISO } from 'date-fns';

/** A moment as a value, in epoch milliseconds, or as one of the services' texts. */
type Moment = Date | number | string;

/** The services' own time. What they write without a zone is meant in it, and people read every date in it. */
const SERVICE_ZONE = 'America/Sao_Paulo';

/**
 * Reads the texts of both services, "dd/MM/yyyy HH:mm" and "yyyy-MM-ddTHH:mm:ss". Hours and days of the result are the
 * service's, wherever this device is; so a date alone is that day everywhere.
 */
export function readDate(moment: Moment): Date {
  if (typeof moment !== 'string') return new TZDate(Number(moment), SERVICE_ZONE);
  const text = moment.trim().replace(/^(\d{2})\/(\d{2})\/(\d{4})/, '$3-$2-$1');
  return parseISO(text, { in: tz(SERVICE_ZONE) });
}

/** Nothing is written for a moment that is missing or cannot be read. */
function write(moment: Moment | null | undefined, pattern: string): string {
  const date = readDate(moment ?? '');
  return isValid(date) ? format(date, pattern) : '';
}

/** As the services write and take it: "05/03/2026 23:59". */
export const formatDateTime = (moment: Moment | null | undefined) => write(moment, 'dd/MM/yyyy HH:mm');

export const formatDate = (moment: Moment | null | undefined) => write(moment, 'dd/MM/yyyy');

/** The last minute of this year. */
export const endOfThisYear = () => formatDateTime(endOfYear(readDate(Date.now())));

/** "dd/MM/yyyy HH:mm" as ISO text, still without a zone; without both parts, the present moment. */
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
