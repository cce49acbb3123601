import { type RefObject, type UIEvent, useLayoutEffect, useRef } from 'react';
import { holdScroll } from './holdScroll';

interface ScrollMemory {
  /** by query */
  offsets: Map<string, number>;
  query: string;
  /** the place scrolled to since the query changed */
  recorded?: number;
  hold?: ReturnType<typeof holdScroll>;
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
 * and later returns. Returns the handler of the body's scrolling.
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
