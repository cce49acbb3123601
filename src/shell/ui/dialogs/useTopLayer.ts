import { type RefObject, useLayoutEffect } from 'react';

/** Those that stay above whatever opens after them. */
const lasting = new Set<HTMLElement>();

interface TopLayerOptions {
  isShown?: boolean;
  /** stays above what opens later, as the notices do above dialogs */
  isLasting?: boolean;
}

/**
 * Lifts an element with the attribute `popover="manual"` above the whole page, out of reach of the transforms,
 * filters and hidden overflows around it, while it keeps its place in the markup. Of several the last one to be
 * shown is on top. Browsers without such a layer show the element by its style sheet alone.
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
