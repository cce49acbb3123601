/*
 * Checks the default end of a module, the refusal of an end before the start, and the end that
 * moves with the start. The clock stands still at 2 March 2026, because an empty start counts as
 * now.
 */
import type { UseFormReturn } from 'react-hook-form';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { endFault, moveEnd, periodOf } from './period';
import type { RoundValues } from './roundValues';

beforeEach(() => vi.useFakeTimers({ now: new Date('2026-03-02T12:00:00Z') }));
afterEach(() => vi.useRealTimers());

// A start on 1 October 2026 still ends that year, but one on 1 December gets the end of 2027.
test.each([
  ['', '31/12/2026 23:59'],
  ['01/05/2025 08:00', '31/12/2026 23:59'],
  ['01/02/2027 08:00', '31/12/2027 23:59'],
  ['01/10/2026 00:00', '31/12/2026 23:59'],
  ['01/10/2026 23:00', '31/12/2026 23:59'],
  ['01/12/2026 08:00', '31/12/2027 23:59'],
])('a module that starts on "%s" and has no end is open until %s', (start_date, end_date) => {
  expect(periodOf({ start_date, end_date: '' }).end_date).toBe(end_date);
  expect(endFault({ start_date, end_date: '' })).toBeUndefined();
});

test('an end before the start is refused, also if the start is empty and means now', () => {
  expect(endFault({ start_date: '01/02/2027 08:00', end_date: '31/01/2027 08:00' })).toBeDefined();
  // The empty start becomes 2 March 2026, one day after this end.
  expect(endFault({ start_date: '', end_date: '01/03/2026 08:00' })).toBeDefined();
});

test.each([
  ['follows its start', {}, '31/12/2027 23:59'],
  ['stays if people have typed it', { end_date: '30/06/2026 18:00' }, '30/06/2026 18:00'],
  ['stays once the module is stored', { round_id: 1 }, '31/12/2026 23:59'],
])('the end of a module %s', (_, own, end) => {
  const values: Record<string, unknown> = { end_date: '31/12/2026 23:59', ...own };
  const form = {
    getValues: (name: string) => values[name],
    setValue: (name: string, value: unknown) => {
      values[name] = value;
    },
  } as unknown as UseFormReturn<RoundValues>;
  // The start is empty while people type another date.
  moveEnd('', form, { before: '02/03/2026 09:00' });
  // This matches only because the call before stored the default end for an empty start.
  moveEnd('05/02/2027 09:00', form, { before: '' });
  expect(values.end_date).toBe(end);
});
