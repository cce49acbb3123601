import { useEffect, useEffectEvent, useRef } from 'react';
import { useLocation } from 'react-router';
import { holdWork } from './heldWork';
import { useLeaveQuestion } from './useLeaveQuestion';

/** Has whatever leads away from a page ask while something on it is changed and not saved yet. */
export function useUnsavedWork(isChanged: boolean) {
  const { pathname } = useLocation();
  const isSaved = useRef(false);
  const saving = useRef<Promise<unknown>>(undefined);
  const hasChanges = () => isChanged && !isSaved.current;
  const { ask, isWaiting } = useLeaveQuestion({ hasChanges, saving: () => saving.current }, pathname);

  useEffect(() => {
    // What is changed from here on is new.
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
    /** Delays leaving until this save has finished the work. */
    waitFor<Outcome>(save: Promise<Outcome>) {
      saving.current = save;
      return save;
    },
    /** Nothing is left to lose. False when people are on their way to a place of their own. */
    finish() {
      isSaved.current = true;
      return !isWaiting();
    },
  };
}
