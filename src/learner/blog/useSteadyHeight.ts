import { useLayoutEffect, useRef } from 'react';

/** Keeps a place as high as it was while something else for it is on its way, so that nobody is moved about meanwhile. */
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
