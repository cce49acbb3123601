import { differenceInCalendarDays, format, isValid, subDays } from 'date-fns';
import { readDate } from '~/core/time/dates';

/** First and last day, both included, such as "2026-03-02". */
export interface DateRange {
  startDate: string;
  endDate: string;
}

/** Ready-made ranges that end today. */
export const dateRangePresets = {
  '7d': { value: '7d', label: 'vyx.admin.dateRange.7d', days: 7 },
  '14d': { value: '14d', label: 'vyx.admin.dateRange.14d', days: 14 },
  '28d': { value: '28d', label: 'vyx.admin.dateRange.28d', days: 28 },
  '90d': { value: '90d', label: 'vyx.admin.dateRange.90d', days: 90 },
  custom: { value: 'custom', label: 'vyx.admin.dateRange.custom', days: undefined },
} as const;

export type DateRangePreset = keyof typeof dateRangePresets;

/** Today in the service's time zone, not in the device's. */
const today = () => readDate(Date.now());

/** The days of a preset, counted back from today. A custom range starts with the last seven days. */
export function rangeOfPreset(preset: DateRangePreset): DateRange {
  const { days = 7 } = dateRangePresets[preset];
  return {
    startDate: format(subDays(today(), days - 1), 'yyyy-MM-dd'),
    endDate: format(today(), 'yyyy-MM-dd'),
  };
}

/** The preset that gives this range today, or `custom`. */
export function presetOfRange({ startDate, endDate }: DateRange): DateRangePreset {
  const [start, end] = [readDate(startDate), readDate(endDate)];
  if (!isValid(start) || !isValid(end) || differenceInCalendarDays(today(), end) !== 0) return 'custom';
  const days = differenceInCalendarDays(end, start) + 1;
  return Object.values(dateRangePresets).find((preset) => preset.days === days)?.value ?? 'custom';
}
