import { useEffect, useMemo, useRef } from 'react';
import { useLocation } from 'react-router';
import { type Place, pageOf } from '~/core/pages';
import { addressOfEntry, heldEntry, isEntryBefore } from '~/shell/leaving/heldEntry';
import { placeAt } from '~/shell/leaving/heldWork';

/** Where the open screen began in the browser's history: its tabs and filters may have entries of their own. */
export function useScreenEntry() {
  const location = useLocation();
  const start = useRef(0);
  const places = useRef<Record<number, Place>>({});
  const subject = pageOf(location);
  const lastSubject = useRef('');

  // biome-ignore lint/correctness/useExhaustiveDependencies: each address is an entry
  useEffect(() => {
    const number = heldEntry.arrive();
    if (subject !== lastSubject.current) start.current = number;
    lastSubject.current = subject;
    places.current[number] = location;
  }, [location]);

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
      goBack: () => heldEntry.leaveBy(start.current - 1 - heldEntry.arrive()),
    }),
    [],
  );
}
