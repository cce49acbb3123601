import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import { parsePath, useLocation } from 'react-router';
import { holdHistory } from '~/core/historyHold';
import { subjectOf } from './leaving';

/** Browsers number the entries of their history; for the others the router does, all but typed addresses. */
const entryNumber = () =>
  window.navigation?.currentEntry?.index ?? (window.history.state as { idx?: number } | null)?.idx;

/**
 * Of several steps at once the browser tells one after the other, or only of the last, or not at all when they end where
 * they began.
 */
const SETTLED_MS = 30;
const UNTOLD_MS = 400;

const addressedPlace = () => ({ pathname: '/', search: '', ...parsePath(window.location.hash.slice(1)) });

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
  const here = useRef(0);
  /** where the open screen began: its tabs and filters may have entries of their own */
  const start = useRef(0);
  const subject = subjectOf(location);
  const lastSubject = useRef('');
  /** the browser is on its way back to where people are */
  const isReturning = useRef(false);
  const mayPass = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each address is an entry
  useEffect(() => {
    // One that somebody typed has no number yet.
    const number = entryNumber() ?? here.current + 1;
    if (entryNumber() === undefined)
      window.history.replaceState({ ...window.history.state, idx: number }, '');
    here.current = number;
    if (subject !== lastSubject.current) start.current = number;
    lastSubject.current = subject;
  }, [location]);

  const stepsAway = () => (entryNumber() ?? here.current + 1) - here.current;
  function returnHere(pause = SETTLED_MS) {
    isReturning.current = true;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      const steps = stepsAway();
      if (steps === 0) {
        isReturning.current = false;
        return;
      }
      window.history.go(-steps);
      returnHere(UNTOLD_MS);
    }, pause);
  }
  function leaveBy(steps: number) {
    if (isReturning.current) {
      setTimeout(() => leaveBy(steps), SETTLED_MS);
      return;
    }
    mayPass.current = true;
    window.history.go(steps);
  }

  const hold = useEffectEvent((event: PopStateEvent) => {
    if (isReturning.current) {
      event.stopImmediatePropagation();
      returnHere();
      return;
    }
    if (mayPass.current) {
      mayPass.current = false;
      return;
    }
    const steps = stepsAway();
    if (steps === 0 || !hasChanges() || subject === subjectOf(addressedPlace())) return;
    event.stopImmediatePropagation();
    returnHere();
    ask(() => leaveBy(steps));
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
      clearTimeout(timer.current);
      window.removeEventListener('beforeunload', onUnload);
    };
  }, []);

  return useMemo(
    () => ({
      /** false for a page that was opened by its address, with nothing of ours behind it */
      canGoBack: () => start.current > 0,
      /** Goes back to what opened the screen, without a question. */
      goBack() {
        mayPass.current = true;
        window.history.go(start.current - 1 - here.current);
      },
    }),
    [],
  );
}
