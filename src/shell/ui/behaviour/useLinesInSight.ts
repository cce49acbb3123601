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

/** What scrolls around an element: the frame of its list, the dialog that it stands in, or the page. */
function scrollerOf(element: Element | null): Scroller {
  let scroller = element?.parentElement;
  while (scroller && !/auto|scroll/.test(getComputedStyle(scroller).overflowY))
    scroller = scroller.parentElement;
  return scroller ?? window;
}

type Options = VirtualizerOptions<HTMLElement, Element>;

/** The page is watched and moved in another way than an element. */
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
  /** the place of the line that is drawn however far people scroll away; -1 without one */
  kept: () => number;
  /** with other lines the page above them may be another, too */
  lines: unknown;
}

/** Which lines of a long list are in sight, so that only those are drawn. The element marks where the list begins. */
export function useLinesInSight(
  startRef: RefObject<HTMLElement | null>,
  { usualHeight, kept, lines, ...options }: Lines,
) {
  const scroller = useRef<Scroller>(undefined);
  /** what stands above the list in what scrolls */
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
      // In the order in which people hear them.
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
