import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Connect, Plugin } from 'vite';
import { wholeIcon } from './wholeIcon.ts';

const source = fileURLToPath(new URL('../node_modules/@fortawesome/fontawesome-free/svgs', import.meta.url));
const ICON = /^\/((solid|regular|brands)\/[a-z0-9-]+\.svg)(\?|$)/;

const readIcon = (file: string) => wholeIcon(readFileSync(join(source, file), 'utf8'));

const serveIcon: Connect.NextHandleFunction = (request, response, next) => {
  const [, file = ''] = ICON.exec(request.url ?? '') ?? [];
  // Vite itself serves the application's own icons, which are in the public folder.
  if (!file || !existsSync(join(source, file))) return next();
  response.setHeader('content-type', 'image/svg+xml');
  response.setHeader('cache-control', 'max-age=86400');
  response.end(readIcon(file));
};

function writeIcons(folder: string) {
  for (const set of ['solid', 'regular', 'brands']) {
    mkdirSync(join(folder, set), { recursive: true });
    for (const name of readdirSync(join(source, set))) {
      writeFileSync(join(folder, set, name), readIcon(join(set, name)));
    }
  }
}

/**
 * Serves every icon of the set as a separate file in `icons/`. Stored data may name any icon, but pages only
 * load those that they show.
 */
export function iconsPlugin(): Plugin {
  return {
    name: 'orvane-icons',
    configureServer: ({ middlewares }) => {
      middlewares.use('/icons', serveIcon);
    },
    writeBundle: ({ dir }) => writeIcons(join(dir ?? 'dist', 'icons')),
  };
}
