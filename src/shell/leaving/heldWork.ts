import { type Place, placeOf } from '~/core/addresses/pages';
import { hasOpenWork, tellOpenWork } from '~/core/session/openWork';
import { backInPage } from '../ui/behaviour/useWayOut';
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
 * Back closes an open dialog, and both Back and Forward ask before work is lost. Browsers move first, so this
 * returns to the shown entry and hides the event from the router.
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

// This listener is added before the router's, because `stopImmediatePropagation` only stops later listeners.
window.addEventListener('popstate', holdHistory, true);
window.addEventListener('beforeunload', (event) => {
  if (hasOpenWork()) event.preventDefault();
});
