import { PRESSED } from './heldKeys';

/** The control that a click activates. A label activates its field. */
const pressedBy = (target: Element) => target.closest('label')?.control ?? target.closest(PRESSED) ?? target;

/**
 * Ignores the second click of a double click if it hits another control than the first, such as one below a
 * dialog that has just closed.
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
