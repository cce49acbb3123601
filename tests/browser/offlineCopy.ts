import type { Page } from 'playwright-core';

/**
 * Returns the page that the service worker has stored for opening offline; undefined until all files that the
 * open page has loaded are stored, too.
 */
export const offlineCopy = (page: Page) =>
  page.evaluate(async () => {
    const files = performance.getEntriesByType('resource').filter(({ name }) => name.includes('/assets/'));
    const kept = await Promise.all(files.map(({ name }) => caches.match(name)));
    return kept.every(Boolean) ? (await caches.match('/'))?.text() : undefined;
  });
