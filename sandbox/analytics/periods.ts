import { format, parseISO, startOfMonth, startOfWeek } from 'date-fns';

const STARTS = {
  w: (day: Date) => startOfWeek(day, { weekStartsOn: 1 }),
  m: startOfMonth,
};

/** The first day of the week or month that a day belongs to; the day itself where each has its own figure. */
export function periodOf(day: string, frequency: string): string {
  const start = STARTS[frequency as keyof typeof STARTS];
  return start ? format(start(parseISO(day)), 'yyyy-MM-dd') : day;
}
