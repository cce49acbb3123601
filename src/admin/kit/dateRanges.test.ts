import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { presetOfRange, rangeOfPreset } from './dateRanges';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('ready-made ranges end on the service’s current day, and are recognised only on that day', () => {
  // At this time, it is still 1 March in São Paulo, the service's time zone.
  vi.setSystemTime('2026-03-02T01:30:00Z');
  const range = rangeOfPreset('28d');
  expect(range).toEqual({ startDate: '2026-02-02', endDate: '2026-03-01' });
  expect(presetOfRange(range)).toBe('28d');
  expect(presetOfRange({ ...range, startDate: '2026-02-03' })).toBe('custom');
  vi.setSystemTime('2026-03-02T12:00:00Z');
  expect(presetOfRange(range)).toBe('custom');
});
