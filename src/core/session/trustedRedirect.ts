import { isOfShell, isOfWeb, readAddress } from '../addresses';
import { appConfig } from '../config';

/** Our own site and the outside ones that work together with it. */
export const trustedOrigins = () => [window.location.origin, ...appConfig().signIn.trustedRedirectOrigins];

const isTrusted = (url: URL) => isOfShell(url) || (isOfWeb(url) && trustedOrigins().includes(url.origin));

/**
 * The address when it may receive a sign-in key, which lets its holder in as the person; nothing for any other.
 * The browser's own reading of the address decides, so what was checked is what will be opened.
 */
export function trustedRedirect(address: string | undefined): string | undefined {
  const url = readAddress(address);
  return url && isTrusted(url) ? url.href : undefined;
}
