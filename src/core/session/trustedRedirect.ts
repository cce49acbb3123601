import { isOfShell, isOfWeb, readAddress } from '../addresses/addresses';
import { appConfig } from '../config';
import { applicationOrigins } from '../trackMap/applicationOrigins';

/** Our own site and the outside ones that work together with it. */
const trustedOrigins = () => [window.location.origin, ...appConfig().signIn.trustedRedirectOrigins];

/**
 * The address when people may be sent there from the sign-in; nothing for any other. The browser's own reading of the
 * address decides, so what was checked is what will be opened.
 */
export function trustedRedirect(address: string | undefined): string | undefined {
  const url = readAddress(address);
  const isTrusted = url && (isOfShell(url) || (isOfWeb(url) && trustedOrigins().includes(url.origin)));
  return isTrusted ? url.href : undefined;
}

/**
 * The address when it may receive a sign-in key, which lets its holder in as the person. No page of the application may,
 * since each could pass the key on: people are signed in here, and on its other hosts by the one page that takes keys.
 */
export function keyReceiver(address: string | undefined): string | undefined {
  const trusted = trustedRedirect(address);
  if (!trusted) return;
  const { origin } = new URL(trusted);
  if (origin === window.location.origin) return;
  const isOtherPage = applicationOrigins().includes(origin) && trusted !== `${origin}/#/login`;
  return isOtherPage ? undefined : trusted;
}
