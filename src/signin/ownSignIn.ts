import { isOfWeb, readAddress, SHELL_SCHEME } from '~/core/addresses';
import { isNativeApp } from '~/core/nativeShell';
import { addressParam, signInAddress } from '~/core/navigation';
import { keyReceiver } from '~/core/session/trustedRedirect';
import { companyRules } from '~/data/companyRules';
import { findPlatform } from './platforms';
import type { SignInInstance } from './useSignInInstance';

/**
 * Where a sign-in page outside the application brings people back to: with their proof, or as they came. The mobile
 * shell hears only of addresses under its own scheme.
 */
export function returnAddresses(customerId: string) {
  const redirectUri = addressParam('redirect_uri');
  const application = isNativeApp() ? `${SHELL_SCHEME}//` : window.location.origin;
  return {
    redirect_uri: `${application}/#/login`,
    back_uri: `${application}/#${signInAddress({ customerId, redirectUri })}&avoid_redirect=true`,
  };
}

/** A company's own sign-in page; nothing when its address is none of the web. */
export function ownSignInAddress(url: string | undefined, customerId: string): string | undefined {
  const page = readAddress(url);
  if (!url || !page || !isOfWeb(page)) return;
  const query = new URLSearchParams(returnAddresses(customerId));
  if (page.origin === window.location.origin) {
    // A sign-in page of this site goes on like this form: in the language of the address, and back to the page that
    // wanted the key.
    const languageId = addressParam('languageId');
    const receiver = keyReceiver(addressParam('redirect_uri'));
    if (languageId) query.set('languageId', languageId);
    if (receiver) query.set('redirect_uri', receiver);
  }
  return `${url}${url.includes('?') ? '&' : '?'}${query}`;
}

/** The page for which the form leaves at once, for companies that want it so; who comes back from there stays. */
export function immediateSignIn({ customerId, platforms = [] }: SignInInstance): string | undefined {
  if (!companyRules[customerId]?.startsOwnSignIn || addressParam('avoid_redirect') === 'true') return;
  return ownSignInAddress(findPlatform(platforms, 'custom_login_url')?.url, customerId);
}
