import { format } from 'date-fns';

/** A moment as the service writes it, in the time of this machine, which is the browser's too. */
export const dateText = (moment: Date | string) => format(new Date(moment), 'dd/MM/yyyy HH:mm');

export function readDateText(text: string): Date {
  const [day = 0, month = 0, year = 0, hour = 0, minute = 0] = text.split(/\D/).map(Number);
  return new Date(year, month - 1, day, hour, minute);
}
