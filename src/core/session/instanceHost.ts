import { parseUrl } from '../addresses/addresses';
import { appConfig } from '../config';
import { apiRequest } from '../http/httpClients';
import type { AppThunk } from '../store/store';

const RETRIES = 3;
const RETRY_DELAY_MS = 1500;
const PATIENCE_MS = 10_000;

export const waitForRetry = () => new Promise<void>((resolve) => setTimeout(resolve, RETRY_DELAY_MS));

/** The company registered for the page's host; undefined if there is none or the service does not answer. */
export const getCustomerIdFromDomain =
  (retries = RETRIES): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState) => {
    try {
      const url = `/hosts?host=${window.location.host}`;
      const { data } = await apiRequest<{ result?: { customer_id?: string } }>(
        { url, timeout: PATIENCE_MS },
        getState,
      );
      return data.result?.customer_id;
    } catch (error) {
      if (retries === 0) {
        console.log('Todas as tentativas falharam getCustomerIdFromDomain.', error);
        return;
      }
      console.log(
        `Tentativa falhou getCustomerIdFromDomain. Tentativas restantes: ${retries}. Retentando em 1.5 segundos...`,
      );
      await waitForRetry();
      return dispatch(getCustomerIdFromDomain(retries - 1));
    }
  };

/** The application's own address, unless the page is on a company's host. */
function ownFront(): string | undefined {
  const { LOCAL_FRONT, BASE_FRONT_URL } = appConfig().application;
  return [LOCAL_FRONT, BASE_FRONT_URL].find((address) => parseUrl(address)?.host === window.location.host);
}

/** The address for opening the application in another window that shares this page's storage. */
export const frontAddress = () => ownFront() ?? `https://${window.location.host}`;

let hostInstance: string | undefined;

/** The company of the page's host; undefined on the platform's own hosts. */
export const instanceOfHost = (): AppThunk<Promise<string | undefined>> => async (dispatch) => {
  if (ownFront()) return;
  hostInstance ??= await dispatch(getCustomerIdFromDomain());
  return hostInstance;
};

/** Whether the page is on a company's own domain. */
export function isCustomDomain(): boolean {
  const { host } = window.location;
  return !host.includes('localhost') && !host.includes(appConfig().productDomain);
}

/** The company that this build is made for; null if it serves all companies. */
export const getExclusiveAppCustomerId = (): string | null => appConfig().exclusiveAppCustomerId || null;
export const isExclusiveAppBuild = () => getExclusiveAppCustomerId() !== null;
