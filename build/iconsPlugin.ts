import { cpSync, createReadStream, existsSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Connect, Plugin } from 'vite';

const source = fileURLToPath(new URL('../node_modules/@fortawesome/fontawesome-free/svgs', import.meta.url));
const ICON = /^\/((solid|regular|brands)\/[a-z0-9-]+\.svg)(\?|$)/;

const serveIcon: Connect.NextHandleFunction = (request, response, next) => {
  const file = join(source, ICON.exec(request.url ?? '')?.[1] ?? '');
  // Icons of our own lie in the public folder.
  if (!file.endsWith('.svg') || !existsSync(file)) return next();
  response.setHeader('content-type', 'image/svg+xml');
  response.setHeader('cache-control', 'max-age=86400');
  createReadStream(file).pipe(response);
};

/**
 * Serves every icon of the set as a file of its own under `icons/`. Data names the icons, so any of them may be
 * asked for, but a page fetches only those that it shows.
 */
export function iconsPlugin(): Plugin {
  return {
    name: 'orvane-icons',
    configureServer: ({ middlewares }) => {
      middlewares.use('/icons', serveIcon);
    },
    writeBundle: ({ dir }) => cpSync(source, join(dir ?? 'dist', 'icons'), { recursive: true }),
  };
}
