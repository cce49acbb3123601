import { navigate } from '../addresses/navigation';
import { takeNoticesBack } from '../notifications/notices';
import { isSamePerson, loggedIn, selectAuth } from '../store/auth';
import type { AppStore } from '../store/store';
import { forgetPerson } from './logout';
import { onSessionOfOtherTab } from './storedSession';

/**
 * Keeps this tab on the device's session. A sign-out in one tab, or the sign-in of another person, affects
 * all tabs.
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
