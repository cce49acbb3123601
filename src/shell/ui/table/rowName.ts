import { valueAt } from './listRows';
import type { RowExtras, TableProps } from './types';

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
    .filter((value) => typeof value === 'string' || typeof value === 'number')
    .slice(0, 2)
    .join(' ');
}
