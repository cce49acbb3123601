/*
 * Checks that being offline makes `useLoad` fail even though the load itself resolves, and that a
 * later change of the network doesn't alter the status of a finished load when the component
 * renders again.
 */
import { renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, test } from 'vitest';
import { setOnline } from '../../../tests/world';
import { createAppStore } from '../store/store';
import { useLoad } from './useLoad';

// The network state outlasts a test, so it is put back for the next one.
afterEach(() => setOnline(true));

test.each([
  ['missing without a network is still missing when it is back', false, true],
  ['there stays there when the network goes', true, false],
])('data that were %s', async (_, wasOnline, isOnline) => {
  setOnline(wasOnline);
  const store = createAppStore();
  const { result, rerender } = renderHook(() => useLoad('userAvatar', async () => {}, ''), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.status).not.toBe('loading'));
  setOnline(isOnline);
  rerender();
  expect(result.current.status).toBe(wasOnline ? 'loaded' : 'failed');
});
