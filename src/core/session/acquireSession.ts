import { failedResponseOf } from '../http/apiError';
import { camelCaseKeys } from '../http/camelCaseKeys';
import { apiRequest } from '../http/httpClients';
import { isOnline } from '../platform';
import { loggedIn, type Session, selectAuth } from '../store/auth';
import type { AppThunk, GetState } from '../store/store';
import { forgetPerson, logout } from './logout';
import {
  clearStoredSession,
  LOCAL_STORAGE_AUTH_KEY,
  LOCAL_STORAGE_AUTH_SESSION,
  sessionStore,
} from './sessionStore';

interface KeyedSession {
  key: string;
  session: Session;
}

/** The session of the last sign-in, as it was left on the device. */
function readStoredSession(): KeyedSession | undefined {
  const key = sessionStore.get(LOCAL_STORAGE_AUTH_KEY);
  const session = sessionStore.get(LOCAL_STORAGE_AUTH_SESSION);
  if (!session) return;
  try {
    return { key: key ?? '', session: JSON.parse(session) as Session };
  } catch {
    return;
  }
}

const isRefusal = (status: number | undefined) => status !== undefined && status < 500;

/**
 * Exchanges a sign-in key for its session. When the service cannot be reached, the stored session of the same
 * key serves, as it does offline: only a refused key makes the device forget it.
 */
export async function fetchSessionByKey(key: string, getState: GetState): Promise<KeyedSession | undefined> {
  try {
    const { data } = await apiRequest<{ result?: { access_token?: string } }>(
      { url: `/login/${encodeURIComponent(key)}`, needAuth: false },
      getState,
    );
    if (data.result?.access_token) return { key, session: camelCaseKeys(data.result) as Session };
    console.log('No session was found!');
  } catch (error) {
    if (!isRefusal(failedResponseOf(error).status)) {
      const stored = readStoredSession();
      return stored?.key === key ? stored : undefined;
    }
  }
  clearStoredSession();
}

export async function restoreStoredSession(getState: GetState): Promise<KeyedSession | undefined> {
  const key = sessionStore.get(LOCAL_STORAGE_AUTH_KEY);
  if (!isOnline()) return readStoredSession();
  return key ? fetchSessionByKey(key, getState) : undefined;
}

export const storeSession =
  ({ key, session }: KeyedSession): AppThunk =>
  (dispatch, getState) => {
    const { session: previous } = selectAuth(getState());
    const isOther =
      previous && (previous.userId !== session.userId || previous.customerId !== session.customerId);
    if (isOther) dispatch(forgetPerson());
    sessionStore.set(LOCAL_STORAGE_AUTH_KEY, key);
    sessionStore.set(LOCAL_STORAGE_AUTH_SESSION, JSON.stringify(session));
    dispatch(loggedIn(session));
  };

/** Signs in with a key, or with what the device remembers; with neither, leads to the sign-in form. */
export const acquireSession =
  (key?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const found = await (key ? fetchSessionByKey(key, getState) : restoreStoredSession(getState));
    if (found) dispatch(storeSession(found));
    else await dispatch(logout());
  };
