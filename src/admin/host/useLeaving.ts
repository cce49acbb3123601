import { useCallback, useEffect, useMemo, useRef } from 'react';
import { parsePath, useLocation, useNavigate } from 'react-router';
import { useAppDispatch } from '~/core/store/store';
import type { OpenForm } from './editorHost';
import { askToLeave, type Place, shows, subjectOf } from './leaving';
import { useHeldHistory } from './useHeldHistory';

type OpenWork = Pick<Required<OpenForm>, 'hasChanges' | 'saving'>;

/**
 * The ways out of an administration screen, each with a question while something typed would be lost. While it is being
 * saved they wait: only then is it known whether anything would be.
 */
export function useLeaving({ hasChanges, saving }: OpenWork) {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const location = useLocation();
  const { pathname } = location;
  const subject = subjectOf(location);

  const open = useRef<string>(undefined);
  const question = useRef<Promise<() => void>>(undefined);
  /** the way out that waits for a save, and goes before the save's own */
  const waiting = useRef<() => void>(undefined);
  const ask = useCallback(
    async (leave: () => void) => {
      if (saving()) {
        waiting.current = leave;
        await Promise.allSettled([saving()]);
        if (waiting.current !== leave) return;
        waiting.current = undefined;
        if (!hasChanges()) return leave();
      }
      question.current = dispatch(askToLeave(leave));
    },
    [dispatch, hasChanges, saving],
  );
  const history = useHeldHistory({ hasChanges, ask });

  useEffect(() => {
    open.current = subject;
    return () => {
      open.current = undefined;
      waiting.current = undefined;
      // A save may end, and lead on, while the question stands.
      question.current?.then((takeBack) => takeBack());
    };
  }, [subject]);

  /** Without a question; a save that ends after its screen was left leads nowhere. */
  const free = useMemo(() => {
    const ifOpen = (leave: () => void) => () => {
      if (open.current === subject && !waiting.current) leave();
    };
    const close = () => void navigate(pathname);
    const goBack = () => (history.canGoBack() ? history.goBack() : close());
    const openInstead = (address: string) => {
      const behind = history.placeBehind();
      const wanted = { pathname: '/', search: '', ...parsePath(address) };
      if (behind && shows(behind, wanted)) history.goBack();
      else navigate(address, { replace: true });
    };
    return {
      close: ifOpen(close),
      goBack: ifOpen(goBack),
      openInstead: (address: string) => ifOpen(() => openInstead(address))(),
    };
  }, [navigate, pathname, subject, history]);

  const leaveBy = (leave: () => void) => (hasChanges() ? ask(leave) : leave());

  /** for the screen's own links */
  const pass = useCallback(
    (to: Place, go: () => void) => (hasChanges() && subject !== subjectOf(to) ? ask(go) : go()),
    [hasChanges, subject, ask],
  );
  return { ...free, leaveBy, pass };
}
