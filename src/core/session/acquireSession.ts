import { retry } from 'es-toolkit';
import { linkTexts } from '~/data/linkTexts';
import { isOnline } from '../device/platform';
import { deviceStorage } from '../device/storage';
import { failedResponseOf, isPassing } from '../http/apiError';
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
import { forgetPerson, logout } from './logout';
import { isSpying, leaveSpyMode, returnFromSpyAccess } from './spyAccess';
import { forgetStoredSession, readStoredKey, readStoredSession, writeStoredSession } from './storedSession';
import { wayBackIn } from './wayBackIn';

const PATIENCE_MS = 15_000;
/** The same where the device can go on with the stored session. */
const STORED_PATIENCE_MS = 5_000;

const isRefusal = (status: number | undefined) => status !== undefined && status < 500;

/**
 * Exchanges a sign-in key for its session. When the service cannot be reached, the stored session of the same
 * key serves, as it does offline: only a refused key makes the device forget it.
 */
export async function fetchSessionByKey(key: string, getState: GetState): Promise<KeyedSession | undefined> {
  const stored = readStoredSession();
  const own = stored?.key === key ? stored : undefined;
  const ask = () =>
    apiRequest<{ result?: { access_token?: string } }>(
      {
        url: `/login/${encodeURIComponent(key)}`,
        needAuth: false,
        timeout: own ? STORED_PATIENCE_MS : PATIENCE_MS,
      },
      getState,
    );
  try {
    // Without a session to fall back on, people would have to prove once more who they are.
    const { data } = await retry(ask, { retries: own ? 0 : 2, delay: 1000, shouldRetry: isPassing });
    if (data.result?.access_token) return { key, session: camelCaseKeys(data.result) as Session };
  } catch (error) {
    if (!isRefusal(failedResponseOf(error).status)) return own;
  }
  if (readStoredKey() === key) forgetStoredSession();
}

export async function restoreStoredSession(getState: GetState): Promise<KeyedSession | undefined> {
  if (!isOnline()) return readStoredSession();
  const key = readStoredKey();
  return key ? fetchSessionByKey(key, getState) : undefined;
}

export const storeSession =
  (keyed: KeyedSession): AppThunk =>
  (dispatch, getState) => {
    const { session: previous } = selectAuth(getState());
    if (previous && !isSamePerson(previous, keyed.session)) dispatch(forgetPerson());
    // Notices shown before the sign-in were meant for the earlier person, or asked to sign in.
    if (!selectIsLoggedIn(getState())) dispatch(clearNotifications());
    // A person's own sign-in ends looking in as another one.
    if (isSpying(keyed.session)) leaveSpyMode();
    writeStoredSession(keyed);
    // Remembered for the sign-in form after the next sign-out.
    deviceStorage.setItem('customerId', keyed.session.customerId);
    dispatch(loggedIn(keyed));
  };

/**
 * Signs in with a key, or with what the device remembers when there is no key, or none that people go on with; without
 * either, leads to the sign-in form.
 */
export const acquireSession =
  (key?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const given = key ? await fetchSessionByKey(key, getState) : undefined;
    if (given && (await dispatch(askToReplace(given, () => restoreStoredSession(getState))))) {
      dispatch(storeSession(given));
      return;
    }
    returnFromSpyAccess();
    const own = await restoreStoredSession(getState);
    if (own) dispatch(storeSession(own));
    if (key && !given) {
      dispatch(addNotificationError(own ? inLoginLanguage(linkTexts.refused) : wayBackIn('Nao-entrou')));
    }
    if (!own) await dispatch(logout());
  };
