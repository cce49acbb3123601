import { useEffect, useMemo, useRef } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { namesOf, type Place, pageOf, placeOf } from '~/core/addresses/pages';
import { holdWork, type OpenWork } from '~/shell/leaving/heldWork';
import { useLeaveQuestion } from '~/shell/leaving/useLeaveQuestion';
import { useScreenEntry } from './useScreenEntry';

/**
 * Whether the screen at `place` is the `wanted` one, with the same records. `wanted` may have further
 * parameters.
 */
function shows(place: Place, wanted: Place): boolean {
  const names = new URLSearchParams(wanted.search);
  return (
    place.pathname === wanted.pathname &&
    namesOf(place.search).every(([name, value]) => names.get(name) === value) &&
    new URLSearchParams(place.search).get('editor') === names.get('editor')
  );
}

/** Ways out of an administration screen. Each asks first while unsaved work would be lost. */
export function useLeaving(work: OpenWork) {
  const { hasChanges } = work;
  const navigate = useNavigate();
  const location = useLocation();
  const { pathname } = location;
  const subject = pageOf(location);

  const open = useRef<string>(undefined);
  const { ask, settle, isWaiting } = useLeaveQuestion(work, subject);
  const entry = useScreenEntry();

  useEffect(() => {
    open.current = subject;
    const letGo = holdWork({ hasChanges, ask, staysAt: (to) => pageOf(to) === subject });
    return () => {
      open.current = undefined;
      letGo();
    };
  }, [subject, hasChanges, ask]);

  return useMemo(() => {
    // A save that ends after people have left its screen must not navigate.
    const leaveBy = (leave: () => void) => {
      const leaveIfOpen = () => {
        if (open.current === subject && !isWaiting()) leave();
      };
      if (hasChanges()) ask(leaveIfOpen);
      else leaveIfOpen();
    };
    const close = () => void navigate(pathname);
    const goBack = () => (entry.canGoBack() ? entry.goBack() : close());
    const openInstead = (address: string) => {
      const behind = entry.placeBehind();
      const wanted = placeOf(address);
      if (behind && shows(behind, wanted)) entry.goBack();
      else navigate(address, { replace: true });
    };
    return {
      settle,
      close: () => leaveBy(close),
      goBack: () => leaveBy(goBack),
      openInstead: (address: string) => leaveBy(() => openInstead(address)),
    };
  }, [navigate, pathname, subject, entry, isWaiting, hasChanges, ask, settle]);
}
