import { TZDate } from '@date-fns/tz';
import { format, hoursToMilliseconds } from 'date-fns';
import { memoize } from 'es-toolkit';

/** The service has a time of its own, whatever zone this machine and the browsers are in. */
const ZONE = 'America/Sao_Paulo';

const write = (moment: Date | string, pattern: string) =>
  format(new TZDate(new Date(moment).getTime(), ZONE), pattern);

/** A moment as the service writes it. */
export const dateText = (moment: Date | string) => write(moment, 'dd/MM/yyyy HH:mm');

export const dateTextWithSeconds = (moment: Date | string) => write(moment, 'dd/MM/yyyy HH:mm:ss');

const HOUR = hoursToMilliseconds(1);
/** Days begin at full hours. Charts of large companies ask for the day of many thousand moments. */
const dayOfHour = memoize((hour: number) => write(new Date(hour * HOUR), 'yyyy-MM-dd'));

/** The day of a moment: "2026-03-02". */
export const dayText = (moment: Date | string) => dayOfHour(Math.floor(new Date(moment).getTime() / HOUR));

const timeIn = memoize((text: string) => {
  const [day = 0, month = 0, year = 0, hour = 0, minute = 0] = text.split(/\D/).map(Number);
  return new TZDate(year, month - 1, day, hour, minute, ZONE).getTime();
});

export const readDateText = (text: string) => new Date(timeIn(text));
