import { appConfig } from '../config';

/** Address scheme of the mobile shell. */
const SHELL_SCHEME = 'riridovid:';

/** Our own site and the outside ones that work together with it. */
export const trustedOrigins = () => [window.location.origin, ...appConfig().signIn.trustedRedirectOrigins];

function isTrusted({ protocol, origin }: URL): boolean {
  if (protocol === SHELL_SCHEME) return true;
  if (protocol !== 'https:' && protocol !== 'http:') return false;
  return trustedOrigins().includes(origin);
}

/**
 * The address when it may receive a sign-in key, which lets its holder in as the person; nothing for any other.
 * The browser's own reading of the address decides, so what was checked is what will be opened.
 */
export function trustedRedirect(address: string | undefined): string | undefined {
  if (!address || !URL.canParse(address, window.location.href)) return;
  const url = new URL(address, window.location.href);
  return isTrusted(url) ? url.href : undefined;
}
