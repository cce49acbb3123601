import { ownRoute } from '../navigation';
import { addNotificationWarning } from '../notices';
import { selectAuth } from '../store/auth';
import type { AppThunk } from '../store/store';
import { getLoginText } from '../translation/loginText';
import { logout } from './logout';
import { forgetStoredSession, readStoredKey } from './storedSession';
import { keepWantedPage } from './wantedPage';

/**
 * For when the service no longer knows the session: says so, leads to the sign-in form, and from there back to this
 * page. Other tabs are left alone, since something may have been typed there.
 */
export const signInAgain = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { key, session } = selectAuth(getState());
  const storedKey = readStoredKey();
  if (session) {
    const { customerId, userId } = session;
    const address = ownRoute(new URL(window.location.href)) ?? '/';
    keepWantedPage({ address, viewer: { customerId, userId } });
  }
  // Another tab may have signed in since; then this one only joins it.
  if (session && (storedKey === undefined || storedKey === key)) {
    forgetStoredSession();
    dispatch(addNotificationWarning(getLoginText('', 'Sessao-terminou')));
  }
  await dispatch(logout());
};
