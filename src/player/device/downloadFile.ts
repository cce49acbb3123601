import { COURSE_WINDOW_FOLDER, SCORM_PACKAGE_FOLDER, SCORM_PLAYER_FOLDER } from '~/core/course/deviceFolders';
import { SCORM_PLAYER_ZIP_PATH } from '~/core/course/playerArchive';
import { fileExtension } from '~/core/files/fileNames';
import { readBlobAsText } from '~/core/files/readFile';
import { fetchBlob, fetchFileViaProxy } from '~/core/files/remoteFiles';
import { oneByOne } from '~/core/time/oneByOne';
import { markComplete, removeDirectory } from './deviceCopy';
import { unzip, writeBlobToFileAsync } from './writeFiles';

/** Archives of the application's pages that run a course, by the folder into which each is unpacked. */
const COURSE_PAGES = {
  [SCORM_PLAYER_FOLDER]: SCORM_PLAYER_ZIP_PATH,
  [COURSE_WINDOW_FOLDER]: '/components/CourseWindow/CourseWindow.zip',
};

/** For a missing file, the file store answers with an error text shorter than this. */
const LONGEST_REFUSAL = 1000;

interface Download {
  /** The activity's folder on the device. */
  folder: string;
  fileName: string;
  /** The file's address in the file store. */
  address: string;
  signal: AbortSignal;
  /**
   * Gets the progress in percent: the transfer counts as the first half, writing to the device as the second.
   */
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
  // Removes the old copy only now, when the new file has arrived. If the transfer fails, learners can still
  // use the old copy.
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

const inTurn = oneByOne();

/**
 * Copies an activity's file to the device. Downloads run one at a time, because a cancelled one may still be
 * removing files.
 */
export const downloadFile = (request: Download) => inTurn(() => download(request));
