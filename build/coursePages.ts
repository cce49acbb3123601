import { readFile } from 'node:fs/promises';
import { TextReader, Uint8ArrayWriter, ZipWriter } from '@zip.js/zip.js';
import { inRepository, plainScript } from './plainScript.ts';

interface CoursePage {
  /** of the archive that devices fetch */
  name: string;
  page: string;
  /** below the page, since the player lies among the files of a course */
  scriptFolder: string;
  entry: string;
}

async function archive(files: Record<string, string>): Promise<Uint8Array> {
  const writer = new ZipWriter(new Uint8ArrayWriter(), { useWebWorkers: false });
  for (const [name, text] of Object.entries(files)) await writer.add(name, new TextReader(text));
  return writer.close();
}

/** A page in which courses run, complete in its folder and as an archive. */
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
