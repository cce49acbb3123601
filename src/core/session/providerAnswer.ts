import { loadAppConfig } from '../config';
import { trustedOrigins } from './trustedRedirect';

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
    const answer: ProviderAnswer = Object.fromEntries(new URLSearchParams(part.replace(/^[#?]\/?/, '')));
    if (answer.state && (answer.access_token || answer.code || answer.error)) return answer;
  }
}

/** Has the answer to a request come back to a page of ours in the same window. */
export const awaitProviderAnswer = (state: string, page: string) => sessionStorage.setItem(KEY + state, page);

/**
 * Providers bring everybody back to this application's own address. From there the answer goes on to the page that
 * asked: in this window, or in the one that opened it. Tells whether there was an answer.
 */
export async function handOnProviderAnswer(): Promise<boolean> {
  const answer = providerAnswerIn(window.location);
  if (!answer?.state) return false;
  const page = sessionStorage.getItem(KEY + answer.state);
  if (page) {
    sessionStorage.removeItem(KEY + answer.state);
    window.location.replace(`${page}#${new URLSearchParams(answer as Record<string, string>)}`);
    return true;
  }
  // Reaches the opener also where the provider's pages have cut the tie between the two windows.
  new BroadcastChannel(PROVIDER_CHANNEL).postMessage(answer);
  await loadAppConfig();
  for (const origin of trustedOrigins()) window.opener?.postMessage({ [PROVIDER_CHANNEL]: answer }, origin);
  window.close();
  return true;
}
