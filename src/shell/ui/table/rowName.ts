import { valueAt } from './listRows';
import type { RowExtras, TableProps } from './types';

/** Ids in this format are left out, because they mean nothing to people and take long to read out. */
const GUID = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;

/** Short name of a row, for the accessible names of its controls and for questions such as "Delete Ana?". */
export function rowName<Row extends object>(
  row: Row,
  { columns, keyField = '', nameField }: Pick<TableProps<Row>, 'columns' | 'keyField' | 'nameField'>,
): string {
  const [first = '', ...others] = Object.keys(columns);
  // `helpInRow` shows a help button beside the row's name, so the column `colKey` contains the name.
  // A text that no column shows is an internal code.
  const isCode = !(keyField in columns) && typeof valueAt(row, keyField) === 'string';
  const fields = nameField
    ? [isCode ? '' : keyField, nameField]
    : [first, (row as RowExtras).helpInRow?.colKey, ...others];
  return [...new Set(fields)]
    .map((field) => valueAt(row, field ?? ''))
    .filter((value) => typeof value === 'number' || (typeof value === 'string' && !GUID.test(value)))
    .slice(0, 2)
    .join(' ');
}
