import { ownRoute } from '../navigation';
import { addNotificationWarning } from '../notices';
import { selectAuth } from '../store/auth';
import type { AppThunk } from '../store/store';
import { logout } from './logout';
import { isSpying } from './spyAccess';
import { forgetStoredSession, readStoredKey } from './storedSession';
import { keepWantedPage } from './wantedPage';
import { wayBackIn } from './wayBackIn';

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
  const isOwn = storedKey === undefined || storedKey === key;
  if (session && isOwn) forgetStoredSession();
  // Another tab may have signed in since; then this one only joins it.
  if (session && (isOwn || isSpying(session))) {
    dispatch(addNotificationWarning(wayBackIn('Sessao-terminou')));
  }
  await dispatch(logout());
};
