/*
 * Checks the interval hook on a simulated clock, which moves only when a test advances it, so no
 * real time passes. Real timers return after each test.
 */
import { renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useInterval } from './useInterval';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('useInterval calls the newest callback, only while there is a delay, until the component is gone', () => {
  const [old, newest] = [vi.fn(), vi.fn()];
  const props = { callback: old, delay: null as number | null };
  const { rerender, unmount } = renderHook(({ callback, delay }) => useInterval(callback, delay), {
    initialProps: props,
  });
  vi.advanceTimersByTime(5000);
  expect(old).not.toHaveBeenCalled();

  rerender({ callback: old, delay: 1000 });
  vi.advanceTimersByTime(600);
  rerender({ callback: newest, delay: 1000 });
  vi.advanceTimersByTime(1400);
  expect(old).not.toHaveBeenCalled();
  // The timer starts with the delay and fires after 1000 and 2000 ms. Had the new callback at 600
  // ms restarted it, there would be one call.
  expect(newest).toHaveBeenCalledTimes(2);

  unmount();
  vi.advanceTimersByTime(5000);
  expect(newest).toHaveBeenCalledTimes(2);
});
