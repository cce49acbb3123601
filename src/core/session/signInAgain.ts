import { ownRoute } from '../addresses/navigation';
import { isNativeApp } from '../device/nativeShell';
import { isDeviceStorage } from '../device/storage';
import { addNotificationError, takeNoticesBack } from '../notifications/notices';
import { selectAuth } from '../store/auth';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';
import { logout } from './logout';
import { hasOpenWork } from './openWork';
import { isSpying } from './spyAccess';
import { forgetStoredSession, readStoredKey } from './storedSession';
import { keepWantedPage } from './wantedPage';
import { showWayBackIn } from './wayBackIn';

/**
 * Whether people can sign in for this page in another window. Impossible in the mobile app and in another
 * site's frame.
 */
export const hasOtherWindow = () => isDeviceStorage() && !isNativeApp();

/**
 * Removes a session that the service has ended from the device, without signing out other tabs. Returns false
 * if the device holds another window's session.
 */
export const forgetEndedSession = (): AppThunk<boolean> => (_, getState) => {
  const { key, session } = selectAuth(getState());
  const storedKey = readStoredKey();
  const isOwn = storedKey === undefined || storedKey === key;
  if (session && isOwn) forgetStoredSession();
  return isOwn;
};

/**
 * Handles a session that the service has ended. Opens the sign-in form, which leads back here; a page with
 * unsaved input stays until people sign in in another window.
 */
export const signInAgain = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { session } = selectAuth(getState());
  const isOwn = dispatch(forgetEndedSession());
  // Signing in in another window does not help while an administrator views the application as another
  // person.
  if (session && hasOtherWindow() && !isSpying(session) && hasOpenWork()) {
    // Uses the text that failed saves show, too, because equal notices appear only once.
    dispatch(addNotificationError(await dispatch(translateAsync('vyx.ui.sessionended'))));
    return;
  }
  // Removes the notice that asks people to sign in in another window, because now they sign in here.
  dispatch(takeNoticesBack(['vyx.ui.sessionended']));
  if (session) {
    const { customerId, userId } = session;
    const address = ownRoute(new URL(window.location.href)) ?? '/';
    keepWantedPage({ address, viewer: { customerId, userId } });
  }
  // Another tab may have signed in meanwhile. Then this tab joins that session, and no notice is needed.
  if (session && (isOwn || isSpying(session))) {
    dispatch(showWayBackIn('warning', 'Sessao-terminou'));
  }
  await dispatch(logout());
};
