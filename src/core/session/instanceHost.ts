import { parseUrl } from '../addresses/addresses';
import { appConfig } from '../config';
import { isNativeApp } from '../device/nativeShell';
import { isOnline } from '../device/platform';
import { deviceStorage, isBroughtHere } from '../device/storage';
import { apiRequest } from '../http/httpClients';
import type { AppThunk } from '../store/store';
import { within } from '../time/within';

const RETRIES = 3;
const RETRY_DELAY_MS = 1500;
const PATIENCE_MS = 10_000;
/** Longest wait for the host's company before a page opens without knowing it. */
const OPENING_PATIENCE_MS = 5_000;
/** Entry on the device with the last response of `hosts`; an empty text if companies share the host. */
const KEPT_INSTANCE = 'hostInstance';

/**
 * A company's id, in lower case. Null means that companies share the host, undefined that the service has not
 * replied.
 */
type HostInstance = string | null | undefined;

export const waitForRetry = () => new Promise<void>((resolve) => setTimeout(resolve, RETRY_DELAY_MS));

/** The company registered for a host, by default for the page's own. */
export const getCustomerIdFromDomain =
  (retries = RETRIES, host = window.location.host): AppThunk<Promise<HostInstance>> =>
  async (dispatch, getState) => {
    try {
      const url = `/hosts?host=${host}`;
      const { data } = await apiRequest<{ result?: { customer_id?: string } }>(
        { url, timeout: PATIENCE_MS },
        getState,
      );
      return data.result?.customer_id?.toLowerCase() || null;
    } catch (error) {
      if (retries === 0) {
        console.log('Todas as tentativas falharam getCustomerIdFromDomain.', error);
        return;
      }
      console.log(
        `Tentativa falhou getCustomerIdFromDomain. Tentativas restantes: ${retries}. Retentando em 1.5 segundos...`,
      );
      await waitForRetry();
      return dispatch(getCustomerIdFromDomain(retries - 1, host));
    }
  };

/** The application's own address, unless the page is on a company's host. */
function ownFront(): string | undefined {
  const { LOCAL_FRONT, BASE_FRONT_URL } = appConfig().application;
  return [LOCAL_FRONT, BASE_FRONT_URL].find((address) => parseUrl(address)?.host === window.location.host);
}

/** The address for opening the application in another window that shares this page's storage. */
export const frontAddress = () => ownFront() ?? `https://${window.location.host}`;

let requested: Promise<HostInstance> | undefined;

/** The company of the page's host. The platform's own hosts belong to none. */
export const instanceOfHost = (): AppThunk<Promise<HostInstance>> => async (dispatch) => {
  if (ownFront()) return null;
  requested ??= dispatch(getCustomerIdFromDomain());
  const id = await requested;
  if (id === undefined) requested = undefined;
  else deviceStorage.setItem(KEPT_INSTANCE, id ?? '');
  return id;
};

/** The company of the page's host according to the last response that this device has received. */
export function lastInstance(): HostInstance {
  if (ownFront()) return null;
  const kept = deviceStorage.getItem(KEPT_INSTANCE);
  return kept === null ? undefined : kept || null;
}

/**
 * The company of the page's host for the sign-in form. If the device has kept an earlier response, that one
 * counts after 5 seconds, or if the service fails.
 */
export const instanceForSignIn = (): AppThunk<Promise<HostInstance>> => async (dispatch) => {
  const response = dispatch(instanceOfHost());
  await (lastInstance() === undefined ? response : within(OPENING_PATIENCE_MS, response));
  return lastInstance();
};

/** Whether the page is on a company's own domain. */
export function isCustomDomain(): boolean {
  const { host } = window.location;
  return !host.includes('localhost') && !host.includes(appConfig().productDomain);
}

/** The id of the company that this build is made for, in lower case; null if it serves all companies. */
export const getExclusiveAppCustomerId = (): string | null =>
  appConfig().exclusiveAppCustomerId?.toLowerCase() || null;
export const isExclusiveAppBuild = () => getExclusiveAppCustomerId() !== null;

/**
 * Whether people of this company may be signed in on this page. Only a new response of the service can refuse
 * them.
 */
export const isServedHere =
  (customerId: string): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const id = customerId.toLowerCase();
    const exclusive = getExclusiveAppCustomerId();
    if (!isOnline() || (lastInstance() ?? exclusive) === id) return true;
    const ofHost = isNativeApp() ? null : await within(OPENING_PATIENCE_MS, dispatch(instanceOfHost()));
    const own = ofHost ?? exclusive;
    return !own || own === id;
  };

/** Whether this company's script may run on this page, where it can read all that the host stores. */
export function mayRunScript(customerId: string): boolean {
  const ofHost = lastInstance();
  const own = ofHost ?? getExclusiveAppCustomerId();
  if (own) return own === customerId.toLowerCase();
  // A script in another system's frame or window could open the application in a second window, and read the
  // session of the person who is signed in on this device.
  if (isBroughtHere()) return false;
  return ofHost === null || isNativeApp() || !isCustomDomain();
}
