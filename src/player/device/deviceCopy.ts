import { COURSE_WINDOW_FOLDER, SCORM_PACKAGE_FOLDER, SCORM_PLAYER_FOLDER } from '~/core/course/deviceFolders';
import { appDataDirectory } from '~/core/files/offlineFiles';
import { nativeShell } from '~/core/nativeShell';

/** Comes last into an activity's folder. Without it, the files there are the rest of a download that broke off. */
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

/** Where the files in the folder of a complete copy can be loaded; nothing when one of them is missing. */
async function findFiles(folder: string, ...files: string[]): Promise<string[] | undefined> {
  if (!(await isComplete(folder))) return;
  return Promise.all(files.map((file) => addressIn(folder, file))).catch(() => undefined);
}

export async function findFileCopy(folder: string, file: string): Promise<string | undefined> {
  const [address] = (await findFiles(folder, file)) ?? [];
  return address;
}

const MANIFEST = 'imsmanifest.xml';

/** The page in which a copied course runs, told where its player and its package lie. */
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
