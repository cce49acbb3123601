import { type RefObject, useLayoutEffect, useState } from 'react';

/**
 * Finds the sides on which a scrolling element hides more. Give the element the result as `data-more`, which
 * fades it out on these sides.
 */
export function useHiddenEnds(ref: RefObject<HTMLElement | null>): string | undefined {
  const [ends, setEnds] = useState('');
  // Observes the element's children anew after every rendering, because they may be others.
  useLayoutEffect(() => {
    const element = ref.current;
    if (!element) return;
    const look = () => {
      const { scrollLeft, scrollTop } = element;
      const sides = {
        left: scrollLeft,
        right: element.scrollWidth - element.clientWidth - scrollLeft,
        below: element.scrollHeight - element.clientHeight - scrollTop,
      };
      // Browsers round sizes and scroll positions differently.
      const hidden = Object.entries(sides).filter(([, pixels]) => pixels > 1);
      setEnds(hidden.map(([side]) => side).join(' '));
    };
    look();
    const sizes = new ResizeObserver(look);
    for (const part of [element, ...element.children]) sizes.observe(part);
    element.addEventListener('scroll', look, { passive: true });
    return () => {
      sizes.disconnect();
      element.removeEventListener('scroll', look);
    };
  });
  return ends || undefined;
}
