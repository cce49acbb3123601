import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { parsePath, useLocation } from 'react-router';
import { holdHistory } from '~/core/historyHold';
import { type Place, pageOf } from '~/core/pages';
import { addressOfEntry, createHeldEntry, entryNumber, isEntryBefore } from './heldEntry';

const placeAt = (address: string): Place => ({
  pathname: '/',
  search: '',
  ...parsePath(new URL(address).hash.slice(1)),
});

interface HeldHistoryOptions {
  hasChanges: () => boolean;
  /** asks, and calls back to go on */
  ask: (leave: () => void) => void;
}

/**
 * Holds the browser's Back and Forward, and the closing of its tab, while something typed would be lost. The browser
 * has gone already when it tells of it: the router does not hear of it, and the browser goes to where it was.
 */
export function useHeldHistory({ hasChanges, ask }: HeldHistoryOptions) {
  const location = useLocation();
  const [entry] = useState(createHeldEntry);
  /** where the open screen began: its tabs and filters may have entries of their own */
  const start = useRef(0);
  const places = useRef<Record<number, Place>>({});
  const subject = pageOf(location);
  const lastSubject = useRef('');

  // biome-ignore lint/correctness/useExhaustiveDependencies: each address is an entry
  useEffect(() => {
    // One that somebody typed has no number yet.
    const number = entryNumber() ?? entry.number() + 1;
    if (entryNumber() === undefined)
      window.history.replaceState({ ...window.history.state, idx: number }, '');
    entry.isAt(number);
    if (subject !== lastSubject.current) start.current = number;
    lastSubject.current = subject;
    places.current[number] = location;
  }, [location]);

  const hold = useEffectEvent((event: PopStateEvent) => {
    const move = entry.takeMove();
    if (move === 'leave') return;
    const steps = entry.stepsAway();
    const isHeld = steps !== 0 && hasChanges() && subject !== pageOf(placeAt(window.location.href));
    if (!move && !isHeld) return;
    event.stopImmediatePropagation();
    entry.goBackHere();
    if (isHeld) ask(() => entry.leaveBy(steps));
  });
  const holdTab = useEffectEvent((event: BeforeUnloadEvent) => {
    if (hasChanges()) event.preventDefault();
  });

  useEffect(() => {
    const release = holdHistory((event) => hold(event));
    const onUnload = (event: BeforeUnloadEvent) => holdTab(event);
    window.addEventListener('beforeunload', onUnload);
    return () => {
      release();
      entry.forget();
      window.removeEventListener('beforeunload', onUnload);
    };
  }, [entry]);

  return useMemo(
    () => ({
      /** false for a page that was opened by its address, with nothing of ours behind it */
      canGoBack: () => isEntryBefore(start.current),
      /** what opened the screen, when that was another screen of the administration */
      placeBehind() {
        const number = start.current - 1;
        // Only the browser remembers what lay there before a reload.
        const address = addressOfEntry(number);
        return places.current[number] ?? (address ? placeAt(address) : undefined);
      },
      /** Goes back to what opened the screen, without a question. */
      goBack: () => entry.leaveBy(start.current - 1 - entry.number()),
    }),
    [entry],
  );
}
