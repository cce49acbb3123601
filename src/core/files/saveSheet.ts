import { chunk } from 'es-toolkit';
import { tellFailure } from '../http/failureMessages';
import type { AppThunk } from '../store/store';
import { saveFile } from './saveFile';
import type { SheetRow } from './sheetFile';

/** So many rows are handed over at a time, between which the page goes on. */
const PART = 1000;

const pause = () => new Promise((resolve) => setTimeout(resolve, 0));

/** Has the file written beside the page, which a long list would hold up for seconds. */
async function writeBeside(rows: SheetRow[]): Promise<Blob> {
  const worker = new Worker(new URL('./sheetWorker.ts', import.meta.url), { type: 'module' });
  const answer = new Promise<Blob>((resolve, reject) => {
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
    return await answer;
  } finally {
    worker.terminate();
  }
}

/**
 * Hands a spreadsheet to the browser's downloads, with a column for each field of the rows, headed by its name. What
 * writes it is fetched with the first export.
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
