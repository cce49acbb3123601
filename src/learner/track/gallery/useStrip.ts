import { type MouseEvent, type PointerEvent, useRef, useState } from 'react';

/** If the mouse has moved by fewer pixels, its release counts as a click, not as the end of a drag. */
const CLICK_RADIUS = 10;

interface Drag {
  x: number;
  y: number;
  scrollLeft: number;
}

/** Scrolls a row of cards sideways, by arrows or by dragging with the mouse. */
export function useStrip(hasMore: boolean) {
  const ref = useRef<HTMLUListElement>(null);
  const [ends, setEnds] = useState({ canGoLeft: false, canGoRight: hasMore });
  const [isDragged, setIsDragged] = useState(false);
  const drag = useRef<Drag>(null);
  const wasMoved = useRef(false);

  /**
   * Finds out whether the row can scroll further left or right. Only the row that people use is measured,
   * because a page has many rows.
   */
  function look() {
    const strip = ref.current;
    if (!strip) return;
    const { scrollLeft, scrollWidth, clientWidth } = strip;
    const canGoLeft = scrollLeft > 0;
    const canGoRight = Math.ceil(scrollLeft) < scrollWidth - clientWidth;
    if (canGoLeft !== ends.canGoLeft || canGoRight !== ends.canGoRight) setEnds({ canGoLeft, canGoRight });
  }

  function go(direction: 1 | -1) {
    const strip = ref.current;
    strip?.scrollBy({ left: direction * strip.clientWidth, behavior: 'smooth' });
  }

  function press({ clientX, clientY, pointerType, button, currentTarget }: PointerEvent<HTMLElement>) {
    // Ignores touches, because browsers themselves scroll a row that people swipe.
    if (pointerType !== 'mouse' || button !== 0) return;
    drag.current = { x: clientX, y: clientY, scrollLeft: currentTarget.scrollLeft };
    wasMoved.current = false;
  }

  function move({ clientX, clientY, currentTarget }: PointerEvent<HTMLElement>) {
    if (!drag.current) return;
    const { x, y, scrollLeft } = drag.current;
    currentTarget.scrollLeft = scrollLeft - (clientX - x);
    if (Math.abs(clientX - x) < CLICK_RADIUS && Math.abs(clientY - y) < CLICK_RADIUS) return;
    wasMoved.current = true;
    setIsDragged(true);
  }

  function release() {
    drag.current = null;
    setIsDragged(false);
  }

  /** Ignores the click that ends a drag, because the learner did not choose that card. */
  function keepFromCards(event: MouseEvent) {
    if (wasMoved.current) event.stopPropagation();
    wasMoved.current = false;
  }

  return {
    ref,
    ...ends,
    isDragged,
    look,
    go,
    handlers: {
      onScroll: look,
      onPointerDown: press,
      onPointerMove: move,
      onPointerUp: release,
      onPointerLeave: release,
      onClickCapture: keepFromCards,
    },
  };
}
