import { useCallback, useMemo } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useAppDispatch } from '~/core/store/store';
import { askToLeave, isSameSubject, type Place } from './leaving';
import { useHeldHistory } from './useHeldHistory';

/** The ways out of an administration screen, each with a question while something typed would be lost. */
export function useLeaving(hasChanges: () => boolean) {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const location = useLocation();
  const { pathname } = location;

  const ask = useCallback((leave: () => void) => void dispatch(askToLeave(leave)), [dispatch]);
  const history = useHeldHistory({ hasChanges, ask });

  const free = useMemo(() => {
    const close = () => void navigate(pathname);
    return { close, goBack: () => (history.canGoBack() ? history.goBack() : close()) };
  }, [navigate, pathname, history]);

  const leaveBy = (leave: () => void) => (hasChanges() ? ask(leave) : leave());

  /** for the screen's own links */
  const pass = useCallback(
    (to: Place, go: () => void) => (hasChanges() && !isSameSubject(location, to) ? ask(go) : go()),
    [hasChanges, location, ask],
  );
  return { ...free, leaveBy, pass };
}
