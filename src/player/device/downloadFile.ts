import { COURSE_WINDOW_FOLDER, SCORM_PACKAGE_FOLDER, SCORM_PLAYER_FOLDER } from '~/core/course/deviceFolders';
import { SCORM_PLAYER_ZIP_PATH } from '~/core/course/playerArchive';
import { fileExtension } from '~/core/files/fileNames';
import { readBlobAsText } from '~/core/files/readFile';
import { fetchBlob, fetchFileViaProxy } from '~/core/files/remoteFiles';
import { markComplete, removeDirectory } from './deviceCopy';
import { unzip, writeBlobToFileAsync } from './writeFiles';

/** The application's own pages in which a course runs, by the folder that they get beside it. */
const COURSE_PAGES = {
  [SCORM_PLAYER_FOLDER]: SCORM_PLAYER_ZIP_PATH,
  [COURSE_WINDOW_FOLDER]: '/components/CourseWindow/CourseWindow.zip',
};

/** What the file store says in place of a file that it does not have is shorter. */
const LONGEST_REFUSAL = 1000;

interface Download {
  /** of the activity, on the device */
  folder: string;
  fileName: string;
  /** of the file in the file store */
  address: string;
  /** calls it off */
  signal: AbortSignal;
  /** told how far it is: the first half is the transfer, the second the writing */
  onProgress: (percent: number) => void;
}

async function unzipCourse(archive: Blob, folder: string, signal: AbortSignal) {
  await unzip(archive, `${folder}/${SCORM_PACKAGE_FOLDER}`, signal);
  for (const [name, address] of Object.entries(COURSE_PAGES))
    await unzip(await fetchBlob(address), `${folder}/${name}`, signal);
}

async function download({ folder, fileName, address, signal, onProgress }: Download) {
  const body = await fetchFileViaProxy(address, {
    signal,
    onDownloadProgress: (share) => onProgress(share * 50),
  });
  if (body.size < LONGEST_REFUSAL) await readBlobAsText(body);
  // An earlier copy serves until its successor has arrived.
  await removeDirectory(folder);
  try {
    const onWritten = (share: number) => onProgress(50 + share * 50);
    await writeBlobToFileAsync(body, `${folder}/${fileName}`, { onWritten, signal });
    if (fileExtension(fileName) === 'zip') await unzipCourse(body, folder, signal);
    await markComplete(folder);
  } catch (error) {
    await removeDirectory(folder).catch(() => undefined);
    throw error;
  }
}

let lastDownload: Promise<unknown> = Promise.resolve();

/** Copies an activity's file to the device, after any other download: one called off may still be tidying up. */
export function downloadFile(request: Download): Promise<void> {
  const running = lastDownload.then(() => download(request));
  lastDownload = running.catch(() => undefined);
  return running;
}
