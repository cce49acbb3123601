import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Plugin } from 'vite';
import { plainScript } from './plainScript.ts';

const inRepository = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

const FONT = 'node_modules/@fontsource-variable/nunito/files/nunito-latin-wght-normal.woff2';

/** The style sheet with the font in it. */
async function styleSheet(source: string): Promise<string> {
  const [css, font] = await Promise.all([
    readFile(inRepository(source), 'utf8'),
    readFile(inRepository(FONT), 'base64'),
  ]);
  return css.replace('nunito.woff2', `data:font/woff2;base64,${font}`);
}

/**
 * Writes the page that draws a track as a map, below the place that the application has on its host. Copies of it lie
 * with each map, whose data and styles take the place of the two empty files.
 */
export async function buildTrackPages(site: string) {
  const folder = join(site, 'trackEditor/track');
  await mkdir(folder, { recursive: true });
  const files = {
    'index.html': await readFile(inRepository('pages/trackMap/index.html'), 'utf8'),
    'style.css': await styleSheet('pages/trackMap/style.css'),
    'track.js': await plainScript('pages/trackMap/track.ts'),
    'data.js': '',
    'custom-track.css': '',
  };
  for (const [name, text] of Object.entries(files)) await writeFile(join(folder, name), text);
}

export const trackPagesPlugin = (): Plugin => ({
  name: 'orvane-track-pages',
  apply: 'build',
  writeBundle: ({ dir = 'dist' }) => buildTrackPages(dir),
});
