import { useEffect, useRef } from 'react';

/** Clicks within this time can be a double click. */
const DOUBLE_CLICK_MS = 500;

/** Ignores the second click of a double click, which would press a button of the next screen. */
function ignoreSecondClick() {
  const ending = new AbortController();
  const ignore = (event: MouseEvent) => {
    if (event.detail < 2) return ending.abort();
    event.preventDefault();
    event.stopPropagation();
  };
  for (const type of ['mousedown', 'click', 'dblclick'] as const) {
    window.addEventListener(type, ignore, { capture: true, signal: ending.signal });
  }
  setTimeout(() => ending.abort(), DOUBLE_CLICK_MS);
}

/**
 * Moves the focus to the dialog when one screen replaces another. Browsers refuse the focus while text is
 * selected, so the selection is removed first.
 */
export function useFreshStart(command: string) {
  const frameRef = useRef<HTMLDivElement>(null);
  const shown = useRef(command);

  useEffect(() => {
    if (shown.current === command) return;
    shown.current = command;
    ignoreSecondClick();
    window.getSelection()?.removeAllRanges();
    frameRef.current?.querySelector<HTMLElement>('[role="dialog"]')?.focus({ preventScroll: true });
  }, [command]);
  return frameRef;
}
