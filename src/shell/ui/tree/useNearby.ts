import { type RefObject, useEffect, useState } from 'react';

/** Ahead of the window, so that nobody sees a row without its icons. */
const MARGIN = '600px 0px';

type Tell = (isNear: boolean, height: number) => void;

const rows = new WeakMap<Element, Tell>();
let observer: IntersectionObserver | undefined;

function observe(element: Element, tell: Tell) {
  observer ??= new IntersectionObserver(
    (entries) => {
      for (const { target, isIntersecting, boundingClientRect } of entries) {
        rows.get(target)?.(isIntersecting, boundingClientRect.height);
      }
    },
    // The dialog around a tree scrolls; the page itself does not.
    { scrollMargin: MARGIN, rootMargin: MARGIN } as IntersectionObserverInit,
  );
  rows.set(element, tell);
  observer.observe(element);
  return () => observer?.unobserve(element);
}

/**
 * Whether a row of a long list is in sight, or nearly. One that leaves keeps its height, and its contents for as long as
 * somebody is in them.
 */
export function useNearby(ref: RefObject<HTMLElement | null>, isLong: boolean) {
  const [place, setPlace] = useState<{ isNear: boolean; height?: number }>({ isNear: !isLong });
  useEffect(() => {
    const element = ref.current;
    if (!isLong || !element) return;
    return observe(element, (isNear, height) => {
      if (isNear || !element.contains(document.activeElement)) {
        setPlace(isNear ? { isNear } : { isNear, height: height || undefined });
      }
    });
  }, [ref, isLong]);
  return isLong ? place : { isNear: true };
}
