import { PRESSED } from './heldKeys';

/** What a click is for: a label's is for its field. */
const pressedBy = (target: Element) => target.closest('label')?.control ?? target.closest(PRESSED) ?? target;

/**
 * The second click of a double click counts for what the first has pressed, and for nothing else: a dialog that closes
 * would hand it on to what lies beneath.
 */
export function ignoreSecondClicks() {
  let pressed: Element | undefined;
  const ignore = (event: MouseEvent) => {
    const current = pressedBy(event.target as Element);
    const isOther = event.detail > 1 && current !== pressed;
    if (event.type === 'click') pressed = current;
    if (!isOther) return;
    event.preventDefault();
    event.stopPropagation();
  };
  const types = ['mousedown', 'click', 'dblclick'] as const;
  for (const type of types) window.addEventListener(type, ignore, true);
  return () => {
    for (const type of types) window.removeEventListener(type, ignore, true);
  };
}
