import type { RowExtras, RowKey, SelectedRow } from './types';

/** Key of each row in the selection: the value of its key field, or its position in the list. */
export function rowKeys<Row extends object>(rows: Row[], keyField: string | undefined): Map<Row, RowKey> {
  const own = (row: Row) =>
    keyField ? (row as Record<string, RowKey | null | undefined>)[keyField] : undefined;
  return new Map(
    rows.map((row, place) => {
      const key = own(row);
      return [row, key === undefined || key === null || key === '' ? place : key];
    }),
  );
}

export const selectRows = <Row extends object>(rows: Row[], keys: Map<Row, RowKey>): SelectedRow<Row>[] =>
  rows.map((row) => ({ ...row, key: keys.get(row)! }));

export const isSelectable = ({ canBeSelected }: RowExtras) => canBeSelected !== false;
