import { type RefObject, useLayoutEffect, useRef, useState } from 'react';
import { type Align, type Direction, placeBeside } from './placement';
import './Popup.css';
import { useTopLayer } from './useTopLayer';

interface PopupOptions {
  isOpen: boolean;
  direction?: Direction;
  align?: Align;
  /** distance in pixels; 0 for popups that stay open while the pointer moves from the anchor to them */
  gap?: number;
  /** greatest height in pixels; longer content scrolls. By default, only the window limits the height */
  maxHeight?: number;
  /** lets a large panel cover its anchor instead of being cut */
  mayCover?: boolean;
  /** makes the popup as wide as its anchor, for lists of text fields */
  hasAnchorWidth?: boolean;
}

/** The part of the window that the on-screen keyboard leaves free. */
function visibleWindow() {
  const view = window.visualViewport;
  const height = view ? view.offsetTop + view.height : window.innerHeight;
  return { width: document.documentElement.clientWidth, height };
}

/**
 * Shows an element beside its anchor, above the page and inside the window, and follows both when they move
 * or grow. Returns the popup's props and its actual direction.
 */
export function usePopup(anchorRef: RefObject<HTMLElement | null>, options: PopupOptions) {
  const {
    isOpen,
    direction = 'down',
    align = 'start',
    gap = 4,
    maxHeight = Number.POSITIVE_INFINITY,
    hasAnchorWidth,
    mayCover,
  } = options;
  const popupRef = useRef<HTMLDivElement>(null);
  const [opened, setOpened] = useState({ direction, align });
  useTopLayer(popupRef, { isShown: isOpen });

  useLayoutEffect(() => {
    const anchor = anchorRef.current;
    const popup = popupRef.current;
    if (!isOpen || !anchor || !popup) return;

    function place() {
      if (!anchor || !popup) return;
      if (hasAnchorWidth) Object.assign(popup.style, { width: `${anchor.offsetWidth}px`, maxWidth: 'none' });
      const wholeHeight = popup.offsetHeight - popup.clientHeight + popup.scrollHeight;
      const size = { width: popup.offsetWidth, height: Math.min(wholeHeight, maxHeight) };
      const wanted = { direction, align, gap, mayCover };
      const placed = placeBeside(anchor.getBoundingClientRect(), size, visibleWindow(), wanted);
      popup.style.left = `${placed.left}px`;
      popup.style.top = `${placed.top}px`;
      popup.style.maxHeight = `${Math.min(placed.room, maxHeight)}px`;
      setOpened((side) =>
        side.direction === placed.direction && side.align === placed.align ? side : placed,
      );
    }
    place();
    const resizes = new ResizeObserver(place);
    resizes.observe(anchor);
    resizes.observe(popup);
    window.addEventListener('resize', place);
    window.visualViewport?.addEventListener('resize', place);
    window.addEventListener('scroll', place, true);
    return () => {
      resizes.disconnect();
      window.removeEventListener('resize', place);
      window.visualViewport?.removeEventListener('resize', place);
      window.removeEventListener('scroll', place, true);
    };
  }, [isOpen, direction, align, gap, maxHeight, hasAnchorWidth, mayCover, anchorRef]);

  return { popup: { ref: popupRef, popover: 'manual', hidden: !isOpen } as const, opened };
}
