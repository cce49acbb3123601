import { type RefObject, useEffect } from 'react';
import { focusableIn } from './focusable';

/** Makes a scrolling element focusable if it contains no control, so that the keyboard can scroll it. */
export function useReachableScroller(ref: RefObject<HTMLElement | null>) {
  // Checks the element after every rendering and whenever its size changes, because it may have got its first
  // control or become too long.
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
