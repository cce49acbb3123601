import { appConfig } from '~/core/config';
import { postFileManager } from '~/core/files/fileManager';
import { fileExtension, readableFileName, uniqueFileName } from '~/core/files/fileNames';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { shorten } from '~/core/texts/texts';

const SEPARATOR = '|';

/** Splits the text in which a question, an answer or a comment stores the addresses of its files. */
export const splitFiles = (files: string | null | undefined) => files?.split(SEPARATOR).filter(Boolean) ?? [];

/** Joins the addresses of files. Undefined without files, so that the saved post has no such field. */
export const joinFiles = (addresses: string[]) => addresses.join(SEPARATOR) || undefined;

/** Prefix that makes a stored file's name unique. */
const UNIQUE_PART = /^\d+_\d{13}_/;
const MAX_LENGTH = 85;

export const attachmentName = (address: string) =>
  shorten(readableFileName(address).replace(UNIQUE_PART, ''), MAX_LENGTH);

/** Addresses of files already stored, so that another try sends only those that failed. */
const stored = new WeakMap<File, string>();

/** Stores files under unique names in one of the company's folders, and resolves with their addresses. */
export const storeFiles =
  (folder: string, files: File[]): AppThunk<Promise<string[]>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    for (const file of files) {
      if (stored.has(file)) continue;
      const filename = `${uniqueFileName(String(userId))}_${file.name}`;
      const upload = { customerId, path: folder, extensions: fileExtension(file.name), file, filename };
      // A stored file gets no notice of its own, because the saved post gets one.
      await dispatch(postFileManager(upload, { silent: true, errorKey: 'vyx.board.filenotsent' }));
      const address = [appConfig().s3.BASE_BUCKET_URL, customerId, folder, encodeURIComponent(filename)];
      stored.set(file, address.join('/'));
    }
    return files.map((file) => stored.get(file) ?? '');
  };
