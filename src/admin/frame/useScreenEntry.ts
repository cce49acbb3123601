import { useEffect, useMemo, useRef } from 'react';
import { useLocation } from 'react-router';
import { type Place, pageOf } from '~/core/addresses/pages';
import { addressOfEntry, heldEntry, isEntryBefore } from '~/shell/leaving/heldEntry';
import { placeAt } from '~/shell/leaving/heldWork';

/**
 * Remembers the history entry in which the open screen began. Its tabs and filters may have added further
 * entries.
 */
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
      /** false if the page was opened by its address, with no entry of the application before it */
      canGoBack: () => isEntryBefore(start.current),
      /** place shown before the screen was opened */
      placeBehind() {
        const number = start.current - 1;
        // After a reload, only the browser still knows the places visited before.
        const address = addressOfEntry(number);
        return places.current[number] ?? (address ? placeAt(address) : undefined);
      },
      /**
       * Goes back to the place shown before the screen was opened, even if unsaved work is lost: callers ask
       * people first.
       */
      goBack: () => heldEntry.leaveBy(start.current - 1 - heldEntry.arrive()),
    }),
    [],
  );
}
