import { useEffect, useEffectEvent } from 'react';
import { heldEntry } from '../../leaving/heldEntry';

interface WayOut {
  leave: () => void;
  /** false while the dialog or popup can't be closed */
  canLeave: () => boolean;
  back: 'closes' | 'passes' | 'leaves';
}

/** Open dialogs and popups, the topmost last. */
const waysOut: WayOut[] = [];

function leaveByKey(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.defaultPrevented) return;
  waysOut.at(-1)?.leave();
}

export interface WayOutOptions {
  isOpen: boolean;
  /**
   * Effect of the browser's Back: "closes" closes this dialog, like Escape; "leaves" leaves the page;
   * "passes" skips this dialog and closes the one beneath, or leaves the page if there is none.
   */
  back?: WayOut['back'];
}

/**
 * Lets Escape and the browser's Back close dialogs and popups, the topmost first. Without `leave`, the dialog
 * can't be closed.
 */
export function useWayOut(leave: (() => void) | undefined, { isOpen, back = 'closes' }: WayOutOptions) {
  const current = useEffectEvent(() => leave);
  useEffect(() => {
    if (!isOpen) return;
    const wayOut: WayOut = { leave: () => current()?.(), canLeave: () => current() !== undefined, back };
    if (waysOut.push(wayOut) === 1) document.addEventListener('keydown', leaveByKey);
    if (back === 'closes') heldEntry.addBehind();
    return () => {
      waysOut.splice(waysOut.indexOf(wayOut), 1);
      if (waysOut.length === 0) document.removeEventListener('keydown', leaveByKey);
    };
  }, [isOpen, back]);
}

/** The action of Escape, for buttons that do the same; undefined if the topmost dialog can't be closed. */
export function wayOutOfTop(): (() => void) | undefined {
  const top = waysOut.at(-1);
  return top?.canLeave() ? top.leave : undefined;
}

/** Function that closes the topmost dialog or popup on Back; undefined if Back should leave the page. */
export function backInPage(): (() => void) | undefined {
  const top = waysOut.findLast(({ back }) => back !== 'passes');
  if (top?.back !== 'closes' || !top.canLeave()) return;
  // The dialog may have been closed before this function is called.
  return () => waysOut.includes(top) && top.leave();
}
