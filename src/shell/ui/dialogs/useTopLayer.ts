import { type RefObject, useLayoutEffect } from 'react';

/** Elements that stay above all others, such as notices. */
const lasting = new Set<HTMLElement>();

interface TopLayerOptions {
  isShown?: boolean;
  /** keeps the element above those that open later */
  isLasting?: boolean;
}

/**
 * Shows an element with `popover="manual"` above all others, in the browser's top layer. The last one shown
 * is on top. Browsers without popovers go by the `z-index` in the style sheets.
 */
export function useTopLayer(
  ref: RefObject<HTMLElement | null>,
  { isShown = true, isLasting = false }: TopLayerOptions = {},
) {
  useLayoutEffect(() => {
    const element = ref.current;
    if (!isShown || !element) return;
    element.showPopover?.();
    if (isLasting) lasting.add(element);
    else for (const other of lasting) raise(other);

    return () => {
      lasting.delete(element);
      if (element.isConnected) element.hidePopover?.();
    };
  }, [ref, isShown, isLasting]);
}

function raise(element: HTMLElement) {
  element.hidePopover?.();
  element.showPopover?.();
}
