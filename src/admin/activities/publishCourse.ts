import { SCORM_PACKAGE_FOLDER } from '~/core/course/deviceFolders';
import { SCORM_PLAYER_ZIP_PATH } from '~/core/course/playerArchive';
import { type FileUploadRequest, postFileManager } from '~/core/files/fileManager';
import { fileExtension } from '~/core/files/fileNames';
import { fetchBlob } from '~/core/files/remoteFiles';
import { tellFailure } from '~/core/requests/failureMessages';
import type { SaveNotices } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import type { Transfer } from '../kit/files/useUpload';

const MANIFEST = 'imsmanifest.xml';
const NO_PACKAGE = 'vyx.admin.ActivityFormScorm.NoPackage';
const NO_PLAYER = 'vyx.admin.ActivityFormKordexIFrame.MessageErrorUploadScorm';

/**
 * Whether a ZIP file contains a course manifest in the place where the page that plays courses looks for it.
 */
export async function isPackage(archive: Blob): Promise<boolean> {
  const { BlobReader, ZipReader } = await import('@zip.js/zip.js');
  const entries = await new ZipReader(new BlobReader(archive)).getEntries().catch(() => []);
  return entries.some(({ filename }) => filename === MANIFEST);
}

/** Translation key of the error if a ZIP file contains no course. Other archives can't be checked here. */
export const packageFault = async (file: File) =>
  fileExtension(file.name) !== 'zip' || (await isPackage(file)) ? undefined : NO_PACKAGE;

/** Address of the page that plays the course in a package. */
export const playerPageOf = (packageAddress: string) => new URL('../scormplayer.html', packageAddress).href;

/** Folders of packages whose upload failed; another attempt uses the same folder. */
const begun = new WeakMap<Blob, string>();

const newFolder = () => `cursos/scorm${Date.now().toString(16)}`;

/**
 * Uploads the page that plays courses and the course package, and resolves to the package's folder. Each
 * course gets a new folder, because learners may still use the old one.
 */
export const publishCourse =
  ({ signal, ...course }: Transfer): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const folder = begun.get(course.file) ?? newFolder();
    begun.set(course.file, folder);
    const unpack = (upload: Omit<FileUploadRequest, 'customerId'>, notices?: SaveNotices) => {
      const extensions = FILE_EXTENSIONS.compressedFile.extensions.join(',');
      const archive = { ...upload, customerId, extensions, unzip: true, signal };
      return dispatch(postFileManager(archive, { silent: true, isInPassing: true, ...notices }));
    };

    const player = await fetchBlob(SCORM_PLAYER_ZIP_PATH, { signal }).catch(async (error: unknown) => {
      if (!signal?.aborted) await dispatch(tellFailure(error, NO_PLAYER));
      throw error;
    });
    await unpack({ path: folder, file: player, filename: 'arquivo.zip' }, { errorKey: NO_PLAYER });
    const packageFolder = `${folder}/${SCORM_PACKAGE_FOLDER}`;
    await unpack({ ...course, path: packageFolder });
    begun.delete(course.file);
    return packageFolder;
  };
