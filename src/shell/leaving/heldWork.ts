import { type Place, placeOf } from '~/core/addresses/pages';
import { hasOpenWork, tellOpenWork } from '~/core/session/openWork';
import { backInPage } from '../ui/behaviour/useWayOut';
import { heldEntry } from './heldEntry';

/** Typed or ticked work that is not saved yet. */
export interface OpenWork {
  hasChanges: () => boolean;
  /** the save that runs; whatever leads away waits for it */
  saving?: () => Promise<unknown> | undefined;
}

interface HeldWork extends Pick<OpenWork, 'hasChanges'> {
  /** whether it is still there at another place */
  staysAt: (to: Place) => boolean;
  /** asks, and calls back to go on */
  ask: (leave: () => void) => void;
}

const works = new Set<HeldWork>();
tellOpenWork(() => [...works].some(({ hasChanges }) => hasChanges()));

/** Lets whatever leads away from some work ask first. The result ends that. */
export function holdWork(work: HeldWork) {
  works.add(work);
  return () => void works.delete(work);
}

const lostAt = (to: Place) => [...works].find(({ hasChanges, staysAt }) => hasChanges() && !staysAt(to));

/** Goes to another place, after a question where work would be lost. */
export function passWork(to: Place, go: () => void) {
  const lost = lostAt(to);
  if (lost) lost.ask(go);
  else go();
}

export const placeAt = (address: string) => placeOf(new URL(address).hash.slice(1));

/**
 * Back closes what is open over the page; that and Forward ask before work is lost. The browser has gone already when it
 * tells of it: the router does not hear of it, and the browser goes to where it was.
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

// Browsers tell the window's listeners in the order in which they came, so this one must be there before the router's.
window.addEventListener('popstate', holdHistory, true);
window.addEventListener('beforeunload', (event) => {
  if (hasOpenWork()) event.preventDefault();
});
