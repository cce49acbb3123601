import { appConfig } from '../config';

/** Reports a visited page to the deployment's page-view service, if there is one. */
export function reportPageView(page: string) {
  const { url, propertyId } = appConfig().pageViews ?? {};
  if (!url) return;
  navigator.sendBeacon(url, new URLSearchParams({ property: propertyId ?? '', page }));
}
