import { readFile } from 'node:fs/promises';
import { TextReader, Uint8ArrayWriter, ZipWriter } from '@zip.js/zip.js';
import { inRepository, plainScript } from './plainScript.ts';

interface CoursePage {
  /** Name of the ZIP archive that holds the page's files and that devices download. */
  name: string;
  page: string;
  /**
   * Folder for the page's script and styles. Copies of the page lie beside a course, whose files may have the
   * same names.
   */
  scriptFolder: string;
  entry: string;
}

async function archive(files: Record<string, string>): Promise<Uint8Array> {
  const writer = new ZipWriter(new Uint8ArrayWriter(), { useWebWorkers: false });
  for (const [name, text] of Object.entries(files)) await writer.add(name, new TextReader(text));
  return writer.close();
}

/** Builds the HTML, style sheet and script of a page that runs courses, and a ZIP archive of these files. */
async function coursePage({ name, page, scriptFolder, entry }: CoursePage) {
  const [html, css] = await Promise.all(
    ['coursePage.html', 'coursePage.css'].map((file) =>
      readFile(inRepository(`pages/course/${file}`), 'utf8'),
    ),
  );
  const files = {
    [page]: html!.replace(/(?<=")page\.(?=css|js)/g, `${scriptFolder}page.`),
    [`${scriptFolder}page.css`]: css!,
    [`${scriptFolder}page.js`]: await plainScript(`pages/course/${entry}`),
  };
  return { ...files, [`${name}.zip`]: await archive(files) };
}

export const courseWindow = () =>
  coursePage({
    name: 'CourseWindow',
    page: 'CourseWindow.html',
    scriptFolder: '',
    entry: 'courseWindow.ts',
  });

export const scormPlayer = () =>
  coursePage({
    name: 'OrvaneScormPlayer',
    page: 'scormplayer.html',
    scriptFolder: 'OrvaneScormPlayer/',
    entry: 'scormPlayer.ts',
  });
