import { retry } from 'es-toolkit';
import { linkTexts } from '~/data/linkTexts';
import { isOnline } from '../device/platform';
import { deviceStorage } from '../device/storage';
import { failedResponseOf, mayLoadLater } from '../http/apiError';
import { camelCaseKeys } from '../http/camelCaseKeys';
import { apiRequest } from '../http/httpClients';
import { addNotificationError } from '../notifications/notices';
import {
  isSamePerson,
  type KeyedSession,
  loggedIn,
  type Session,
  selectAuth,
  selectIsLoggedIn,
} from '../store/auth';
import type { AppThunk, GetState } from '../store/store';
import { clearNotifications } from '../store/ui';
import { inLoginLanguage } from '../translation/loginText';
import { askToReplace } from './askToReplace';
import { isServedHere } from './instanceHost';
import { forgetPerson, logout } from './logout';
import { isSpying, leaveSpyMode, returnFromSpyAccess } from './spyAccess';
import { forgetStoredSession, readStoredKey, readStoredSession, writeStoredSession } from './storedSession';
import { showWayBackIn } from './wayBackIn';

const PATIENCE_MS = 15_000;
/**
 * Time limit for exchanging a sign-in key whose session is stored on the device: short, because the stored
 * session can be used instead.
 */
const STORED_PATIENCE_MS = 5_000;

/**
 * Exchanges a sign-in key for a session. If the service is unreachable, the device's stored session for this
 * key is used. The device forgets only refused keys.
 */
export async function fetchSessionByKey(key: string, getState: GetState): Promise<KeyedSession | undefined> {
  const stored = readStoredSession();
  const own = stored?.key === key ? stored : undefined;
  const load = () =>
    apiRequest<{ result?: { access_token?: string } }>(
      {
        url: `/login/${encodeURIComponent(key)}`,
        needAuth: false,
        timeout: own ? STORED_PATIENCE_MS : PATIENCE_MS,
      },
      getState,
    );
  try {
    // Without a stored session, a failure would make people sign in again, so the request is repeated.
    const { data } = await retry(load, { retries: own ? 0 : 2, delay: 1000, shouldRetry: mayLoadLater });
    if (data.result?.access_token) return { key, session: camelCaseKeys(data.result) as Session };
    // The service itself always sends JSON.
    if (typeof data !== 'object') return own;
  } catch (error) {
    if (failedResponseOf(error).status === undefined || mayLoadLater(error)) return own;
  }
  if (readStoredKey() === key) forgetStoredSession();
}

/** Returns a session only if the page serves its company. Treats any other like one whose key was refused. */
const ifServedHere =
  (found: KeyedSession | undefined): AppThunk<Promise<KeyedSession | undefined>> =>
  async (dispatch) => {
    if (!found || (await dispatch(isServedHere(found.session.customerId)))) return found;
    if (readStoredKey() === found.key) forgetStoredSession();
  };

const restoreStoredSession =
  (): AppThunk<Promise<KeyedSession | undefined>> => async (dispatch, getState) => {
    if (!isOnline()) return readStoredSession();
    const key = readStoredKey();
    return key ? dispatch(ifServedHere(await fetchSessionByKey(key, getState))) : undefined;
  };

export const storeSession =
  (keyed: KeyedSession): AppThunk =>
  (dispatch, getState) => {
    const { session: previous } = selectAuth(getState());
    if (previous && !isSamePerson(previous, keyed.session)) dispatch(forgetPerson());
    // Remove earlier notices, which were for the previous person or asked people to sign in.
    if (!selectIsLoggedIn(getState())) dispatch(clearNotifications());
    // When administrators sign in under their own account again, they stop viewing the application as another
    // person.
    if (isSpying(keyed.session)) leaveSpyMode();
    writeStoredSession(keyed);
    // The sign-in form needs the company after the next sign-out.
    deviceStorage.setItem('customerId', keyed.session.customerId);
    dispatch(loggedIn(keyed));
  };

/**
 * Signs in with a key, otherwise with the session stored on the device. If both fail, opens the sign-in form.
 */
export const acquireSession =
  (key?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const given = key ? await dispatch(ifServedHere(await fetchSessionByKey(key, getState))) : undefined;
    if (given && (await dispatch(askToReplace(given, () => dispatch(restoreStoredSession()))))) {
      dispatch(storeSession(given));
      return;
    }
    returnFromSpyAccess();
    const own = await dispatch(restoreStoredSession());
    if (own) dispatch(storeSession(own));
    if (key && !given) {
      const refused = addNotificationError(inLoginLanguage(linkTexts.refused));
      dispatch(own ? refused : showWayBackIn('error', 'Nao-entrou'));
    }
    if (!own) await dispatch(logout());
  };
