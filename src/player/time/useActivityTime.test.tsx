/*
 * Runs the hook against a real store on fake timers, and checks which seconds it reports before,
 * during and after an editor covers the activity.
 */
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, test, vi } from 'vitest';
import { createAppStore } from '~/core/store/store';
import { resetActiveEditor, setActiveEditor } from '~/core/store/ui';
import { useActivityTime } from './useActivityTime';

/**
 * `vi.mock` is moved above the imports, so the spy that its factory refers to is hoisted as well.
 */
const reported = vi.hoisted(() => vi.fn<(seconds: number) => void>());
vi.mock('~/core/round/attemptRecords', () => ({
  postActivityAccess:
    (_customerId: string, _attemptId: string, _activityId: string, seconds: number) => async () =>
      reported(seconds),
}));

afterEach(() => void vi.useRealTimers());

test('the time in which an administrator edits over an activity is not reported as training', async () => {
  vi.useFakeTimers();
  const store = createAppStore();
  const { unmount } = renderHook(() => useActivityTime('7', '1'), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await act(() => vi.advanceTimersByTimeAsync(13_000));
  act(() => void store.dispatch(setActiveEditor('round/all')));
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  act(() => void store.dispatch(resetActiveEditor()));
  await act(() => vi.advanceTimersByTimeAsync(4_000));
  unmount();
  // The interval reports 10, the cleanup reports the remaining 3 when the editor opens at 13 s,
  // and unmounting reports 4. The covered 60 s add no call.
  expect(reported.mock.calls).toEqual([[10], [3], [4]]);
});
