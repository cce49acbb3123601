import { isOfWeb, readAddress } from '~/core/addresses';
import { isNativeApp } from '~/core/nativeShell';
import { addressParam } from '~/core/navigation';
import { companyRules } from '~/data/companyRules';
import { findPlatform } from './platforms';
import type { SignInInstance } from './useSignInInstance';

/**
 * A company's own sign-in page, told where to bring people back to: with their key, or as they came. Nothing when its
 * address is none of the web.
 */
export function ownSignInAddress(url: string | undefined, customerId: string): string | undefined {
  const page = readAddress(url);
  if (!url || !page || !isOfWeb(page)) return;
  const { origin } = window.location;
  const back = `${origin}/#/loginform?customerId=${encodeURIComponent(customerId)}&avoid_redirect=true`;
  const query = new URLSearchParams({ redirect_uri: `${origin}/#/login`, back_uri: back });
  return `${url}${url.includes('?') ? '&' : '?'}${query}`;
}

/** Where the form leaves for at once, for companies that want it so; who comes back from there stays. */
export function immediateSignIn({ customerId, platforms = [] }: SignInInstance): string | undefined {
  if (!companyRules[customerId]?.startsOwnSignIn || isNativeApp()) return;
  if (addressParam('avoid_redirect') === 'true') return;
  return ownSignInAddress(findPlatform(platforms, 'custom_login_url')?.url, customerId);
}
