import { chunk } from 'es-toolkit';
import { tellFailure } from '../requests/failureMessages';
import type { AppThunk } from '../store/store';
import { saveFile } from './saveFile';
import type { SheetRow } from './sheetFile';

/** Number of rows sent to the worker at once. Between two portions, the page can react to clicks. */
const PART = 1000;

const pause = () => new Promise((resolve) => setTimeout(resolve, 0));

/** Creates the file in a worker, because long lists would block the page for seconds. */
async function writeBeside(rows: SheetRow[]): Promise<Blob> {
  const worker = new Worker(new URL('./sheetWorker.ts', import.meta.url), { type: 'module' });
  const response = new Promise<Blob>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<Blob | string>) =>
      data instanceof Blob ? resolve(data) : reject(new Error(data));
    worker.onerror = ({ message }) =>
      reject(new Error(message || 'The file that writes spreadsheets is missing.'));
  });
  try {
    for (const part of chunk(rows, PART)) {
      worker.postMessage(part);
      await pause();
    }
    worker.postMessage(null);
    return await response;
  } finally {
    worker.terminate();
  }
}

/**
 * Downloads a spreadsheet with a column for each field of the rows. The code that writes it loads with the
 * first export.
 */
export const saveSheet =
  (rows: SheetRow[], fileName: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      const hasWorkers = typeof Worker !== 'undefined';
      saveFile(
        await (hasWorkers ? writeBeside(rows) : (await import('./sheetFile')).sheetFile(rows)),
        fileName,
      );
    } catch (error) {
      console.error(error);
      await dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
    }
  };
