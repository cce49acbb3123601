import {
  defaultRangeExtractor,
  elementScroll,
  observeElementOffset,
  observeElementRect,
  observeWindowOffset,
  observeWindowRect,
  useVirtualizer,
  type VirtualizerOptions,
  windowScroll,
} from '@tanstack/react-virtual';
import { type RefObject, useLayoutEffect, useRef, useState } from 'react';

type Scroller = HTMLElement | Window;

/** The element that scrolls the list: a frame, a dialog, or else the window. */
function scrollerOf(element: Element | null): Scroller {
  let scroller = element?.parentElement;
  while (scroller && !/auto|scroll/.test(getComputedStyle(scroller).overflowY))
    scroller = scroller.parentElement;
  return scroller ?? window;
}

type Options = VirtualizerOptions<HTMLElement, Element>;

/**
 * The library for long lists needs different functions for lists that scroll with the window and for lists in
 * a scrolling element.
 */
const FOR_ANY_SCROLLER: Pick<Options, 'observeElementRect' | 'observeElementOffset' | 'scrollToFn'> = {
  observeElementRect: (list, tell) =>
    isPage(list.scrollElement) ? observeWindowRect(list as never, tell) : observeElementRect(list, tell),
  observeElementOffset: (list, tell) =>
    isPage(list.scrollElement) ? observeWindowOffset(list as never, tell) : observeElementOffset(list, tell),
  scrollToFn: (offset, how, list) =>
    isPage(list.scrollElement) ? windowScroll(offset, how, list as never) : elementScroll(offset, how, list),
};
const isPage = (scroller: unknown) => scroller === window;

interface Lines extends Pick<Options, 'count' | 'getItemKey' | 'overscan'> {
  usualHeight: number;
  /** index of a row that is always rendered, wherever people scroll; -1 for none */
  kept: () => number;
  /** a new value measures the list's position again, because the content above may have changed, too */
  lines: unknown;
}

/**
 * Tells which rows of a long list are visible, so that only those are rendered. `startRef` belongs to an
 * element at the list's start.
 */
export function useLinesInSight(
  startRef: RefObject<HTMLElement | null>,
  { usualHeight, kept, lines, ...options }: Lines,
) {
  const scroller = useRef<Scroller>(undefined);
  /** height of the content above the list */
  const [scrollMargin, setScrollMargin] = useState(0);
  const virtualizer = useVirtualizer<HTMLElement, Element>({
    ...FOR_ANY_SCROLLER,
    ...options,
    getScrollElement: () => {
      scroller.current ??= scrollerOf(startRef.current);
      return scroller.current as HTMLElement;
    },
    estimateSize: () => usualHeight,
    initialRect: { width: 0, height: 600 },
    scrollMargin,
    rangeExtractor: (range) => {
      const places = new Set(defaultRangeExtractor(range));
      const place = kept();
      if (place >= 0) places.add(place);
      // Sorts the rows, because screen readers read them in the order in which they stand in the document.
      return [...places].sort((one, other) => one - other);
    },
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: with other lines
  useLayoutEffect(() => {
    const start = startRef.current?.getBoundingClientRect().top ?? 0;
    const frame = scroller.current;
    const above =
      frame instanceof HTMLElement ? frame.scrollTop - frame.getBoundingClientRect().top : window.scrollY;
    setScrollMargin(Math.round(start + above));
  }, [lines]);
  return { virtualizer, scrollMargin };
}
