import { isOfShell, isOfWeb, readAddress } from '../addresses/addresses';
import { appConfig } from '../config';
import { applicationOrigins } from '../trackMap/applicationOrigins';

/** The origins that sign-in may lead to: this site and trusted other sites. */
const trustedOrigins = () => [window.location.origin, ...appConfig().signIn.trustedRedirectOrigins];

/**
 * Returns the address if people may be sent there after signing in, as the browser reads it, so that exactly
 * the checked address opens.
 */
export function trustedRedirect(address: string | undefined): string | undefined {
  const url = readAddress(address);
  const isTrusted = url && (isOfShell(url) || (isOfWeb(url) && trustedOrigins().includes(url.origin)));
  return isTrusted ? url.href : undefined;
}

/**
 * Returns the address if it may receive a sign-in key. This application's pages may not, because they could
 * pass the key on; only the sign-in pages of its other hosts may.
 */
export function keyReceiver(address: string | undefined): string | undefined {
  const trusted = trustedRedirect(address);
  if (!trusted) return;
  const { origin } = new URL(trusted);
  if (origin === window.location.origin) return;
  const isOtherPage = applicationOrigins().includes(origin) && trusted !== `${origin}/#/login`;
  return isOtherPage ? undefined : trusted;
}
