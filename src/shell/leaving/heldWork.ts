import { type Place, placeOf } from '~/core/addresses/pages';
import { hasOpenWork, tellOpenWork } from '~/core/session/openWork';
import { backInPage } from '../ui/behaviour/useWayOut';
import { isUploading } from '../ui/inputs/uploads';
import { heldEntry } from './heldEntry';

/** Unsaved work: typed texts or ticked rows. */
export interface OpenWork {
  hasChanges: () => boolean;
  /** the running save; leaving the page waits for it */
  saving?: () => Promise<unknown> | undefined;
}

interface HeldWork extends Pick<OpenWork, 'hasChanges'> {
  /** whether the work is still on the page after going to `to` */
  staysAt: (to: Place) => boolean;
  /** asks the person, then calls `leave` if they agree */
  ask: (leave: () => void) => void;
}

const works = new Set<HeldWork>();
tellOpenWork(() => [...works].some(({ hasChanges }) => hasChanges()));

/**
 * Registers unsaved work, so that people are asked before they lose it. Returns a function that removes the
 * work from the register.
 */
export function holdWork(work: HeldWork) {
  works.add(work);
  return () => void works.delete(work);
}

const lostAt = (to: Place) => [...works].find(({ hasChanges, staysAt }) => hasChanges() && !staysAt(to));

/** Calls `go`, which opens another page. If unsaved work would be lost, people are asked before. */
export function passWork(to: Place, go: () => void) {
  const lost = lostAt(to);
  if (lost) lost.ask(go);
  else go();
}

export const placeAt = (address: string) => placeOf(new URL(address).hash.slice(1));

/**
 * Makes Back close an open dialog, and ask before unsaved work is lost. The browser has already moved by
 * then, so it is sent back without the router noticing.
 */
function holdHistory(event: PopStateEvent) {
  heldEntry.numberTyped();
  const move = heldEntry.takeMove();
  if (move === 'leave') return;
  const steps = heldEntry.stepsAway();
  const close = !move && steps === -1 ? backInPage() : undefined;
  const lost = !close && steps !== 0 ? lostAt(placeAt(window.location.href)) : undefined;
  if (!move && !close && !lost) {
    if (steps === -1 && heldEntry.isRepeated()) heldEntry.leaveBy(-1);
    return;
  }
  event.stopImmediatePropagation();
  heldEntry.goBackHere();
  if (close) heldEntry.whenHere(close);
  lost?.ask(() => heldEntry.leaveBy(steps));
}

// The router's listener must come later, because an event can only be hidden from later listeners.
window.addEventListener('popstate', holdHistory, true);
window.addEventListener('beforeunload', (event) => {
  if (hasOpenWork() || isUploading()) event.preventDefault();
});
