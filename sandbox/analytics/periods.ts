import { format, parseISO, startOfMonth, startOfWeek } from 'date-fns';

const STARTS = {
  w: (day: Date) => startOfWeek(day, { weekStartsOn: 1 }),
  m: startOfMonth,
};

/** First day of the week or month that contains `day`; `day` itself for daily figures. */
export function periodOf(day: string, frequency: string): string {
  const start = STARTS[frequency as keyof typeof STARTS];
  return start ? format(start(parseISO(day)), 'yyyy-MM-dd') : day;
}
