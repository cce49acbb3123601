import { useCallback, useLayoutEffect, useRef } from 'react';

/**
 * Returns a function that never changes and calls the newest `handler`, so that memoised rows are not drawn
 * again.
 */
export function useSteadyHandler<Args extends unknown[]>(handler: (...args: Args) => void) {
  const newest = useRef(handler);
  useLayoutEffect(() => {
    newest.current = handler;
  });
  return useCallback((...args: Args) => newest.current(...args), []);
}
