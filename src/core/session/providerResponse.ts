import { appConfig, loadAppConfig } from '../config';
import { tabStorage } from '../device/storage';
import { applicationOrigins } from '../trackMap/applicationOrigins';

/** An identity provider's response, with the field names of its protocol. */
export type ProviderResponse = Partial<
  Record<'access_token' | 'id_token' | 'code' | 'error' | 'error_description' | 'state', string>
>;

export const PROVIDER_CHANNEL = 'provider-answer';
const KEY = 'providerAnswer:';

/** Reads a provider's response from the fragment or the query of an address. */
export function providerResponseIn({
  hash,
  search,
}: Pick<Location, 'hash' | 'search'>): ProviderResponse | undefined {
  for (const part of [hash, search]) {
    const text = part.replace(/^[#?]\/?/, '');
    // An address with a query after its route, such as `#/page?code=1`, belongs to a page of the application
    // and holds no sign-in response.
    if (text.includes('?')) continue;
    const response: ProviderResponse = Object.fromEntries(new URLSearchParams(text));
    if (response.state && (response.access_token || response.code || response.error)) return response;
  }
}

/** Remembers the page that handles the provider's response if it comes back in this window. */
export const awaitProviderResponse = (state: string, page: string) => tabStorage.setItem(KEY + state, page);

const randomText = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join(
    '',
  );

/**
 * Creates an unguessable text that proves that a response belongs to our request. Ends with the host of the
 * page, to which the response must return.
 */
export const newState = () => `${randomText()}@${window.location.host}`;

/** Whether a host runs this application and may receive a provider's response. */
async function isOurs(host: string): Promise<boolean> {
  await loadAppConfig();
  if (applicationOrigins().includes(`${window.location.protocol}//${host}`)) return true;
  const { BASE_API_URL } = appConfig().application;
  const response = await fetch(`${BASE_API_URL}/hosts?host=${encodeURIComponent(host)}`);
  return Boolean(((await response.json()) as { result?: { customer_id?: string } }).result?.customer_id);
}

/**
 * Passes a provider's response on to the page that requested it, in this window or the one that opened it.
 * Returns true if this window has nothing else to do.
 */
export async function handOnProviderResponse(): Promise<boolean> {
  const response = providerResponseIn(window.location);
  if (!response?.state) return false;
  const text = new URLSearchParams(response as Record<string, string>);
  const page = tabStorage.getItem(KEY + response.state);
  const [, host = window.location.host] = response.state.split('@');
  if (page) {
    tabStorage.removeItem(KEY + response.state);
    window.location.replace(`${page}#${text}`);
    return true;
  }
  if (host === window.location.host) {
    // A channel reaches the opener even if the provider's pages have cut the connection between the windows.
    new BroadcastChannel(PROVIDER_CHANNEL).postMessage(response);
    window.close();
    if (window.closed) return true;
  } else if (await isOurs(host)) {
    window.location.replace(`${window.location.protocol}//${host}/#${text}`);
    return true;
  }
  // Browsers do not close tabs that people opened themselves. Such a tab shows the application.
  window.history.replaceState(null, '', window.location.pathname);
  return false;
}
