import { type RefObject, useEffect } from 'react';
import { focusableIn } from './focusable';

/** Lets the keyboard scroll a long text or a wide table: without a control in it, the element itself takes the focus. */
export function useReachableScroller(ref: RefObject<HTMLElement | null>) {
  // With every drawing, and with every picture and part that arrives by itself, since the content decides.
  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    const look = () => {
      const isCut = element.scrollHeight > element.clientHeight || element.scrollWidth > element.clientWidth;
      element.tabIndex = isCut && !focusableIn(element).length ? 0 : -1;
    };
    look();
    const sizes = new ResizeObserver(look);
    for (const part of [element, ...element.children]) sizes.observe(part);
    return () => sizes.disconnect();
  });
}
