import type { KeyboardEvent } from 'react';

const KEYS = { vertical: ['ArrowUp', 'ArrowDown'], horizontal: ['ArrowLeft', 'ArrowRight'] } as const;

/** Moves the focus among `items` with the arrow keys, Home and End. Returns the focused element. */
export function moveFocus(event: KeyboardEvent, items: HTMLElement[], row: keyof typeof KEYS) {
  const [back, forth] = KEYS[row];
  const from = items.indexOf(document.activeElement as HTMLElement);
  const steps: Record<string, number> = {
    [back]: from < 0 ? -1 : from - 1,
    [forth]: (from + 1) % items.length,
    Home: 0,
    End: -1,
  };
  const item = items.at(steps[event.key] ?? Number.NaN);
  if (steps[event.key] === undefined || !item) return;
  event.preventDefault();
  item.focus();
  return item;
}
