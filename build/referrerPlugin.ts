import type { Plugin } from 'vite';

/**
 * Tells other sites only the origin of a page, because paths and queries may hold a sign-in key. Courses need
 * the origin to find the application.
 */
export const referrerPlugin = (): Plugin => ({
  name: 'orvane-referrer',
  transformIndexHtml: () => [{ tag: 'meta', attrs: { name: 'referrer', content: 'strict-origin' } }],
});
