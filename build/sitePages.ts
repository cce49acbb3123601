/*
 * Writes ready-made pages into the built site. Each entry of `PAGES` builds its files in memory as
 * names with contents, and `buildSitePages` writes them one after the other below the entry's
 * folder. A failed page rejects the whole run, but files written before it stay.
 */
import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import type { Plugin } from 'vite';
import { courseWindow, scormPlayer } from './coursePages.ts';
import { scormIntegrationPackage } from './scormIntegrationPackage.ts';
import { handMadePage, mapPage } from './trackPages.ts';

/** Pages that the platform, devices and other learning systems copy from this site, keyed by their folder. */
const PAGES: Record<string, () => Promise<Record<string, string | Uint8Array>>> = {
  'components/CourseWindow': courseWindow,
  'components/OrvaneScormPlayer': scormPlayer,
  'components/scormIntegrationPackage': scormIntegrationPackage,
  'trackEditor/track': mapPage,
  'track/responsive': handMadePage,
};

export async function buildSitePages(site: string) {
  for (const [folder, filesOf] of Object.entries(PAGES)) {
    for (const [name, content] of Object.entries(await filesOf())) {
      const path = join(site, folder, name);
      // Names may contain a folder themselves, such as `OrvaneScormPlayer/page.css`, so creating
      // `folder` alone would not do.
      await mkdir(dirname(path), { recursive: true });
      await writeFile(path, content);
    }
  }
}

export const sitePagesPlugin = (): Plugin => ({
  name: 'orvane-site-pages',
  apply: 'build',
  writeBundle: ({ dir = 'dist' }) => buildSitePages(dir),
});
