import { type RefObject, useLayoutEffect, useState } from 'react';
import { type Align, type Direction, type Placement, placeBeside } from './placement';

interface PopupOptions {
  isOpen: boolean;
  direction: Direction;
  align: Align;
  /** another value means other contents: the popup is measured again */
  contents?: unknown;
}

/**
 * Shows an element above everything else on the page, beside its anchor and inside the window, for as long as it
 * is open. Returns where it stands; undefined until it has been measured.
 */
export function usePopupPlacement(
  anchorRef: RefObject<HTMLElement | null>,
  popupRef: RefObject<HTMLElement | null>,
  { isOpen, direction, align, contents }: PopupOptions,
): Placement | undefined {
  const [placement, setPlacement] = useState<Placement>();

  useLayoutEffect(() => {
    const popup = popupRef.current;
    if (!isOpen || !popup) return;
    // Browsers without this layer show it by its style sheet alone.
    popup.showPopover?.();
    return () => {
      if (popup.isConnected) popup.hidePopover?.();
    };
  }, [isOpen, popupRef]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: other contents have another size
  useLayoutEffect(() => {
    if (!isOpen) return;
    function place() {
      const anchor = anchorRef.current;
      const popup = popupRef.current;
      if (!anchor || !popup) return;
      const room = { width: document.documentElement.clientWidth, height: window.innerHeight };
      const size = { width: popup.offsetWidth, height: popup.offsetHeight };
      setPlacement(placeBeside(anchor.getBoundingClientRect(), size, room, { direction, align }));
    }
    place();
    window.addEventListener('resize', place);
    window.addEventListener('scroll', place, true);
    return () => {
      window.removeEventListener('resize', place);
      window.removeEventListener('scroll', place, true);
    };
  }, [isOpen, direction, align, contents, anchorRef, popupRef]);

  return placement;
}
