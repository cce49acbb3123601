import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { TextReader, Uint8ArrayWriter, ZipWriter } from '@zip.js/zip.js';
import type { Plugin } from 'vite';
import { plainScript } from './plainScript.ts';

interface CoursePage {
  /** below `components/`; the archive that devices fetch has the same name */
  name: string;
  page: string;
  /** below the page, since the player lies among the files of a course */
  scriptFolder: string;
  entry: string;
}

const PAGES: CoursePage[] = [
  { name: 'CourseWindow', page: 'CourseWindow.html', scriptFolder: '', entry: 'courseWindow.ts' },
  {
    name: 'OrvaneScormPlayer',
    page: 'scormplayer.html',
    scriptFolder: 'OrvaneScormPlayer/',
    entry: 'scormPlayer.ts',
  },
];

const SOURCES = fileURLToPath(new URL('../pages/course/', import.meta.url));

async function filesOf({ page, scriptFolder, entry }: CoursePage): Promise<Record<string, string>> {
  const [html, css] = await Promise.all(
    ['coursePage.html', 'coursePage.css'].map((name) => readFile(join(SOURCES, name), 'utf8')),
  );
  return {
    [page]: html!.replace(/(?<=")page\.(?=css|js)/g, `${scriptFolder}page.`),
    [`${scriptFolder}page.css`]: css!,
    [`${scriptFolder}page.js`]: await plainScript(`pages/course/${entry}`),
  };
}

async function archive(files: Record<string, string>): Promise<Uint8Array> {
  const writer = new ZipWriter(new Uint8ArrayWriter(), { useWebWorkers: false });
  for (const [name, text] of Object.entries(files)) await writer.add(name, new TextReader(text));
  return writer.close();
}

/** Writes the pages in which courses run into a folder, each complete in its own and as an archive. */
export async function buildCoursePages(folder: string) {
  for (const page of PAGES) {
    const files = await filesOf(page);
    const all = { ...files, [`${page.name}.zip`]: await archive(files) };
    for (const [name, content] of Object.entries(all)) {
      const path = join(folder, page.name, name);
      await mkdir(dirname(path), { recursive: true });
      await writeFile(path, content);
    }
  }
}

/** Puts them beside the application, whose own copies companies with a host of their own use. */
export const coursePagesPlugin = (): Plugin => ({
  name: 'orvane-course-pages',
  apply: 'build',
  writeBundle: ({ dir = 'dist' }) => buildCoursePages(join(dir, 'components')),
});
