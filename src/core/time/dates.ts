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

/** Whether this device's clock and calendar say the same of a moment as the service's. */
export const isServiceTimeHere = (moment: Moment): boolean =>
  readDate(moment).getTimezoneOffset() === new Date(readDate(moment).getTime()).getTimezoneOffset();

/** As the services write and take it: "05/03/2026 23:59". Nothing for a moment that is missing or cannot be read. */
export function serviceDateTime(moment: Moment | null | undefined): string {
  const date = readDate(moment ?? '');
  return isValid(date) ? format(date, 'dd/MM/yyyy HH:mm') : '';
}

const DAY = { day: '2-digit', month: '2-digit', year: 'numeric' } as const;
const FORMS = {
  day: DAY,
  time: { ...DAY, hour: '2-digit', minute: '2-digit' },
  long: { ...DAY, month: 'long' },
} satisfies Record<string, Intl.DateTimeFormatOptions>;

/** Kept, because making one takes far longer than using it: charts of some years write thousands of days. */
const writers = new Map<string, Intl.DateTimeFormat>();

function write(date: Date, language: string, form: keyof typeof FORMS): string {
  const key = `${language} ${form}`;
  const writer =
    writers.get(key) ?? new Intl.DateTimeFormat(language, { ...FORMS[form], timeZone: SERVICE_ZONE });
  writers.set(key, writer);
  return writer.format(date);
}

/** The day alone, or with its month in words. */
export type DateForm = 'day' | 'long';

/**
 * A moment as people read it in their language, with its time where it has one: "03/05/2026 11:59 PM". What is no date
 * stays as it is.
 */
export function formatDate(moment: Moment | null | undefined, language: string, form?: DateForm): string {
  const date = readDate(moment ?? '');
  if (!isValid(date)) return String(moment ?? '');
  const hasTime = typeof moment !== 'string' || moment.includes(':');
  if (form || !hasTime) return write(date, language, form ?? 'day');
  return write(date, language, 'time').replace(', ', ' ');
}

/** The last minute of this year, or of the year of `start` if that is later. */
export const endOfThisYear = (start: Moment = Date.now()): string =>
  serviceDateTime(endOfYear(readDate(Math.max(Date.now(), readDate(start).getTime()))));

/** "dd/MM/yyyy HH:mm" as ISO text, still without a zone; without both parts, the present moment. */
export function parseDayFirstDateTime(text: string): string | Date {
  const [date = '', time] = text.split(' ');
  const [day, month, year] = date.split('/');
  return time && year ? `${year}-${month}-${day}T${time}` : new Date();
}
