import { ownRoute } from '../addresses/navigation';
import { isNativeApp } from '../device/nativeShell';
import { isDeviceStorage } from '../device/storage';
import { addNotificationError, addNotificationWarning, takeNoticesBack } from '../notifications/notices';
import { selectAuth } from '../store/auth';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';
import { logout } from './logout';
import { hasOpenWork } from './openWork';
import { isSpying } from './spyAccess';
import { forgetStoredSession, readStoredKey } from './storedSession';
import { keepWantedPage } from './wantedPage';
import { wayBackIn } from './wayBackIn';

/** In the mobile shell and in another site's frame people can't sign in elsewhere for this page. */
export const hasOtherWindow = () => isDeviceStorage() && !isNativeApp();

/**
 * Has the device forget a session that the service has ended, so that no sign-out in another window reaches this page
 * before the next sign-in does. False where the device remembers the session of another window.
 */
export const forgetEndedSession = (): AppThunk<boolean> => (_, getState) => {
  const { key, session } = selectAuth(getState());
  const storedKey = readStoredKey();
  const isOwn = storedKey === undefined || storedKey === key;
  if (session && isOwn) forgetStoredSession();
  return isOwn;
};

/**
 * For when the service no longer knows the session: says so, leads to the sign-in form, and from there back to this
 * page. Where something is typed this page stays, and goes on once people have signed in in another window. Other tabs
 * are left alone for the same reason.
 */
export const signInAgain = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { session } = selectAuth(getState());
  const isOwn = dispatch(forgetEndedSession());
  // For an administrator who looks in as another person, a second window is no help, either.
  if (session && hasOtherWindow() && !isSpying(session) && hasOpenWork()) {
    // The same notice as of a save that fails for it, so that it stands there once.
    dispatch(addNotificationError(await dispatch(translateAsync('vyx.ui.sessionended'))));
    return;
  }
  // The notice to sign in elsewhere goes, as the person does so here.
  dispatch(takeNoticesBack(['vyx.ui.sessionended']));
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
