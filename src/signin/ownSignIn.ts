import { isOfWeb, readAddress, SHELL_SCHEME } from '~/core/addresses/addresses';
import { addressParam, signInAddress } from '~/core/addresses/navigation';
import { isNativeApp } from '~/core/device/nativeShell';
import { keyReceiver } from '~/core/session/trustedRedirect';
import { companyRules } from '~/data/companyRules';
import { findPlatform } from './platforms';
import type { SignInInstance } from './useSignInInstance';

/**
 * Addresses to which an outside sign-in page returns: `redirect_uri` after success, `back_uri` otherwise. The
 * mobile app only receives addresses with its own scheme.
 */
export function returnAddresses(customerId: string) {
  const redirectUri = addressParam('redirect_uri');
  const application = isNativeApp() ? `${SHELL_SCHEME}//` : window.location.origin;
  return {
    redirect_uri: `${application}/#/login`,
    back_uri: `${application}/#${signInAddress({ customerId, redirectUri })}&avoid_redirect=true`,
  };
}

/** Address of the company's own sign-in page; undefined if it is no web address. */
export function ownSignInAddress(url: string | undefined, customerId: string): string | undefined {
  const page = readAddress(url);
  if (!url || !page || !isOfWeb(page)) return;
  const query = new URLSearchParams(returnAddresses(customerId));
  if (page.origin === window.location.origin) {
    // Companies' sign-in pages on this application's own site also need the language, and the address that
    // receives the sign-in key at the end.
    const languageId = addressParam('languageId');
    const receiver = keyReceiver(addressParam('redirect_uri'));
    if (languageId) query.set('languageId', languageId);
    if (receiver) query.set('redirect_uri', receiver);
  }
  return `${url}${url.includes('?') ? '&' : '?'}${query}`;
}

/**
 * The page that the sign-in form redirects to at once, for companies with `startsOwnSignIn`. People who
 * return from there with `avoid_redirect` stay on the form.
 */
export function immediateSignIn({ customerId, platforms = [] }: SignInInstance): string | undefined {
  if (!companyRules[customerId]?.startsOwnSignIn || addressParam('avoid_redirect') === 'true') return;
  return ownSignInAddress(findPlatform(platforms, 'custom_login_url')?.url, customerId);
}
