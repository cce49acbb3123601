import { COURSE_WINDOW_FOLDER, SCORM_PACKAGE_FOLDER, SCORM_PLAYER_FOLDER } from '~/core/course/deviceFolders';
import { nativeShell } from '~/core/device/nativeShell';
import { appDataDirectory } from '~/player/device/offlineFiles';

/** Name of the file that is written last. A folder without it holds an interrupted download. */
const COMPLETE = 'complete';

export function deviceFiles() {
  const shell = nativeShell();
  if (!shell) throw new Error('Only the mobile shell keeps files.');
  return shell.files;
}

const addressIn = (folder: string, file: string) =>
  deviceFiles().addressOf(`${folder}/${file}`, appDataDirectory());

export const isComplete = (folder: string): Promise<boolean> =>
  addressIn(folder, COMPLETE).then(
    () => true,
    () => false,
  );

export const markComplete = (folder: string) =>
  deviceFiles().write(`${folder}/${COMPLETE}`, appDataDirectory(), btoa(COMPLETE));

/** Gives the addresses of files in a complete copy, or undefined if one is missing. */
async function findFiles(folder: string, ...files: string[]): Promise<string[] | undefined> {
  if (!(await isComplete(folder))) return;
  return Promise.all(files.map((file) => addressIn(folder, file))).catch(() => undefined);
}

export async function findFileCopy(folder: string, file: string): Promise<string | undefined> {
  const [address] = (await findFiles(folder, file)) ?? [];
  return address;
}

const MANIFEST = 'imsmanifest.xml';

/**
 * Address of the page that runs a course stored on the device; undefined if files are missing. The query
 * tells the page where the course lies.
 */
export async function findCourseCopy(folder: string): Promise<string | undefined> {
  const [page, player, manifest = ''] =
    (await findFiles(
      folder,
      `${COURSE_WINDOW_FOLDER}/CourseWindow.html`,
      `${SCORM_PLAYER_FOLDER}/scormplayer.html`,
      `${SCORM_PACKAGE_FOLDER}/${MANIFEST}`,
    )) ?? [];
  return page && `${page}?courseUrl=${player}&manifestPath=${manifest.slice(0, -MANIFEST.length)}`;
}

export const removeDirectory = (folder: string) => deviceFiles().removeFolder(folder, appDataDirectory());
