import { appConfig } from '../config';

/** Tells the deployment's page-view service of a visited page; without such a service nothing is sent. */
export function reportPageView(page: string) {
  const { url, propertyId } = appConfig().pageViews ?? {};
  if (!url) return;
  navigator.sendBeacon(url, new URLSearchParams({ property: propertyId ?? '', page }));
}
