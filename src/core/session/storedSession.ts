import { deviceStorage, isDeviceStorage } from '../device/storage';
import type { KeyedSession, Session } from '../store/auth';
import { sessionStore } from './sessionStore';

export const LOCAL_STORAGE_AUTH_KEY = 'orvaneAuthKey';
export const LOCAL_STORAGE_AUTH_SESSION = 'orvaneAuthSession';

/**
 * All tabs share what is stored here, so the one that changes it tells the others, and what it is: they may hear of it
 * before they can read it. In another site's frame each page has a session of its own.
 */
const otherTabs = isDeviceStorage() ? new BroadcastChannel('orvane-session') : undefined;

const SIGNED_OUT = 'signed out';
/** Tabs that were open before this release say null, whatever has changed. */
type News = KeyedSession | typeof SIGNED_OUT | null;

/** Called with the session of a sign-in, or without one after a sign-out. */
export const onSessionOfOtherTab = (listener: (stored: KeyedSession | undefined) => void) =>
  otherTabs?.addEventListener('message', ({ data }: MessageEvent<News>) =>
    listener(data === SIGNED_OUT ? undefined : (data ?? readStoredSession())),
  );

function tellOtherTabs(stored: News) {
  // An administrator who looks in as another person keeps their own session in the first window.
  if (deviceStorage.getItem('spyMode') !== 'true') otherTabs?.postMessage(stored);
}

export const readStoredKey = () => sessionStore.get(LOCAL_STORAGE_AUTH_KEY) || undefined;

/** The session of the last sign-in, as it was left on the device. */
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

/** For a session that the service has ended: each tab finds that out when it next asks for something. */
export function forgetStoredSession() {
  sessionStore.remove(LOCAL_STORAGE_AUTH_KEY);
  sessionStore.remove(LOCAL_STORAGE_AUTH_SESSION);
}

/** Signs out all tabs. */
export function clearStoredSession() {
  const wasThere = readStoredKey() !== undefined;
  forgetStoredSession();
  if (wasThere) tellOtherTabs(SIGNED_OUT);
}
