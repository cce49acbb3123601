/*
 * Counts how often the hook asks for jobs while fake time passes. `follow` replaces the request
 * with one that takes its outcomes from a queue, then moves the clock well past the last outcome,
 * so an exact count also proves that asking has stopped.
 */
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createAppStore } from '../store/store';
import * as training from './trainingStatus';
import { useTrainingJobs } from './useTrainingJobs';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/**
 * Renders the hook while the service sends these responses one by one. Returns the number of requests and the
 * statuses of the last jobs.
 */
async function follow(responses: (training.TrainingJob['status'][] | Error)[], isExpected: boolean) {
  const fetchStatus = vi.spyOn(training, 'getTrainingStatus').mockImplementation(() => async () => {
    const response = responses.shift() ?? [];
    if (response instanceof Error) throw response;
    return response.map((status) => ({ status }));
  });
  // The spy outlives a call of `follow`, so without this the second call in a test would count the
  // first one's request too: 3 instead of 2.
  fetchStatus.mockClear();
  const wrapper = ({ children }: { children: React.ReactNode }) => (
    <Provider store={createAppStore()}>{children}</Provider>
  );
  const { result } = renderHook(() => useTrainingJobs(7, isExpected), { wrapper });
  // Each step equals the polling interval and has its own `act`, so React applies one response
  // before the next request is due.
  for (const _ of Array(10)) await act(() => vi.advanceTimersByTimeAsync(5_000));
  return { times: fetchStatus.mock.calls.length, jobs: result.current.map(({ status }) => status) };
}

test('for a new environment, jobs are asked for until there are some and all have ended', async () => {
  const responses = [new Error('Down.'), [], ['IN_PROGRESS' as const], ['FAILED' as const]];
  expect(await follow(responses, true)).toEqual({ times: 4, jobs: ['FAILED'] });
});

test('for learners, jobs are asked for until all have ended, and once if there are none', async () => {
  expect(await follow([[]], false)).toEqual({ times: 1, jobs: [] });
  expect(await follow([['PENDING'], ['COMPLETED']], false)).toEqual({ times: 2, jobs: ['COMPLETED'] });
});
