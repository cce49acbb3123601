import { appConfig } from '../config';
import { deviceStorage, tabStorage } from '../device/storage';
import type { RequestConfig } from '../http/httpClients';
import { serializeParams } from '../http/sendRequest';
import type { KeyedSession, Session } from '../store/auth';
import { readStoredKey, writeStoredSession } from './storedSession';

/** The administrator's own session, in the one window where they began to look in as another person. */
const OWN_SESSION = 'spyOwnSession';

/** Whether a window of this device is signed in as another person for a while. */
export const isSpyMode = () => deviceStorage.getItem('spyMode') === 'true';

/** Whether an administrator looks in as another person from some window while this session is their own. */
export const isSpying = ({ userId }: Session) =>
  isSpyMode() && String(userId) !== deviceStorage.getItem('spyUserId');

let opened: Window | null = null;

/** From here on the device remembers the other person's session, as soon as the opened window has signed in. */
export function enterSpyMode(userId: number, own: KeyedSession, window: Window | null) {
  opened = window;
  deviceStorage.setItem('spyUserId', String(userId));
  deviceStorage.setItem('spyMode', 'true');
  tabStorage.setItem(OWN_SESSION, JSON.stringify(own));
}

export function leaveSpyMode() {
  if (!isSpyMode() || !deviceStorage.getItem('spyUserId')) return;
  deviceStorage.setItem('spyMode', 'false');
  deviceStorage.removeItem('spyUserId');
}

export const forgetOwnSession = () => tabStorage.removeItem(OWN_SESSION);

/** Lets the device remember the own session again, which the other windows take over at once. */
export function takeBackOwnSession() {
  const text = tabStorage.getItem(OWN_SESSION);
  forgetOwnSession();
  // The other person may have signed out there, and a third one in.
  if (!text || (!isSpyMode() && readStoredKey())) return;
  const own = JSON.parse(text) as KeyedSession;
  // It has not signed in yet, and could no longer.
  if (readStoredKey() === own.key) opened?.close();
  leaveSpyMode();
  writeStoredSession(own);
}

/** Ends a session as another person. */
export const spySignOut = (userId: string | number, { customerId, clientId }: Session): RequestConfig => ({
  url: `${appConfig().application.BASE_APP_URL}/login/SpyAccess/SignOut.ashx`,
  params: { userId, customerId, clientId },
  needAuth: false,
  writes: true,
});

/**
 * Gives administrators their own session back when the window from which they look in as another person is closed,
 * reloaded or goes elsewhere, whatever the service answers.
 */
export function returnFromSpyAccess() {
  const text = tabStorage.getItem(OWN_SESSION);
  const userId = deviceStorage.getItem('spyUserId');
  if (text && userId) {
    const { session } = JSON.parse(text) as KeyedSession;
    // Sent on although the window closes; its answer is not read.
    const { url, params = {} } = spySignOut(userId, session);
    fetch(`${url}?${serializeParams(params)}`, { keepalive: true, mode: 'no-cors' }).catch(console.error);
  }
  takeBackOwnSession();
}
