import { TZDate, tz } from '@date-fns/tz';
import { addMonths, endOfYear, format, isValid, parseISO, startOfDay, subMinutes } from 'date-fns';

/** A date, a time in epoch milliseconds, or a text from one of the services. */
type Moment = Date | number | string;

/** The services' time zone. Their texts name no zone, and people see all dates in this one. */
const SERVICE_ZONE = 'America/Sao_Paulo';

/**
 * Reads "dd/MM/yyyy HH:mm" and "yyyy-MM-ddTHH:mm:ss". The result has the services' time zone, so that a day
 * stays the same day on every device.
 */
export function readDate(moment: Moment): Date {
  if (typeof moment !== 'string') return new TZDate(Number(moment), SERVICE_ZONE);
  const text = moment.trim().replace(/^(\d{2})\/(\d{2})\/(\d{4})/, '$3-$2-$1');
  return parseISO(text, { in: tz(SERVICE_ZONE) });
}

/** Whether this device's time zone has the same time of day as the services' time zone at this moment. */
export const isServiceTimeHere = (moment: Moment): boolean =>
  readDate(moment).getTimezoneOffset() === new Date(readDate(moment).getTime()).getTimezoneOffset();

/** Writes a date for the services, such as "05/03/2026 23:59"; empty if it is missing or invalid. */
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

/** Formatters are kept, because creating one is slow and charts format thousands of days. */
const writers = new Map<string, Intl.DateTimeFormat>();

function write(date: Date, language: string, form: keyof typeof FORMS): string {
  const key = `${language} ${form}`;
  const writer =
    writers.get(key) ?? new Intl.DateTimeFormat(language, { ...FORMS[form], timeZone: SERVICE_ZONE });
  writers.set(key, writer);
  return writer.format(date);
}

/** The date without a time; "long" writes the month as a word. */
export type DateForm = 'day' | 'long';

/** Formats a date for people in their language, such as "03/05/2026 11:59 PM". Other texts stay unchanged. */
export function formatDate(moment: Moment | null | undefined, language: string, form?: DateForm): string {
  const date = readDate(moment ?? '');
  if (!isValid(date)) return String(moment ?? '');
  const hasTime = typeof moment !== 'string' || moment.includes(':');
  if (form || !hasTime) return write(date, language, form ?? 'day');
  return write(date, language, 'time').replace(', ', ' ');
}

/**
 * Default end of a module: the last minute of the year in which the module starts, or of the next year if
 * fewer than three months are left. A start in the past, or a missing one, counts as today.
 */
export function endOfNewModule(start: Moment = Date.now()): string {
  const begin = readDate(Math.max(Date.now(), readDate(start).getTime() || 0));
  return serviceDateTime(endOfYear(subMinutes(addMonths(startOfDay(begin), 3), 1)));
}

/**
 * Converts "dd/MM/yyyy HH:mm" to ISO format without a zone. Without a date or a time, returns the current
 * time.
 */
export function parseDayFirstDateTime(text: string): string | Date {
  const [date = '', time] = text.split(' ');
  const [day, month, year] = date.split('/');
  return time && year ? `${year}-${month}-${day}T${time}` : new Date();
}
