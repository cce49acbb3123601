import { useEffect, useRef } from 'react';

/** No longer than browsers take two clicks for one double click. */
const DOUBLE_CLICK_MS = 500;

/** Keeps the second click of a double click from the next screen, whose buttons may be the same ones. */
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
 * Lets a screen that takes the place of another begin as the first one did: with the focus on the dialog around it. What
 * was selected goes, too, since browsers give no focus to a field in the midst of a selection.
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
