import type { Plugin } from 'vite';

/**
 * Sends only the origin as the referrer, because paths and queries may hold a key. Courses need the origin to
 * find the application.
 */
export const referrerPlugin = (): Plugin => ({
  name: 'orvane-referrer',
  transformIndexHtml: () => [{ tag: 'meta', attrs: { name: 'referrer', content: 'strict-origin' } }],
});
