import { appConfig } from './config';

/**
 * Tells the deployment's page-view service of a visited page; without such a service nothing is sent. A sign-in key
 * in the address stays here, since it lets its holder in.
 */
export function reportPageView(pathname: string, search: string) {
  const { url, propertyId } = appConfig().pageViews ?? {};
  if (!url) return;
  const page = pathname + search.replace(/([?&]key=)[^&]*/gi, '$1');
  navigator.sendBeacon(url, new URLSearchParams({ property: propertyId ?? '', page }));
}
