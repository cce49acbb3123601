import { appConfig } from '../config';
import { apiRequest } from '../http/httpClients';
import type { AppThunk } from '../store/store';

const RETRIES = 3;
const RETRY_DELAY_MS = 1500;
const PATIENCE_MS = 10_000;

/** Waits between two tries of a lookup that a visitor depends on. */
export const waitForRetry = () => new Promise<void>((resolve) => setTimeout(resolve, RETRY_DELAY_MS));

/** The instance registered for the page's host; undefined when there is none, or no answer. */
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

/** The platform's own address of the application, when the page is there and not on a company's host. */
function ownFront(): string | undefined {
  const { LOCAL_FRONT, BASE_FRONT_URL } = appConfig().application;
  const hostOf = (address: string) => (URL.canParse(address) ? new URL(address).host : undefined);
  return [LOCAL_FRONT, BASE_FRONT_URL].find((address) => hostOf(address) === window.location.host);
}

/** Where the application can be opened a second time, sharing what this page keeps. */
export const frontAddress = () => ownFront() ?? `https://${window.location.host}`;

let hostInstance: string | undefined;

/** The instance that the page's host stands for; the platform's own hosts stand for none. */
export const instanceOfHost = (): AppThunk<Promise<string | undefined>> => async (dispatch) => {
  if (ownFront()) return;
  hostInstance ??= await dispatch(getCustomerIdFromDomain());
  return hostInstance;
};

/** True on an instance's own domain. */
export function isCustomDomain(): boolean {
  const { host } = window.location;
  return !host.includes('localhost') && !host.includes(appConfig().productDomain);
}

/** The instance that this build belongs to, when it belongs to one. */
export const getExclusiveAppCustomerId = (): string | null => appConfig().exclusiveAppCustomerId || null;
export const isExclusiveAppBuild = () => getExclusiveAppCustomerId() !== null;
