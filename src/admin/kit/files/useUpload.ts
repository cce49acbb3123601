import { useEffect, useState } from 'react';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { type FileUploadRequest, postFileManager } from '~/core/files/fileManager';
import { logFailure } from '~/core/log';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { askToReplace } from './askToReplace';
import { compressFile, convertFileToPdf } from './fileServices';
import { storedName } from './storedName';
import { zipFileToBlob } from './zipFileToBlob';

export interface MediaSelection {
  filename: string;
  /** path below the company's folder */
  path: string;
  url: string;
  /** whether the file was uploaded just now */
  isNew?: boolean;
}

export interface UploadOptions {
  /** path below the company's folder */
  path: string;
  extensions?: readonly string[];
  /** fixed name for the stored file, such as "logo.png"; by default, the name is unique */
  filename?: string;
  /** start of the unique name, instead of the file's own name */
  called?: string;
  /** true to store the file under its own name; if that would replace another file, people are asked first */
  keepsName?: boolean;
  /** extension that replaces the file's own in the stored name */
  convertToFormat?: string;
  enableCompression?: boolean;
  /** also stores the file in a ZIP archive */
  zipAndUpload?: boolean;
  /** tells the service to unpack an archive */
  unzip?: boolean;
  /** looks into a chosen file, and returns the translation key of an error if it must not be uploaded */
  findFault?: (file: File) => Promise<string | undefined>;
  /**
   * replaces the usual upload, for a course that consists of several files; resolves to the folder with all
   * of them
   */
  publish?: (upload: Transfer) => AppThunk<Promise<string>>;
}

/**
 * A file to upload, with its name, a function that shows the progress, and a signal that cancels the upload.
 */
export type Transfer = Pick<FileUploadRequest, 'file' | 'filename' | 'onUploadProgress' | 'signal'>;

/** 1 for preparing the file, 2 for uploading it, 3 for done. */
type UploadStep = 1 | 2 | 3;

/**
 * Uploads a file to the company's folder. After a failure, which a notice reports, people can try again.
 * Leaving the screen cancels the upload.
 */
export function useUpload(options: UploadOptions, onStored: (file: MediaSelection) => void) {
  const { path, extensions, enableCompression, zipAndUpload, unzip, publish } = options;
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const [progress, setProgress] = useState<{ step: UploadStep; percentage: number }>();
  const [leaving] = useState(() => new AbortController());
  useEffect(() => () => leaving.abort(), [leaving]);
  const tell = (step: UploadStep, share: number) =>
    setProgress({ step, percentage: Math.round(100 * share) });

  /** Another attempt uses the same name, since the first one may have stored the file after all. */
  const [names] = useState(() => new WeakMap<File, string>());

  /** Resolves to the folder of the stored file. */
  async function store(file: Blob, filename: string): Promise<string> {
    const onUploadProgress = (share: number) => tell(2, share);
    const transfer: Transfer = { file, filename, onUploadProgress, signal: leaving.signal };
    if (publish) return dispatch(publish(transfer));
    const upload = { ...transfer, customerId, path, unzip, extensions: extensions?.join(',') };
    // The progress bar replaces the usual notices.
    await dispatch(postFileManager(upload, { isInPassing: true }));
    return path;
  }

  async function send(chosen: File) {
    tell(enableCompression ? 1 : 2, 0);
    try {
      const file = enableCompression ? await dispatch(compressFile(chosen)) : chosen;
      if (leaving.signal.aborted) return;
      const { filename: fixed, convertToFormat, called, keepsName } = options;
      const name = names.get(chosen) ?? storedName(file.name, { fixed, convertToFormat, called, keepsName });
      if (keepsName && !(await dispatch(askToReplace(path, name)))) return setProgress(undefined);
      names.set(chosen, name);
      const folder = await store(file, name);
      if (zipAndUpload) {
        const archive = `${name.replace(/\.[^.]*$/, '')}.zip`;
        await store(await zipFileToBlob(name, file), archive);
      }
      tell(3, 1);
      onStored({
        filename: name,
        path: folder,
        url: storedFileAddress(`${customerId}/${folder}`, name),
        isNew: true,
      });
    } catch (error) {
      if (leaving.signal.aborted) return;
      logFailure(error);
      setProgress(undefined);
    }
  }

  async function sendAsPdf(chosen: File) {
    tell(1, 0);
    try {
      await send(await dispatch(convertFileToPdf(chosen, (share) => tell(1, share))));
    } catch (error) {
      logFailure(error);
      setProgress(undefined);
      throw error;
    }
  }
  return { progress, send, sendAsPdf };
}
