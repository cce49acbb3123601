import { useEffect, useState } from 'react';
import { getGeneralCatchError } from '~/core/http/errors';
import { returnFromSpyAccess } from '~/core/session/spyAccess';
import { useAppDispatch } from '~/core/store/store';
import { setSubmitting } from '~/core/store/ui';
import { endSpyAccess, startSpyAccess } from './spyAccess';

/** The person as whom another window is signed in, for as long as this screen is open. */
export function useSpyAccess() {
  const dispatch = useAppDispatch();
  const [userId, setUserId] = useState<number>();

  async function start(id: number) {
    dispatch(setSubmitting(true));
    const isOpen = await dispatch(startSpyAccess(id));
    dispatch(setSubmitting(false));
    if (isOpen) setUserId(id);
  }
  async function end() {
    if (!userId) return;
    try {
      await dispatch(endSpyAccess(userId));
      setUserId(undefined);
    } catch (error) {
      // A notice has told why; the window stays locked, to try again.
      getGeneralCatchError(error);
    }
  }
  // Going back or closing the window leads out of the lock, too.
  useEffect(() => {
    window.addEventListener('pagehide', returnFromSpyAccess);
    return () => {
      window.removeEventListener('pagehide', returnFromSpyAccess);
      returnFromSpyAccess();
    };
  }, []);
  return { userId, start, end };
}
