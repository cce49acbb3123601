import { useCallback } from 'react';

/** Distance to the end of the list at which the next rows are rendered. */
const REACH = '350px';

/**
 * Calls `onReach` when people scroll near the end of a list that is rendered in portions. Put the returned
 * ref behind the last row.
 * @param count number of rendered rows; a change checks the position again
 */
export const useEndInReach = (count: number, onReach: (count: number) => void) =>
  useCallback(
    (end: HTMLElement | null) => {
      if (!end) return;
      const observer = new IntersectionObserver(
        // Checks all entries, because the observer may deliver several at once, the first of them outdated.
        (entries) => entries.some(({ isIntersecting }) => isIntersecting) && onReach(count),
        { rootMargin: REACH },
      );
      observer.observe(end);
      return () => observer.disconnect();
    },
    [count, onReach],
  );
