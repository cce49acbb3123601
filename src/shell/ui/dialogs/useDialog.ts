import { type RefObject, useEffect } from 'react';
import { addLiveRegion } from '../behaviour/announce';
import { focusableIn } from '../behaviour/focusable';
import { keepFocus } from '../behaviour/keepFocus';
import { useWayOut, type WayOutOptions } from '../behaviour/useWayOut';
import { openDialogs, topDialog } from './openDialogs';

/**
 * Whether an element is part of the page behind the dialog. Popups of the dialog's controls may be elsewhere
 * in the document and don't count.
 */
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

/**
 * Prevents the page behind the dialog from scrolling, and keeps the scroll bar's space so that the page
 * doesn't move.
 */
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
  /** closes the dialog; without it, Escape does nothing */
  onEscape?: () => void;
  /** focuses the first control instead of the dialog itself, for short questions */
  startsAtControl?: boolean;
  /** false while the element is no dialog, but an ordinary part of the page */
  isOpen?: boolean;
}

/**
 * Gives an element a dialog's keyboard behaviour: it takes and keeps the focus, closes on Escape, and finally
 * returns the focus to the previous element.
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
    const takeFocus = () => {
      // Leaves the focus with a field of the dialog that has already taken it.
      if (dialog.contains(document.activeElement)) return;
      const start = startsAtControl ? focusableIn(dialog)[0] : undefined;
      (start ?? dialog).focus({ preventScroll: true });
    };
    takeFocus();
    // Ends a film's full screen, because people can't use the dialog while the film fills the screen.
    if (document.fullscreenElement) document.exitFullscreen().then(takeFocus);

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
