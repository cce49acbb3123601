import writeExcelFile from 'write-excel-file/browser';

type Cell = string | number | boolean | null | undefined;
export type SheetRow = Record<string, Cell>;

/** In characters; what is longer still runs on over the next column, or is cut. */
const WIDEST = 60;

/** As wide as its longest text. */
const widthOf = (column: string, rows: SheetRow[]) =>
  rows.reduce((width, row) => Math.max(width, String(row[column] ?? '').length), column.length) + 2;

/** A spreadsheet with a column for each field of the rows, headed by its name. */
export function sheetFile(rows: SheetRow[]): Promise<Blob> {
  const columns = Object.keys(rows[0] ?? {});
  const cells = rows.map((row) => columns.map((column) => row[column] ?? null));
  const widths = columns.map((column) => ({ width: Math.min(widthOf(column, rows), WIDEST) }));
  return writeExcelFile([columns, ...cells], { sheet: 'Sheet1', columns: widths }).toBlob();
}
