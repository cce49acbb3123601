/*
 * Joins the held history, the question about unsaved work and the router into the ways out of a
 * screen. Those made in `free` ask nothing, but act only while their screen is open and no
 * question waits. `leaveBy` and `pass` ask first when there are changes.
 */
import { useCallback, useEffect, useMemo, useRef } from 'react';
import { parsePath, useLocation, useNavigate } from 'react-router';
import { type Place, pageOf } from '~/core/pages';
import type { OpenWork } from './editorHost';
import { shows } from './leaving';
import { useHeldHistory } from './useHeldHistory';
import { useLeaveQuestion } from './useLeaveQuestion';

/** The ways out of an administration screen, each with a question while something typed would be lost. */
export function useLeaving(work: OpenWork) {
  const { hasChanges } = work;
  const navigate = useNavigate();
  const location = useLocation();
  const { pathname } = location;
  const subject = pageOf(location);

  const open = useRef<string>(undefined);
  const { ask, isWaiting } = useLeaveQuestion(work, subject);
  const history = useHeldHistory({ hasChanges, ask });

  useEffect(() => {
    open.current = subject;
    return () => {
      open.current = undefined;
    };
  }, [subject]);

  /** Without a question; a save that ends after its screen was left leads nowhere. */
  const free = useMemo(() => {
    // Each way out keeps the subject it was made for. Once the address shows another subject, or
    // the screen is gone and `open` is undefined, the comparison fails and nothing happens.
    const ifOpen = (leave: () => void) => () => {
      if (open.current === subject && !isWaiting()) leave();
    };
    const close = () => void navigate(pathname);
    const goBack = () => (history.canGoBack() ? history.goBack() : close());
    const openInstead = (address: string) => {
      const behind = history.placeBehind();
      const wanted = { pathname: '/', search: '', ...parsePath(address) };
      // Going back returns to the entry that already shows the wanted place; replacing would leave
      // two entries for it, one behind the other.
      if (behind && shows(behind, wanted)) history.goBack();
      else navigate(address, { replace: true });
    };
    return {
      close: ifOpen(close),
      goBack: ifOpen(goBack),
      openInstead: (address: string) => ifOpen(() => openInstead(address))(),
    };
  }, [navigate, pathname, subject, history, isWaiting]);

  const leaveBy = (leave: () => void) => (hasChanges() ? ask(leave) : leave());

  /** for the screen's own links */
  const pass = useCallback(
    (to: Place, go: () => void) => (hasChanges() && subject !== pageOf(to) ? ask(go) : go()),
    [hasChanges, subject, ask],
  );
  return { ...free, leaveBy, pass };
}
