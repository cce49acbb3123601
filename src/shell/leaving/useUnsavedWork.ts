import { useEffect, useEffectEvent, useRef } from 'react';
import { useLocation } from 'react-router';
import { holdWork } from './heldWork';
import { useLeaveQuestion } from './useLeaveQuestion';

/** Asks before people leave a page with unsaved changes. */
export function useUnsavedWork(isChanged: boolean) {
  const { pathname } = useLocation();
  const isSaved = useRef(false);
  const saving = useRef<Promise<unknown>>(undefined);
  const hasChanges = () => isChanged && !isSaved.current;
  const { ask, isWaiting } = useLeaveQuestion({ hasChanges, saving: () => saving.current }, pathname);

  useEffect(() => {
    if (!isChanged) isSaved.current = false;
  }, [isChanged]);

  const current = useEffectEvent(() => ({ hasChanges, ask }));
  useEffect(
    () =>
      holdWork({
        hasChanges: () => current().hasChanges(),
        ask: (leave) => current().ask(leave),
        staysAt: (to) => to.pathname === pathname,
      }),
    [pathname],
  );

  return {
    /** Delays leaving the page until `save` has finished. */
    waitFor<Outcome>(save: Promise<Outcome>) {
      saving.current = save;
      return save;
    },
    /** Call this after a successful save. Returns false if people are already leaving for another page. */
    finish() {
      isSaved.current = true;
      return !isWaiting();
    },
  };
}
