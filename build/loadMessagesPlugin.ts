import { readFileSync } from 'node:fs';
import { minifySync, type Plugin } from 'vite';

const source = new URL('./loadMessages.js', import.meta.url);

/** Adds to every page what it says while its own script is late or missing. */
export const loadMessagesPlugin = (): Plugin => ({
  name: 'orvane-load-messages',
  transformIndexHtml: {
    // Places the script before the style sheet, because browsers run no script while they wait for that.
    order: 'pre',
    handler: () => [
      {
        tag: 'script',
        children: minifySync(source.pathname, readFileSync(source, 'utf8')).code,
        injectTo: 'head',
      },
    ],
  },
});
