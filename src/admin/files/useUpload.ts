import { useEffect, useState } from 'react';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { type FileUploadRequest, postFileManager } from '~/core/files/fileManager';
import { getGeneralCatchError } from '~/core/http/errors';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { compressFile, convertFileToPdf } from './fileServices';
import { storedName } from './storedName';
import { zipFileToBlob } from './zipFileToBlob';

/** A chosen stored file. */
export interface MediaSelection {
  filename: string;
  /** folder below the company's */
  path: string;
  url: string;
  /** it was uploaded just now */
  isNew?: boolean;
}

export interface UploadOptions {
  /** folder below the company's */
  path: string;
  extensions?: readonly string[];
  /** the name that the record wants for its file; without one the file gets a name that no other has */
  filename?: string;
  /** begins that name in place of the file's own */
  called?: string;
  /** an ending that replaces the file's own in the stored name */
  convertToFormat?: string;
  enableCompression?: boolean;
  /** stores the file in an archive, too */
  zipAndUpload?: boolean;
  /** has the service unpack an archive */
  unzip?: boolean;
  /** key of what keeps a chosen file from being sent, where that takes a look into it */
  findFault?: (file: File) => Promise<string | undefined>;
  /** stores a file with all that belongs to it, and gives its folder; without it, the file goes to `path` */
  publish?: (upload: Transfer) => AppThunk<Promise<string>>;
}

/** A file on its way, wherever it goes. */
export type Transfer = Pick<FileUploadRequest, 'file' | 'filename' | 'onUploadProgress' | 'signal'>;

/** 1 while the file is prepared, 2 while it is stored, 3 once it is there. */
export type UploadStep = 1 | 2 | 3;

/**
 * Uploads a file to the company's folder. After a failure, which shows a notice, it can be sent again. Leaving the
 * screen aborts it.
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

  /** A file that is sent again takes its own place: it may have arrived the first time. */
  const [names] = useState(() => new WeakMap<File, string>());

  /** Gives the folder in which the file lies then. */
  async function store(file: Blob, filename: string): Promise<string> {
    const onUploadProgress = (share: number) => tell(2, share);
    const transfer: Transfer = { file, filename, onUploadProgress, signal: leaving.signal };
    if (publish) return dispatch(publish(transfer));
    const upload = { ...transfer, customerId, path, unzip, extensions: extensions?.join(',') };
    // The bar shows how far it is.
    await dispatch(postFileManager(upload, { isInPassing: true }));
    return path;
  }

  async function send(chosen: File) {
    tell(enableCompression ? 1 : 2, 0);
    try {
      const file = enableCompression ? await dispatch(compressFile(chosen)) : chosen;
      if (leaving.signal.aborted) return;
      const { filename: fixed, convertToFormat, called } = options;
      const name = names.get(chosen) ?? storedName(file.name, { fixed, convertToFormat, called });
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
      getGeneralCatchError(error);
      setProgress(undefined);
    }
  }

  async function sendAsPdf(chosen: File) {
    tell(1, 0);
    try {
      await send(await dispatch(convertFileToPdf(chosen, (share) => tell(1, share))));
    } catch (error) {
      getGeneralCatchError(error);
      setProgress(undefined);
      throw error;
    }
  }
  return { progress, send, sendAsPdf };
}
