import { createSelector } from '@reduxjs/toolkit';
import { FILE_PATIENCE_MS } from '../http/httpClients';
import { defineLoad } from '../requests/defineLoad';
import { handleRequestError, type SaveNotices, save, tellSaved } from '../requests/saves';
import { selectResults } from '../store/entities';
import type { AppThunk, StoreState } from '../store/store';

/** A file or folder in the company's own folder. Folders have no file name. */
export interface FileManagerEntry {
  /** path of the file's folder, beginning with the company's own folder */
  path: string;
  filename: string;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    fileManager: ListBody<FileManagerEntry>;
  }
}

/** Loads the list of files in one of the company's folders, by default the main folder. */
export const loadFileManager = defineLoad({
  entity: 'fileManager',
  request: (customerId: string, path?: string) => ({ url: `/${customerId}/filemanager`, params: { path } }),
});

const entries = (state: StoreState) => selectResults(state, 'fileManager');

export const selectFileManagerFiles = createSelector([entries], (list) =>
  list.filter(({ filename }) => filename),
);

export const selectFileManagerFolders = createSelector([entries], (list) =>
  list
    .filter(({ filename, path }) => !filename && path.includes('/'))
    .map(({ path }) => ({ path, folderName: path.slice(path.lastIndexOf('/') + 1) }))
    .sort((one, other) => one.path.localeCompare(other.path)),
);

export interface FileUploadRequest {
  customerId: string;
  /** path of a folder within the company's own folder */
  path: string;
  file: Blob;
  filename: string;
  /** true if the service should unpack an archive */
  unzip?: boolean;
  /** accepted extensions, joined by "," */
  extensions?: string;
  onUploadProgress?: (share: number) => void;
  signal?: AbortSignal;
}

/**
 * Text after an upload. It only says that the file is stored, because the form that uses the file may still
 * be unsaved.
 */
const STORED = 'vyx.admin.MediaLibrary.Stored';

/** Uploads a file. Replaces a file with the same name. */
export function postFileManager(upload: FileUploadRequest, notices?: SaveNotices) {
  const { customerId, onUploadProgress, signal, file, ...about } = upload;
  const data = new FormData();
  for (const [name, value] of Object.entries({ customerId, ...about, fileName: about.filename }))
    if (value !== undefined) data.set(name, String(value));
  data.set('file', file, about.filename);
  const url = `/${customerId}/filemanager`;
  const request = { url, method: 'post', params: about, data, onUploadProgress, signal } as const;
  return save({ ...request, fileTimeout: FILE_PATIENCE_MS }, { successKey: STORED, ...notices });
}

const NOT_DELETED = 'vyx.admin.MediaLibrary.NotDeleted';

/**
 * Deletes a stored file. Some services refuse this with a response that counts as successful, but says that
 * nothing was deleted.
 */
export const deleteFileManagerAsync =
  (customerId: string, path: string, fileName: string, notify = true): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const url = `/${customerId}/filemanager/deleteFile`;
    const request = { url, method: 'delete', params: { path, fileName } } as const;
    const notices = { silent: true, isRemoval: true, errorKey: NOT_DELETED };
    const response = await dispatch(save<{ deleted?: boolean } | undefined>(request, notices));
    if (response?.deleted === false)
      return handleRequestError(new Error('The service keeps the file.'), dispatch, NOT_DELETED);
    if (notify) await dispatch(tellSaved());
  };
