import { readFile } from 'node:fs/promises';
import { inRepository, plainScript } from './plainScript.ts';

const FONT = 'node_modules/@fontsource-variable/nunito/files/nunito-latin-wght-normal.woff2';

/** Style sheet with the font embedded. */
async function styleSheet(source: string): Promise<string> {
  const [css, font] = await Promise.all([
    readFile(inRepository(source), 'utf8'),
    readFile(inRepository(FONT), 'base64'),
  ]);
  return css.replace('nunito.woff2', `data:font/woff2;base64,${font}`);
}

const textOf = (source: string) => readFile(inRepository(source), 'utf8');

/**
 * Page that shows a track as a map. Each map has a copy of these files, with its own `data.js` and
 * `custom-track.css`.
 */
export const mapPage = async () => ({
  'index.html': await textOf('pages/trackMap/index.html'),
  'style.css': await styleSheet('pages/trackMap/style.css'),
  'track.js': await plainScript('pages/trackMap/track.ts'),
  'data.js': '',
  'custom-track.css': '',
});

/** Template for companies that write a track's page by hand. */
export const handMadePage = async () => ({
  'index.html': await textOf('pages/handMadeTrack/index.html'),
  'style.css': await styleSheet('pages/handMadeTrack/style.css'),
  'orvaneTrack.js': await plainScript('pages/handMadeTrack/orvaneTrack.ts'),
  'bg_trilha.jpg': await readFile(inRepository('pages/handMadeTrack/bg_trilha.jpg')),
  'bg_trilha_mobile.jpg': await readFile(inRepository('pages/handMadeTrack/bg_trilha_mobile.jpg')),
});
