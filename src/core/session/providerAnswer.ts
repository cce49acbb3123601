import { appConfig, loadAppConfig } from '../config';
import { tabStorage } from '../device/storage';
import { applicationOrigins } from '../trackMap/applicationOrigins';

/** What an identity provider says at the end, by the names of its protocol. */
export type ProviderAnswer = Partial<
  Record<'access_token' | 'id_token' | 'code' | 'error' | 'error_description' | 'state', string>
>;

export const PROVIDER_CHANNEL = 'provider-answer';
const KEY = 'providerAnswer:';

/** The answer in an address, behind its "#" or its "?"; nothing when there is none. */
export function providerAnswerIn({
  hash,
  search,
}: Pick<Location, 'hash' | 'search'>): ProviderAnswer | undefined {
  for (const part of [hash, search]) {
    const text = part.replace(/^[#?]\/?/, '');
    // A route with a query of its own, such as that of a meeting's provider.
    if (text.includes('?')) continue;
    const answer: ProviderAnswer = Object.fromEntries(new URLSearchParams(text));
    if (answer.state && (answer.access_token || answer.code || answer.error)) return answer;
  }
}

/** Has the answer to a request come back to a page of ours in the same window. */
export const awaitProviderAnswer = (state: string, page: string) => tabStorage.setItem(KEY + state, page);

const randomText = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join(
    '',
  );

/**
 * A text that can't be guessed: only the answer that brings it back is one to our request. It ends with the host that
 * asks, for companies have hosts of their own.
 */
export const newState = () => `${randomText()}@${window.location.host}`;

/** Whether the same application runs on a host, so that an answer may go there. */
async function isOurs(host: string): Promise<boolean> {
  await loadAppConfig();
  if (applicationOrigins().includes(`${window.location.protocol}//${host}`)) return true;
  const { BASE_API_URL } = appConfig().application;
  const answer = await fetch(`${BASE_API_URL}/hosts?host=${encodeURIComponent(host)}`);
  return Boolean(((await answer.json()) as { result?: { customer_id?: string } }).result?.customer_id);
}

/**
 * Providers bring everybody back to this application's own address. From there the answer goes on to the page that
 * asked: in this window, or in the one that opened it. Tells whether this window has done its part by that.
 */
export async function handOnProviderAnswer(): Promise<boolean> {
  const answer = providerAnswerIn(window.location);
  if (!answer?.state) return false;
  const text = new URLSearchParams(answer as Record<string, string>);
  const page = tabStorage.getItem(KEY + answer.state);
  const [, host = window.location.host] = answer.state.split('@');
  if (page) {
    tabStorage.removeItem(KEY + answer.state);
    window.location.replace(`${page}#${text}`);
    return true;
  }
  if (host === window.location.host) {
    // Reaches the opener also where the provider's pages have cut the tie between the two windows.
    new BroadcastChannel(PROVIDER_CHANNEL).postMessage(answer);
    window.close();
    if (window.closed) return true;
  } else if (await isOurs(host)) {
    window.location.replace(`${window.location.protocol}//${host}/#${text}`);
    return true;
  }
  // Browsers don't close a tab that people have opened themselves: it shows the application.
  window.history.replaceState(null, '', window.location.pathname);
  return false;
}
