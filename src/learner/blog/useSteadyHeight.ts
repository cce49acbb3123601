import { useLayoutEffect, useRef } from 'react';

/** Keeps an element's height while its new content loads, so that the page doesn't jump. */
export function useSteadyHeight(isWaiting: boolean) {
  const ref = useRef<HTMLDivElement>(null);
  const height = useRef(0);
  useLayoutEffect(() => {
    const place = ref.current;
    if (!place) return;
    place.style.minHeight = isWaiting ? `${height.current}px` : '';
    if (!isWaiting) height.current = place.offsetHeight;
  });
  return ref;
}
