import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { endFault, periodOf } from './period';

beforeEach(() => vi.useFakeTimers({ now: new Date('2026-03-02T12:00:00Z') }));
afterEach(() => vi.useRealTimers());

test.each([
  ['', '31/12/2026 23:59'],
  ['01/05/2025 08:00', '31/12/2026 23:59'],
  ['01/02/2027 08:00', '31/12/2027 23:59'],
  ['01/10/2026 00:00', '31/12/2026 23:59'],
  ['01/12/2026 08:00', '31/12/2027 23:59'],
])('a module that starts on "%s" and has no end is open until %s', (start_date, end_date) => {
  expect(periodOf({ start_date, end_date: '' }).end_date).toBe(end_date);
  expect(endFault({ start_date, end_date: '' })).toBeUndefined();
});

test('an end before the start is refused, also if the start is empty and means now', () => {
  expect(endFault({ start_date: '01/02/2027 08:00', end_date: '31/01/2027 08:00' })).toBeDefined();
  expect(endFault({ start_date: '', end_date: '01/03/2026 08:00' })).toBeDefined();
});
