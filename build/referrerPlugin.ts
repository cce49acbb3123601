import type { Plugin } from 'vite';

/**
 * Has the pages tell where they are without their path and query, which may hold a key. Courses need the origin: they find
 * the application by it.
 */
export const referrerPlugin = (): Plugin => ({
  name: 'orvane-referrer',
  transformIndexHtml: () => [{ tag: 'meta', attrs: { name: 'referrer', content: 'strict-origin' } }],
});
