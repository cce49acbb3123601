import { type RefObject, useEffect } from 'react';
import { focusableIn } from './useDialog';

/** Lets the keyboard scroll a long text: without a usable control in it, the element itself takes the focus. */
export function useReachableScroller(ref: RefObject<HTMLElement | null>) {
  // With every drawing, since the content decides.
  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    const isLongText = element.scrollHeight > element.clientHeight && !focusableIn(element).length;
    element.tabIndex = isLongText ? 0 : -1;
  });
}
