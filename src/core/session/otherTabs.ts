import { navigate } from '../addresses/navigation';
import { takeNoticesBack } from '../notifications/notices';
import { isSamePerson, loggedIn, selectAuth } from '../store/auth';
import type { AppStore } from '../store/store';
import { forgetPerson } from './logout';
import { onSessionOfOtherTab } from './storedSession';

/**
 * Keeps this tab with the session that the device remembers: signing out in one tab signs out in all of them, and so
 * does another person's sign-in.
 */
export function followOtherTabs({ dispatch, getState }: Pick<AppStore, 'dispatch' | 'getState'>) {
  onSessionOfOtherTab((stored) => {
    const { session } = selectAuth(getState());
    if (!session) return;
    if (stored && isSamePerson(stored.session, session)) {
      dispatch(loggedIn(stored));
      dispatch(takeNoticesBack(['vyx.ui.sessionended']));
      return;
    }
    dispatch(forgetPerson());
    navigate('/login', { replace: true });
  });
}
