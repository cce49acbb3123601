import { type RefObject, type UIEvent, useLayoutEffect, useRef } from 'react';

const RETRY_MS = 100;

interface ScrollMemory {
  /** by query */
  offsets: Map<string, number>;
  query: string;
  /** where somebody scrolled to since the query changed */
  recorded?: number;
  /** where the last restore came to, to tell its scroll event from somebody's */
  restoredTo?: number;
  timer?: ReturnType<typeof setInterval>;
}

/** A screen in the dialog may bring a scrolling element of its own. */
function scrollerOf(body: HTMLElement | null): Element | null {
  if (!body) return null;
  const longList = body.querySelector('.Table__container--long');
  if (longList) return longList;
  const inner = body.firstElementChild;
  return inner && inner.scrollHeight > inner.clientHeight && body.scrollHeight <= body.clientHeight
    ? inner
    : body;
}

/**
 * Brings a dialog's content back to where it was scrolled when its screen changes with the query of the address
 * and later returns. Content that is still loading is too short at first, so it tries again until the offset
 * is reached or somebody scrolls. Returns the handler of the body's scrolling.
 */
export function useScrollMemory(bodyRef: RefObject<HTMLElement | null>, query: string) {
  const memory = useRef<ScrollMemory>({ offsets: new Map(), query });

  // Before the browser tells that a shorter screen has scrolled itself.
  useLayoutEffect(() => {
    const kept = memory.current;
    if (kept.query === query) return;
    if (kept.recorded !== undefined) kept.offsets.set(kept.query, kept.recorded);
    kept.query = query;
    kept.recorded = undefined;

    const offset = kept.offsets.get(query) ?? 0;
    function restore() {
      const scroller = scrollerOf(bodyRef.current);
      if (!scroller) return;
      scroller.scrollTop = offset;
      kept.restoredTo = scroller.scrollTop;
      if (Math.abs(kept.restoredTo - offset) < 1) clearInterval(kept.timer);
    }
    kept.timer = setInterval(restore, RETRY_MS);
    restore();
    return () => clearInterval(kept.timer);
  }, [bodyRef, query]);

  return function rememberScroll({ target }: UIEvent) {
    const kept = memory.current;
    if (target !== scrollerOf(bodyRef.current)) return;
    const { scrollTop } = target as Element;
    const isOwnScroll = scrollTop === kept.restoredTo;
    kept.restoredTo = undefined;
    if (isOwnScroll) return;
    kept.recorded = scrollTop;
    clearInterval(kept.timer);
  };
}
