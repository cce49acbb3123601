/*
 * Checks the pure time functions with fixed dates, then the drawn line with a fake clock. The
 * drawn tests start at 12:04 and move time forward inside `act`, so that React has handled the
 * timers before anything is checked.
 */
import { act, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { drawInApp } from '../../../tests/drawInApp';
import { UpdateLine } from './UpdateLine';
import { countdown, lastUpdate } from './updateTimes';

// Minutes aren't carried over into hours, so 14:05 is 125 minutes away, and a time already past
// stays at zero.
test.each([
  ['2026-03-02T14:05:00', '125:00'],
  ['2026-03-02T12:00:59', '00:59'],
  ['2026-03-02T11:00:00', '00:00'],
])('at noon, the countdown to a ranking at %s shows %s', (next, text) => {
  expect(countdown(new Date(next), new Date('2026-03-02T12:00:00'))).toBe(text);
});

// The calendar day counts, not the hours passed: 23:50 is only 40 minutes before 00:30, yet it is
// yesterday. Older updates keep their full date and have no `day`.
test.each([
  ['02/03/2026 00:10', { day: 'today', text: '00:10' }],
  ['01/03/2026 23:50', { day: 'yesterday', text: '23:50' }],
  ['27/02/2026 23:50', { text: '27/02/2026 23:50' }],
])('shortly after midnight, an update at %s is described by %j', (text, told) => {
  expect(lastUpdate(text, new Date('2026-03-02T00:30:00-03:00'))).toEqual(told);
});

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-02T12:04:00-03:00') });
});
afterEach(() => {
  vi.useRealTimers();
});

test('a ranking is loaded when it is due, and again until the new one arrives', async () => {
  const onDue = vi.fn();
  const dates = { last: '02/03/2026 12:00', next: '02/03/2026 12:05' };
  drawInApp(<UpdateLine block="LeaderboardGroup" dates={dates} onDue={onDue} />);
  // One second before the ranking is due at 12:05.
  await act(() => vi.advanceTimersByTimeAsync(59_000));
  expect(onDue).not.toHaveBeenCalled();
  screen.getByText('00:01');

  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(onDue).toHaveBeenCalledTimes(1);
  // Requests repeat every 15 seconds, so 30 seconds add two calls to the first.
  await act(() => vi.advanceTimersByTimeAsync(30_000));
  expect(onDue).toHaveBeenCalledTimes(3);
});

test('a device whose clock is twenty minutes fast loads the ranking no sooner than others', async () => {
  const onDue = vi.fn();
  const line = (last: string, next: string) => (
    <UpdateLine block="LeaderboardGroup" dates={{ last, next }} onDue={onDue} />
  );
  // The device says 12:04 although the ranking was due at 11:45. The countdown still starts with
  // the full five minutes between the two updates.
  const { redraw } = drawInApp(line('02/03/2026 11:40', '02/03/2026 11:45'));
  screen.getByText('05:00');
  await act(() => vi.advanceTimersByTimeAsync(5 * 60_000));
  expect(onDue).toHaveBeenCalledTimes(1);
  redraw(line('02/03/2026 11:45', '02/03/2026 11:50'));
  screen.getByText('05:00');
});
