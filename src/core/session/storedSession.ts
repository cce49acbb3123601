import { deviceStorage, isDeviceStorage } from '../device/storage';
import type { KeyedSession, Session } from '../store/auth';
import { sessionStore } from './sessionStore';

const LOCAL_STORAGE_AUTH_KEY = 'orvaneAuthKey';
const LOCAL_STORAGE_AUTH_SESSION = 'orvaneAuthSession';

/**
 * Sends each change of the stored session to the other tabs, with the session, because they may not be able
 * to read it yet.
 */
const otherTabs = isDeviceStorage() ? new BroadcastChannel('orvane-session') : undefined;

const SIGNED_OUT = 'signed out';
/** A message to other tabs. Tabs that still run an earlier release send null. */
type News = KeyedSession | typeof SIGNED_OUT | null;

/** Calls `listener` with the new session after a sign-in in another tab, and without one after a sign-out. */
export const onSessionOfOtherTab = (listener: (stored: KeyedSession | undefined) => void) =>
  otherTabs?.addEventListener('message', ({ data }: MessageEvent<News>) =>
    listener(data === SIGNED_OUT ? undefined : (data ?? readStoredSession())),
  );

function tellOtherTabs(stored: News) {
  // While an administrator views the application as another person, other tabs are not told, because the
  // administrator stays signed in there.
  if (deviceStorage.getItem('spyMode') !== 'true') otherTabs?.postMessage(stored);
}

export const readStoredKey = () => sessionStore.get(LOCAL_STORAGE_AUTH_KEY) || undefined;

export function readStoredSession(): KeyedSession | undefined {
  const session = sessionStore.get(LOCAL_STORAGE_AUTH_SESSION);
  if (!session) return;
  try {
    return { key: readStoredKey() ?? '', session: JSON.parse(session) as Session };
  } catch {
    return;
  }
}

export function writeStoredSession({ key, session }: KeyedSession) {
  const isNew = key !== readStoredKey();
  sessionStore.set(LOCAL_STORAGE_AUTH_KEY, key);
  sessionStore.set(LOCAL_STORAGE_AUTH_SESSION, JSON.stringify(session));
  if (isNew) tellOtherTabs({ key, session });
}

/** Forgets a session that the service has ended. Other tabs notice with their next request. */
export function forgetStoredSession() {
  sessionStore.remove(LOCAL_STORAGE_AUTH_KEY);
  sessionStore.remove(LOCAL_STORAGE_AUTH_SESSION);
}

/** Forgets the session and signs out all other tabs. */
export function clearStoredSession() {
  const wasThere = readStoredKey() !== undefined;
  forgetStoredSession();
  if (wasThere) tellOtherTabs(SIGNED_OUT);
}
