import { valueAt } from './listRows';
import type { RowExtras, TableProps } from './types';

/** An id that tells people nothing, and takes long to be read out. */
const GUID = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;

/** A few words that tell a row from the others, for the names of its controls and for questions about it. */
export function rowName<Row extends object>(
  row: Row,
  { columns, keyField = '', nameField }: Pick<TableProps<Row>, 'columns' | 'keyField' | 'nameField'>,
): string {
  const [first = '', ...others] = Object.keys(columns);
  // Help stands beside a record's own name.
  const fields = nameField ? [keyField, nameField] : [first, (row as RowExtras).helpInRow?.colKey, ...others];
  return [...new Set(fields)]
    .map((field) => valueAt(row, field ?? ''))
    .filter((value) => typeof value === 'number' || (typeof value === 'string' && !GUID.test(value)))
    .slice(0, 2)
    .join(' ');
}
