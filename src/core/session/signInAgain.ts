import { isNativeApp } from '../nativeShell';
import { ownRoute } from '../navigation';
import { addNotificationWarning } from '../notices';
import { isDeviceStorage } from '../storage';
import { selectAuth } from '../store/auth';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';
import { logout } from './logout';
import { hasOpenWork } from './openWork';
import { isSpying } from './spyAccess';
import { forgetStoredSession, readStoredKey } from './storedSession';
import { keepWantedPage } from './wantedPage';
import { wayBackIn } from './wayBackIn';

/**
 * For when the service no longer knows the session: says so, leads to the sign-in form, and from there back to this
 * page. Where something is typed this page stays, and goes on once people have signed in in another window. Other tabs
 * are left alone for the same reason.
 */
export const signInAgain = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { key, session } = selectAuth(getState());
  const storedKey = readStoredKey();
  const isOwn = storedKey === undefined || storedKey === key;
  if (session && isOwn) forgetStoredSession();
  // Another window helps neither in the mobile shell nor in another site's frame, nor whoever looks in as somebody else.
  const hasOtherWindow = isDeviceStorage() && !isNativeApp();
  if (session && hasOtherWindow && !isSpying(session) && hasOpenWork()) {
    dispatch(addNotificationWarning(await dispatch(translateAsync('vyx.ui.sessionended'))));
    return;
  }
  if (session) {
    const { customerId, userId } = session;
    const address = ownRoute(new URL(window.location.href)) ?? '/';
    keepWantedPage({ address, viewer: { customerId, userId } });
  }
  // Another tab may have signed in since; then this one only joins it.
  if (session && (isOwn || isSpying(session))) {
    dispatch(addNotificationWarning(wayBackIn('Sessao-terminou')));
  }
  await dispatch(logout());
};
