import { useEffect, useState } from 'react';
import { logFailure } from '~/core/log';
import { returnFromSpyAccess } from '~/core/session/spyAccess';
import { useAppDispatch } from '~/core/store/store';
import { setSubmitting } from '~/core/store/ui';
import { endSpyAccess, startSpyAccess } from './spyAccess';

/**
 * Signs an administrator in as another person in a second window. `userId` is that person's id, until the
 * second session ends.
 */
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
      // `endSpyAccess` has already shown an error message. This window stays locked, so that people can try
      // again.
      logFailure(error);
    }
  }
  // When people leave or close this window, the session as another person ends, and administrators get their
  // own back.
  useEffect(() => {
    window.addEventListener('pagehide', returnFromSpyAccess);
    return () => {
      window.removeEventListener('pagehide', returnFromSpyAccess);
      returnFromSpyAccess();
    };
  }, []);
  return { userId, start, end };
}
