import { type RefObject, useEffect } from 'react';
import { addLiveRegion } from '../behaviour/announce';
import { focusableIn } from '../behaviour/focusable';
import { keepFocus } from '../behaviour/keepFocus';
import { useWayOut, type WayOutOptions } from '../behaviour/useWayOut';
import { openDialogs, topDialog } from './openDialogs';

/** Popups of a control in the dialog may lie elsewhere in the document; the page's own content is out of reach. */
function isBehind(dialog: HTMLElement, element: Element | null) {
  if (!element || element === document.body) return true;
  const application = dialog.closest('body > *');
  return !dialog.contains(element) && application?.contains(element) === true;
}

function keepFocusInside(dialog: HTMLElement, event: KeyboardEvent) {
  const reachable = focusableIn(dialog);
  const [first = dialog] = reachable;
  const last = reachable.at(-1) ?? dialog;
  const active = document.activeElement;
  const leavesAtEnd = event.shiftKey ? active === first || active === dialog : active === last;
  if (!leavesAtEnd && !isBehind(dialog, active)) return;
  event.preventDefault();
  (event.shiftKey ? last : first).focus();
}

/** Stops the page behind from scrolling, without a jump where the scroll bar was. */
function lockPageScroll() {
  const { style, clientWidth } = document.documentElement;
  const hadScrollbar = window.innerWidth > clientWidth;
  style.overflow = 'hidden';
  if (hadScrollbar) style.scrollbarGutter = 'stable';
}

function unlockPageScroll() {
  const { style } = document.documentElement;
  style.overflow = '';
  style.scrollbarGutter = '';
}

interface DialogOptions extends Pick<WayOutOptions, 'back'> {
  /** the way out; without it Escape does nothing */
  onEscape?: () => void;
  /** gives the focus to the first control instead of the dialog itself, for short questions */
  startsAtControl?: boolean;
  /** false while the element is an ordinary part of the page */
  isOpen?: boolean;
}

/**
 * Makes an element a dialog for the keyboard: it takes the focus and holds it, Escape leaves it when there is a way
 * out, and the focus goes back to where it was before.
 */
export function useDialog(
  dialogRef: RefObject<HTMLElement | null>,
  { onEscape, startsAtControl = false, isOpen = true, back }: DialogOptions,
) {
  useWayOut(onEscape, { isOpen, back });

  useEffect(() => {
    const dialog = dialogRef.current;
    if (!dialog || !isOpen) return;
    const opener = document.activeElement as HTMLElement | null;
    if (openDialogs.push(dialog) === 1) lockPageScroll();
    const liveRegion = addLiveRegion(dialog);
    const letFocusGo = keepFocus(dialog, { isInForce: () => topDialog() === dialog, start: dialog });
    // A field inside may have taken the focus already.
    if (!dialog.contains(opener)) {
      const start = startsAtControl ? focusableIn(dialog)[0] : undefined;
      (start ?? dialog).focus({ preventScroll: true });
    }

    function handleKey(event: KeyboardEvent) {
      if (topDialog() !== dialog || event.defaultPrevented) return;
      if (event.key === 'Tab') keepFocusInside(dialog!, event);
    }
    document.addEventListener('keydown', handleKey);

    return () => {
      letFocusGo();
      liveRegion.remove();
      document.removeEventListener('keydown', handleKey);
      openDialogs.splice(openDialogs.indexOf(dialog), 1);
      if (openDialogs.length === 0) unlockPageScroll();
      if (opener?.isConnected) opener.focus({ preventScroll: true });
    };
  }, [dialogRef, startsAtControl, isOpen]);
}
