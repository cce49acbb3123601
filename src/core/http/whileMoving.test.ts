/*
 * Checks with fake timers when `whileMoving` gives up. The tasks return promises that never
 * settle, so only the time limit can end them.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { whileMoving } from './whileMoving';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a request lasts as long as its data keep moving, and ends a minute after the last ones', async () => {
  let isOver = false;
  let told: AbortSignal | undefined;
  let move = () => {};
  const ended = whileMoving(60_000, (signal, moved) => {
    told = signal;
    move = moved;
    return new Promise(() => {});
  }).catch(() => {
    isOver = true;
  });

  // Ten steps of 59 s make 590 s in all, far beyond the limit of 60 s, but each `move()` restarts
  // the timer 1 s before it would fire.
  for (let minutes = 0; minutes < 10; minutes += 1) {
    await vi.advanceTimersByTimeAsync(59_000);
    move();
  }
  expect([isOver, told?.aborted]).toEqual([false, false]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect([isOver, told?.aborted]).toEqual([true, true]);
  await ended;
});

test('a request that may take ten minutes ends after ten minutes', async () => {
  const ended = vi.fn();
  whileMoving(60_000, (_, moved) => {
    // Replaces the 60 s limit for this step, so nothing ends at 599 s and the last second reaches
    // 600 s.
    moved(600_000);
    return new Promise(() => {});
  }).catch(ended);
  await vi.advanceTimersByTimeAsync(599_000);
  expect(ended).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1000);
  expect(ended).toHaveBeenCalled();
});
