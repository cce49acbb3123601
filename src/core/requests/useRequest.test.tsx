/*
 * Checks which response `useRequest` shows when requests overlap, fail or meet a returning
 * network. `renderWith` records every request that the hook starts, and the tests settle them by
 * hand in whatever order they need. The argument of `rerender` is the subject: a new one starts
 * another request, as `loadAgain` does for the same one.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test } from 'vitest';
import { NetworkError } from '../http/apiError';
import { createAppStore } from '../store/store';
import { useRequest } from './useRequest';

/** Renders the hook with requests that the test itself completes or fails. */
function renderWith(subject: string) {
  // In the order in which the hook started them, so `requested[1]` is the second request, and the
  // length shows whether one was repeated.
  const requested: { subject: string; succeed: (text: string) => void; fail: (why?: Error) => void }[] = [];
  const store = createAppStore();
  const view = renderHook(
    (about: string) =>
      useRequest(
        () =>
          new Promise<string>((resolve, reject) => {
            requested.push({
              subject: about,
              succeed: resolve,
              // The default is an ordinary error. Tests about the network's return pass a
              // `NetworkError` instead.
              fail: (why = new Error('Down.')) => reject(why),
            });
          }),
        about,
      ),
    { initialProps: subject, wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
  );
  return { requested, ...view };
}

test('useRequest returns the data of the newest request, whatever order the responses arrive in', async () => {
  const { requested, rerender, result } = renderWith('first');
  rerender('second');
  await act(async () => requested[1]!.succeed('of the second'));
  // The older response arrives last and must be dropped, or it would replace the data of the
  // second subject.
  await act(async () => requested[0]!.succeed('of the first'));
  expect(requested.map(({ subject }) => subject)).toEqual(['first', 'second']);
  expect(result.current).toMatchObject({ status: 'loaded', data: 'of the second' });

  // The response to an earlier request must not show.
  rerender('third');
  // The old data belong to another subject, so they disappear. After `loadAgain`, with the same
  // subject, they stay and `isRefreshing` is true.
  expect(result.current).toMatchObject({ status: 'loading', data: undefined, isRefreshing: false });
});

test('useRequest keeps the last data during another request, and returns the error if that fails', async () => {
  const { requested, result } = renderWith('');
  await act(async () => requested[0]!.succeed('old'));
  act(() => result.current.loadAgain());
  expect(result.current).toMatchObject({ status: 'loading', data: 'old', isRefreshing: true });

  await act(async () => requested[1]!.fail());
  expect(result.current).toMatchObject({ status: 'failed', data: 'old', error: { message: 'Down.' } });
  act(() => result.current.loadAgain());
  await act(async () => requested[2]!.succeed('new'));
  await waitFor(() => expect(result.current).toMatchObject({ status: 'loaded', data: 'new' }));
});

test('a request that fails after the network has returned is repeated once', async () => {
  const { requested, result } = renderWith('');
  // The network returns while the first request is still running, so its failure is already
  // outdated and leads to a repetition. No such event precedes the second failure, which therefore
  // stands: two requests in all.
  act(() => void window.dispatchEvent(new Event('online')));
  await act(async () => requested[0]!.fail(new NetworkError()));
  await act(async () => requested[1]!.fail(new NetworkError()));
  expect(requested).toHaveLength(2);
  expect(result.current.status).toBe('failed');
});

test('a request that fails just before the network returns is repeated', async () => {
  const { requested } = renderWith('');
  await act(async () => {
    requested[0]!.fail(new NetworkError());
    // Lets the handlers of the rejected promise run first, while `act` still holds back the
    // rendering. The event thus falls between the failure and its display.
    await new Promise((resolve) => setTimeout(resolve));
    // React has not drawn the failure yet.
    window.dispatchEvent(new Event('online'));
  });
  expect(requested).toHaveLength(2);
});
