import { tellFailure } from '../http/failureMessages';
import type { AppThunk } from '../store/store';
import { saveFile } from './saveFile';

type Cell = string | number | boolean | null | undefined;

/**
 * Hands a spreadsheet to the browser's downloads, with a column for each field of the rows, headed by its name. What
 * writes it is fetched with the first export.
 */
export const saveSheet =
  (rows: Record<string, Cell>[], fileName: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      const { default: writeExcelFile } = await import('write-excel-file/browser');
      const columns = Object.keys(rows[0] ?? {});
      const cells = rows.map((row) => columns.map((column) => row[column] ?? null));
      saveFile(await writeExcelFile([columns, ...cells], { sheet: 'Sheet1' }).toBlob(), fileName);
    } catch (error) {
      console.error(error);
      await dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
    }
  };
