import { type RefObject, type UIEvent, useLayoutEffect, useRef } from 'react';
import { holdScroll } from './holdScroll';

interface ScrollMemory {
  /** scroll positions by the query of the page's address */
  offsets: Map<string, number>;
  query: string;
  /** scroll position of the content that belongs to `query`; undefined until people have scrolled it */
  recorded?: number;
  hold?: ReturnType<typeof holdScroll>;
}

/** Finds the scrolling element, which may be inside the dialog's body. */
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
 * Restores a dialog's scroll position when people return to an earlier query of the address. Returns a scroll
 * handler for the dialog's body.
 */
export function useScrollMemory(bodyRef: RefObject<HTMLElement | null>, query: string) {
  const memory = useRef<ScrollMemory>({ offsets: new Map(), query });

  // Stores the scroll position before the new content appears, because browsers scroll by themselves if the
  // new content is shorter.
  useLayoutEffect(() => {
    const kept = memory.current;
    if (kept.query === query) return;
    if (kept.recorded !== undefined) kept.offsets.set(kept.query, kept.recorded);
    kept.query = query;
    kept.recorded = undefined;
    const hold = holdScroll(() => scrollerOf(bodyRef.current), kept.offsets.get(query) ?? 0);
    kept.hold = hold;
    return hold.letGo;
  }, [bodyRef, query]);

  return function rememberScroll({ target }: UIEvent) {
    const kept = memory.current;
    if (target !== scrollerOf(bodyRef.current) || kept.hold?.isHeld()) return;
    kept.recorded = (target as Element).scrollTop;
  };
}
