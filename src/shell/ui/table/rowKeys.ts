import type { RowExtras, RowKey, SelectedRow } from './types';

/** What each row is known by in the selection: its key field, or its place in the whole list without one. */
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
