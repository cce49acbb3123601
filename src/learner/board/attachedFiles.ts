import { appConfig } from '~/core/config';
import { postFileManager } from '~/core/files/fileManager';
import { fileExtension, readableFileName, uniqueFileName } from '~/core/files/fileNames';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';

const SEPARATOR = '|';

/** The addresses of stored files, from the text in which a record keeps them. */
export const splitFiles = (files: string | null | undefined) => files?.split(SEPARATOR).filter(Boolean) ?? [];

/** Left out of the record when there are none. */
export const joinFiles = (addresses: string[]) => addresses.join(SEPARATOR) || undefined;

/** Stands before the name that the file had on its author's device. */
const UNIQUE_PART = /^\d+_\d{13}_/;
const MAX_LENGTH = 85;

/** A stored file's name for people to read. */
export function attachmentName(address: string) {
  const name = readableFileName(address).replace(UNIQUE_PART, '');
  return name.length > MAX_LENGTH ? `${name.slice(0, MAX_LENGTH - 3)}...` : name;
}

/** The address of each stored file, so that another try sends only those that failed. */
const stored = new WeakMap<File, string>();

/** Stores files in a folder of the company's, where no other has their names; resolves with their addresses. */
export const storeFiles =
  (folder: string, files: File[]): AppThunk<Promise<string[]>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    for (const file of files) {
      if (stored.has(file)) continue;
      const filename = `${uniqueFileName(String(userId))}_${file.name}`;
      const upload = { customerId, path: folder, extensions: fileExtension(file.name), file, filename };
      // What the files belong to tells that it is saved.
      await dispatch(postFileManager(upload, { silent: true, errorKey: 'vyx.board.filenotsent' }));
      const address = [appConfig().s3.BASE_BUCKET_URL, customerId, folder, encodeURIComponent(filename)];
      stored.set(file, address.join('/'));
    }
    return files.map((file) => stored.get(file) ?? '');
  };
