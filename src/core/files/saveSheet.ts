import { tellFailure } from '../http/failureMessages';
import type { AppThunk } from '../store/store';
import { saveFile } from './saveFile';

type Cell = string | number | boolean | null | undefined;

/** In characters; what is longer still runs on over the next column, or is cut. */
const WIDEST = 60;

/** As wide as its longest text. */
const widthOf = (column: string, rows: Record<string, Cell>[]) =>
  rows.reduce((width, row) => Math.max(width, String(row[column] ?? '').length), column.length) + 2;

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
      const widths = columns.map((column) => ({ width: Math.min(widthOf(column, rows), WIDEST) }));
      const file = writeExcelFile([columns, ...cells], { sheet: 'Sheet1', columns: widths });
      saveFile(await file.toBlob(), fileName);
    } catch (error) {
      console.error(error);
      await dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
    }
  };
