import { useState, useSyncExternalStore } from 'react';

let isPressed = false;
const readers = new Set<() => void>();
const tell = () => readers.forEach((read) => void read());

function note(event: PointerEvent | MouseEvent) {
  isPressed = event.type === 'pointerdown' && event.button === 0;
  if (isPressed) return tell();
  // The click follows in the same task as the release.
  setTimeout(tell);
}
// Safari reports no release of the mouse button after a drag.
for (const type of ['pointerdown', 'pointerup', 'pointercancel', 'contextmenu', 'dragstart'] as const) {
  window.addEventListener(type, note, true);
}

function subscribe(read: () => void) {
  readers.add(read);
  return () => void readers.delete(read);
}

/**
 * Resolves after the click for which people are pressing the mouse button. A dialog that opened earlier would
 * come between the button and its click.
 */
export const afterClick = () =>
  new Promise<void>((resolve) => {
    const end = subscribe(check);
    function check() {
      if (isPressed) return;
      end();
      resolve();
    }
    // A tap moves the focus only after the finger has left the screen, just before its click.
    setTimeout(check);
  });

/**
 * Keeps a value while a mouse button is held. Text that appeared or disappeared then would move the pressed
 * control away from the pointer, and the browser would send no click.
 */
export function useStill<Value>(value: Value): Value {
  const isHeld = useSyncExternalStore(subscribe, () => isPressed);
  const [still, setStill] = useState(value);
  if (!isHeld && still !== value) setStill(value);
  return isHeld ? still : value;
}
