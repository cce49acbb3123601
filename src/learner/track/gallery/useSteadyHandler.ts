import { useCallback, useLayoutEffect, useRef } from 'react';

/** The same function at every draw, which calls the newest: long lists stay as they are while their page changes. */
export function useSteadyHandler<Args extends unknown[]>(handler: (...args: Args) => void) {
  const newest = useRef(handler);
  useLayoutEffect(() => {
    newest.current = handler;
  });
  return useCallback((...args: Args) => newest.current(...args), []);
}
