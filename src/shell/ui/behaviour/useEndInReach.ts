import { useCallback } from 'react';

/** How far above the end the next rows begin to be drawn. */
const REACH = '350px';

/**
 * Tells when people come near the end of a list that is drawn in portions; the given ref belongs behind its last row.
 *
 * @param count how many rows are drawn: with more of them it looks again
 */
export const useEndInReach = (count: number, onReach: (count: number) => void) =>
  useCallback(
    (end: HTMLElement | null) => {
      if (!end) return;
      const observer = new IntersectionObserver(
        // Several may have come together, of which the first says "not yet".
        (entries) => entries.some(({ isIntersecting }) => isIntersecting) && onReach(count),
        { rootMargin: REACH },
      );
      observer.observe(end);
      return () => observer.disconnect();
    },
    [count, onReach],
  );
