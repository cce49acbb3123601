/*
 * Checks that buildDateSeries fills gaps, groups by day, week and month, and takes the total from
 * its own field.
 */
import { expect, test } from 'vitest';
import type { AnalyticsFrequency } from '~/admin/analytics/analyticsFrequencies';
import { buildDateSeries } from './buildDateSeries';

/**
 * One count is text, to cover the conversion to numbers. The counts add up to 9 but "all" says 7,
 * so adding them up for the total would fail.
 */
const ROWS = [
  { day: '2026-01-30T00:00:00', count: '2', all: 7 },
  { day: '2026-02-02T00:00:00', count: 4, all: 7 },
  { day: '2026-02-03T00:00:00', count: 3, all: 7 },
];
const RANGE = { startDate: '2026-01-30', endDate: '2026-02-03' };

// 2026-02-02 is a Monday, so that week holds 4 + 3 = 7.
test.each<[AnalyticsFrequency, Record<string, number>]>([
  ['d', { '2026-01-30': 2, '2026-01-31': 0, '2026-02-01': 0, '2026-02-02': 4, '2026-02-03': 3 }],
  ['w', { '2026-01-30': 2, '2026-02-02': 7 }],
  ['m', { '2026-01-30': 2, '2026-02-01': 7 }],
])('days are counted by "%s", without gaps', (frequency, expected) => {
  const { sum, labels, data } = buildDateSeries(ROWS, RANGE, 'day', 'count', 'all', frequency);
  expect(sum).toBe(7);
  expect(Object.fromEntries(labels.map((label, index) => [label, data[index]]))).toEqual(expected);
});
