/*
 * Checks how the hook matches answers to questions when they come late, fail or meet a returning
 * network. `ask` collects each request with its own `answer` and `fail`, so a test settles them by
 * index in the order it wants, and the length of `asked` is the number of requests sent.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, test } from 'vitest';
import { NetworkError } from '../http/apiError';
import { createAppStore } from '../store/store';
import { useAnswer } from './useAnswer';

/** Renders the hook with requests that the test itself completes or fails. */
function ask(subject: string) {
  const asked: { subject: string; answer: (text: string) => void; fail: (why?: Error) => void }[] = [];
  const store = createAppStore();
  const view = renderHook(
    (about: string) =>
      useAnswer(
        () =>
          new Promise<string>((resolve, reject) => {
            asked.push({ subject: about, answer: resolve, fail: (why = new Error('Down.')) => reject(why) });
          }),
        about,
      ),
    { initialProps: subject, wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
  );
  return { asked, ...view };
}

test('useAnswer shows the answer to the newest question, whatever order the answers come in', async () => {
  const { asked, rerender, result } = ask('first');
  rerender('second');
  await act(async () => asked[1]!.answer('of the second'));
  // The new subject made the effect clean up after the first request, so this late answer is
  // dropped instead of replacing the newer one.
  await act(async () => asked[0]!.answer('of the first'));
  expect(asked.map(({ subject }) => subject)).toEqual(['first', 'second']);
  expect(result.current).toMatchObject({ status: 'loaded', answer: 'of the second' });

  // The response to an earlier request must not show.
  rerender('third');
  expect(result.current).toMatchObject({ status: 'loading', answer: undefined, isRefreshing: false });
});

test('useAnswer keeps the last answer during another request, and returns the error if that fails', async () => {
  const { asked, result } = ask('');
  await act(async () => asked[0]!.answer('old'));
  act(() => result.current.askAgain());
  expect(result.current).toMatchObject({ status: 'loading', answer: 'old', isRefreshing: true });

  await act(async () => asked[1]!.fail());
  // The failed try has the same subject as the loaded one, so `old` is carried over and stands
  // next to the error.
  expect(result.current).toMatchObject({ status: 'failed', answer: 'old', error: { message: 'Down.' } });
  act(() => result.current.askAgain());
  await act(async () => asked[2]!.answer('new'));
  await waitFor(() => expect(result.current).toMatchObject({ status: 'loaded', answer: 'new' }));
});

test('a request that fails after the network has returned is repeated once', async () => {
  const { asked, result } = ask('');
  // The request is still running, so the hook only notes its turn. Its failure then triggers one
  // repeat, which has a new turn that no longer matches the note, so the second failure triggers
  // none.
  act(() => void window.dispatchEvent(new Event('online')));
  await act(async () => asked[0]!.fail(new NetworkError()));
  await act(async () => asked[1]!.fail(new NetworkError()));
  expect(asked).toHaveLength(2);
  expect(result.current.status).toBe('failed');
});

test('a request that fails just before the network returns is repeated', async () => {
  const { asked } = ask('');
  await act(async () => {
    asked[0]!.fail(new NetworkError());
    // Gives the rejection time to reach the hook, which notes the turn in a ref. The open `act`
    // holds back the render, so by its state alone the hook would still take the request for a
    // running one.
    await new Promise((resolve) => setTimeout(resolve));
    // React has not drawn the failure yet.
    window.dispatchEvent(new Event('online'));
  });
  expect(asked).toHaveLength(2);
});
