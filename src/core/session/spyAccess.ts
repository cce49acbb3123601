import { appConfig } from '../config';
import { deviceStorage, tabStorage } from '../device/storage';
import type { RequestConfig } from '../http/httpClients';
import { serializeParams } from '../http/sendRequest';
import type { KeyedSession, Session } from '../store/auth';
import { readStoredKey, writeStoredSession } from './storedSession';

/**
 * Key of the administrator's own session, stored in the window from which they view the application as
 * another person.
 */
const OWN_SESSION = 'spyOwnSession';

/** Whether an administrator views the application as another person in some window of this device. */
export const isSpyMode = () => deviceStorage.getItem('spyMode') === 'true';

/**
 * Whether this is the administrator's own session while another window shows the application as another
 * person.
 */
export const isSpying = ({ userId }: Session) =>
  isSpyMode() && String(userId) !== deviceStorage.getItem('spyUserId');

let opened: Window | null = null;

/**
 * Begins the view as another person in `window`. When that window signs in, the device replaces the
 * administrator's session with the other person's, so this tab keeps `own`.
 */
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

/** Makes the administrator's own session the device's session again, also for the other windows. */
export function takeBackOwnSession() {
  const text = tabStorage.getItem(OWN_SESSION);
  forgetOwnSession();
  // If the view as another person has ended and somebody is signed in on this device, leave their session
  // alone.
  if (!text || (!isSpyMode() && readStoredKey())) return;
  const own = JSON.parse(text) as KeyedSession;
  // The opened window has not signed in yet. Close it, because its sign-in key will no longer work.
  if (readStoredKey() === own.key) opened?.close();
  leaveSpyMode();
  writeStoredSession(own);
}

/** The request that ends the session as another person. */
export const spySignOut = (userId: string | number, { customerId, clientId }: Session): RequestConfig => ({
  url: `${appConfig().application.BASE_APP_URL}/login/SpyAccess/SignOut.ashx`,
  params: { userId, customerId, clientId },
  needAuth: false,
  writes: true,
});

/**
 * Gives administrators their own session back when their window closes, reloads or opens another page, even
 * if the service does not answer.
 */
export function returnFromSpyAccess() {
  const text = tabStorage.getItem(OWN_SESSION);
  const userId = deviceStorage.getItem('spyUserId');
  if (text && userId) {
    const { session } = JSON.parse(text) as KeyedSession;
    // `keepalive` sends the request although the window closes. Nobody reads the response.
    const { url, params = {} } = spySignOut(userId, session);
    fetch(`${url}?${serializeParams(params)}`, { keepalive: true, mode: 'no-cors' }).catch(console.error);
  }
  takeBackOwnSession();
}
