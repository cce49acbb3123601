import writeExcelFile from 'write-excel-file/browser';

type Cell = string | number | boolean | null | undefined;
export type SheetRow = Record<string, Cell>;

/** Greatest width of a column, in characters. */
const WIDEST = 60;

/** Width of a column's longest text, in characters. */
const widthOf = (column: string, rows: SheetRow[]) =>
  rows.reduce((width, row) => Math.max(width, String(row[column] ?? '').length), column.length) + 2;

/** Creates a spreadsheet with a column for each field of the rows. */
export function sheetFile(rows: SheetRow[]): Promise<Blob> {
  const columns = Object.keys(rows[0] ?? {});
  const cells = rows.map((row) => columns.map((column) => row[column] ?? null));
  const widths = columns.map((column) => ({ width: Math.min(widthOf(column, rows), WIDEST) }));
  return writeExcelFile([columns, ...cells], { sheet: 'Sheet1', columns: widths }).toBlob();
}
