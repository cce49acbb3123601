import { useEffect, useEffectEvent } from 'react';
import { heldEntry } from '../../leaving/heldEntry';

interface WayOut {
  leave: () => void;
  /** whether leaving does anything */
  canLeave: () => boolean;
  back: 'closes' | 'passes' | 'leaves';
}

/** One for each thing that is open over the page, the topmost last. */
const waysOut: WayOut[] = [];

function leaveByKey(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.defaultPrevented) return;
  waysOut.at(-1)?.leave();
}

export interface WayOutOptions {
  isOpen: boolean;
  /**
   * What the browser's Back does: it "closes" this, as Escape does; or it "passes" by what only explains something; or it
   * "leaves" the page, and this with it.
   */
  back?: WayOut['back'];
}

/** For whatever opens over the page: the Escape key and the browser's Back leave the topmost, if there is a way out of it. */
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

/** What Escape does, for buttons that do the same; undefined where there is no way out. */
export function wayOutOfTop(): (() => void) | undefined {
  const top = waysOut.at(-1);
  return top?.canLeave() ? top.leave : undefined;
}

/** What Back closes, when something is open that it closes. */
export function backInPage(): (() => void) | undefined {
  const top = waysOut.findLast(({ back }) => back !== 'passes');
  if (top?.back !== 'closes' || !top.canLeave()) return;
  // Something else may have closed it by then.
  return () => waysOut.includes(top) && top.leave();
}
