/*
 * Lists, cancels and adds spreadsheets in the import queue through thunks that take the customer
 * from the signed-in identity. An upload has two steps: the service first gives an address, then
 * the file goes there. `sendImport` wraps these steps in `sendOnce` and uses the queue itself to
 * tell whether an earlier try got through.
 */
import { maxBy } from 'es-toolkit';
import { FILE_PATIENCE_MS, serverlessRequest } from '~/core/http/httpClients';
import { sendRequest } from '~/core/http/sendRequest';
import type { ImportRowErrors } from '~/core/jobs/imports';
import { sendOnce } from '~/core/requests/sendOnce';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { selectUser } from '~/core/user/user';

/** A spreadsheet in the import queue. */
export interface ImportJob {
  id: string;
  jobStatus: 'waiting' | 'inprogress' | 'success' | 'failed' | 'aborted';
  createdAt: string;
  importType: string;
  userName: string;
  payload?: {
    rowsProcessed?: number;
    rowsFailed?: number;
    message?: string;
    details?: ImportRowErrors[];
    /** reason why the whole import failed */
    error?: unknown;
  };
}

export const isAtWork = ({ jobStatus }: ImportJob) => jobStatus === 'waiting' || jobStatus === 'inprogress';

interface QueueFilters {
  importType?: string;
  jobStatus?: string;
  isWhole?: boolean;
}

export const FIRST_JOBS = 10;
const ALL_JOBS = 999;

/** Loads the imports of the signed-in administrator. */
export const fetchImportQueue =
  ({ importType = '', jobStatus = '', isWhole }: QueueFilters = {}): AppThunk<Promise<ImportJob[]>> =>
  async (_, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    // Asks for ten jobs at most by default, and for up to 999 with `isWhole`.
    const params = { limit: isWhole ? ALL_JOBS : FIRST_JOBS, userId, importType, jobStatus };
    const url = `/misc/${customerId}/import/queue`;
    const { data } = await serverlessRequest<{ results?: ImportJob[] }>({ url, params }, getState);
    // A response without results counts as an empty queue.
    return data.results ?? [];
  };

export const abortImport =
  (id: string): AppThunk<Promise<void>> =>
  async (_, getState) => {
    const { customerId } = selectIdentity(getState());
    // Encoding keeps an id that contains a slash within one segment of the path.
    const url = `/misc/${customerId}/import/job/${encodeURIComponent(id)}`;
    await serverlessRequest({ url, method: 'delete' }, getState);
  };

/**
 * Stands in when the browser can't tell the type and `file.type` is empty.
 */
const SHEET_TYPE = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

const putFile =
  (importType: string, file: File, onProgress: (share: number) => void): AppThunk<Promise<true>> =>
  async (_, getState) => {
    // The service returns an address for the upload that accepts only a file of this type.
    const file_type = file.type || SHEET_TYPE;
    const params = { import_type: importType, user_name: selectUser(getState()).name, file_type };
    const { data } = await serverlessRequest<{ url: string }>(
      { url: 'misc/import/signedurl', params },
      getState,
    );
    await sendRequest(data.url, {
      ...{ url: data.url, method: 'put', data: file, headers: { 'content-type': file_type } },
      onUploadProgress: onProgress,
      fileTimeout: FILE_PATIENCE_MS,
    });
    return true;
  };

/**
 * Uploads a spreadsheet, which adds it to the import queue. After a lost response the queue is checked first,
 * so that no row is imported twice.
 */
export const sendImport = (importType: string, file: File, onProgress: (share: number) => void) => {
  // Gives the id of the latest job of this type, or an empty string if there is none, so that the
  // very first import can be noticed too.
  const newest = (): AppThunk<Promise<string>> => async (dispatch) => {
    const jobs = await dispatch(fetchImportQueue({ importType }));
    return maxBy(jobs, ({ createdAt }) => Date.parse(createdAt))?.id ?? '';
  };
  // Name, size and change time identify the file here, so a spreadsheet that was edited and saved
  // counts as another one.
  return sendOnce<true, string>({
    name: `import ${importType}`,
    what: `${file.name} ${file.size} ${file.lastModified}`,
    isKept: true,
    before: newest,
    // If the newest id was `a` before the upload and is still `a`, no import has appeared and the
    // result is undefined; if it is now `b`, the result is true, the same as from `putFile`.
    find: (before) => async (dispatch) => ((await dispatch(newest())) === before ? undefined : true),
    send: () => putFile(importType, file, onProgress),
  });
};
