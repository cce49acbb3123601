import { eachDayOfInterval, eachMonthOfInterval, eachWeekOfInterval, format, parseISO } from 'date-fns';
import { groupBy, sumBy } from 'es-toolkit';
import sortedLastIndex from 'es-toolkit/compat/sortedLastIndex';
import type { AnalyticsFrequency } from '~/admin/analytics/analyticsFrequencies';
import type { DateRange } from '../../kit/dateRanges';

const PERIODS = {
  d: eachDayOfInterval,
  w: (days: { start: Date; end: Date }) => eachWeekOfInterval(days, { weekStartsOn: 1 }),
  m: eachMonthOfInterval,
};

interface Series {
  /** total of the whole range */
  sum: number;
  /** first day of each period, such as "2026-03-02" */
  labels: string[];
  data: number[];
}

/**
 * Groups daily figures by period, without gaps. The total comes from the service, since a person who came on
 * two days counts once.
 */
export function buildDateSeries<Field extends string>(
  rows: Record<Field, string | number>[],
  { startDate, endDate }: DateRange,
  dateField: Field,
  valueField: Field,
  totalField: Field,
  frequency: AnalyticsFrequency,
): Series {
  const starts = PERIODS[frequency]({ start: parseISO(startDate), end: parseISO(endDate) }).map((day) =>
    format(day, 'yyyy-MM-dd'),
  );
  const startOf = (day: string) => starts[sortedLastIndex(starts, day) - 1];
  const byPeriod = groupBy(rows, (row) => startOf(String(row[dateField]).slice(0, 10)) ?? '');
  return {
    sum: Math.max(0, ...rows.map((row) => Number(row[totalField]))),
    // If the range begins in the middle of a week or month, label that period with the range's first day.
    labels: starts.map((start) => (start < startDate ? startDate : start)),
    data: starts.map((start) => sumBy(byPeriod[start] ?? [], (row) => Number(row[valueField]))),
  };
}
