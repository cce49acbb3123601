/*
 * Follows one job through a slow response, a failure, a recovery and a stop. Fake timers drive the
 * interval, while the test settles each request by hand, so the number of collected `responses`
 * shows how many requests were started.
 */
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createAppStore } from '../store/store';
import { useFollowed } from './useFollowed';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

test('useFollowed waits for a slow response, keeps the last one while later ones fail, and reports the failure until the next success', async () => {
  const store = createAppStore();
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const responses: { resolve: (status: string) => void; reject: (error: Error) => void }[] = [];
  // Gives a new thunk on each render. The unchanged subject "job 1" is what keeps a render from
  // starting another request.
  const request = () => () =>
    new Promise<string>((resolve, reject) => {
      responses.push({ resolve, reject });
    });
  const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  const { result, rerender } = renderHook(({ delay }) => useFollowed(request(), 'job 1', delay), {
    wrapper,
    initialProps: { delay: 1000 as number | null },
  });

  // Five intervals of 1000 ms pass while the first request is pending, and none of them may start
  // a second.
  await pass(5000);
  expect(responses).toHaveLength(1);
  await act(async () => responses[0]!.resolve('waiting'));
  await pass(1000);
  await act(async () => responses[1]!.reject(new Error('offline')));
  expect(result.current).toMatchObject({ isLost: true, data: 'waiting' });

  // A new request is running, but the connection still counts as lost.
  await pass(1000);
  expect(result.current).toMatchObject({ isLost: true, status: 'loading' });
  await act(async () => responses[2]!.resolve('success'));
  expect(result.current).toMatchObject({ isLost: false, data: 'success' });

  // A null delay stops the repetition, so five more seconds must leave the count at three.
  rerender({ delay: null });
  await pass(5000);
  expect(responses).toHaveLength(3);
});
