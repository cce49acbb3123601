import { readFile } from 'node:fs/promises';
import { inRepository, plainScript } from './plainScript.ts';

const FONT = 'node_modules/@fontsource-variable/nunito/files/nunito-latin-wght-normal.woff2';

/** The style sheet with the font in it. */
async function styleSheet(source: string): Promise<string> {
  const [css, font] = await Promise.all([
    readFile(inRepository(source), 'utf8'),
    readFile(inRepository(FONT), 'base64'),
  ]);
  return css.replace('nunito.woff2', `data:font/woff2;base64,${font}`);
}

const textOf = (source: string) => readFile(inRepository(source), 'utf8');

/** The page that draws a track as a map. Its copies lie with each map, whose data and styles replace the empty files. */
export const mapPage = async () => ({
  'index.html': await textOf('pages/trackMap/index.html'),
  'style.css': await styleSheet('pages/trackMap/style.css'),
  'track.js': await plainScript('pages/trackMap/track.ts'),
  'data.js': '',
  'custom-track.css': '',
});

/** What companies begin with that make the page of a track by hand. */
export const handMadePage = async () => ({
  'index.html': await textOf('pages/handMadeTrack/index.html'),
  'style.css': await styleSheet('pages/handMadeTrack/style.css'),
  'orvaneTrack.js': await plainScript('pages/handMadeTrack/orvaneTrack.ts'),
  'bg_trilha.jpg': await readFile(inRepository('pages/handMadeTrack/bg_trilha.jpg')),
  'bg_trilha_mobile.jpg': await readFile(inRepository('pages/handMadeTrack/bg_trilha_mobile.jpg')),
});
