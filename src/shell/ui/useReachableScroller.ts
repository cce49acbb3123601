import { type RefObject, useEffect } from 'react';
import { FOCUSABLE } from './useDialog';

/** Lets the keyboard scroll a long text: without a control in it to go to, the element itself takes the focus. */
export function useReachableScroller(ref: RefObject<HTMLElement | null>) {
  // With every drawing, since the content decides.
  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    const isLongText = element.scrollHeight > element.clientHeight && !element.querySelector(FOCUSABLE);
    element.tabIndex = isLongText ? 0 : -1;
  });
}
