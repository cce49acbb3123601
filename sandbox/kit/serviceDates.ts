import { TZDate } from '@date-fns/tz';
import { format, hoursToMilliseconds } from 'date-fns';
import { memoize } from 'es-toolkit';

/** The service's time zone, which doesn't depend on the machine or the browser. */
const ZONE = 'America/Sao_Paulo';

const write = (moment: Date | string, pattern: string) =>
  format(new TZDate(new Date(moment).getTime(), ZONE), pattern);

export const dateText = (moment: Date | string) => write(moment, 'dd/MM/yyyy HH:mm');

export const dateTextWithSeconds = (moment: Date | string) => write(moment, 'dd/MM/yyyy HH:mm:ss');

const HOUR = hoursToMilliseconds(1);
/** Caches the date for each hour, because charts of large companies convert many thousand timestamps. */
const dayOfHour = memoize((hour: number) => write(new Date(hour * HOUR), 'yyyy-MM-dd'));

/** Date in the service's time zone, such as "2026-03-02". */
export const dayText = (moment: Date | string) => dayOfHour(Math.floor(new Date(moment).getTime() / HOUR));

/** Last moment of a day such as "2026-03-02" in the service's time zone. */
export function endOfDay(day: string): Date {
  const [year = 0, month = 0, date = 0] = day.split('-').map(Number);
  return new Date(new TZDate(year, month - 1, date + 1, ZONE).getTime() - 1);
}

const timeIn = memoize((text: string) => {
  const [day = 0, month = 0, year = 0, hour = 0, minute = 0] = text.split(/\D/).map(Number);
  return new TZDate(year, month - 1, day, hour, minute, ZONE).getTime();
});

export const readDateText = (text: string) => new Date(timeIn(text));
