import type { CSSProperties } from 'react';
import { classNames } from '../display/classNames';
import { columnOf } from './columnKeys';
import { valueAt } from './listRows';
import type { TableProps } from './types';

function isOffer(columns: object, key: string) {
  const column = columnOf(columns, key);
  return ['editButton', 'addButton'].includes(key) || Boolean(column?.isOffer || column?.iconType);
}

/** The field that people know the rows by; the first one unless the caller says so. */
const nameFieldOf = <Row extends object>({ columns, nameField }: TableProps<Row>) =>
  nameField ?? Object.keys(columns)[0];

/**
 * How a column's cells stand in the table. The last columns, as far as they offer something, keep their place at its end
 * however far that lies beside the window: `--after` says how many such cells follow.
 */
export function cellProps<Row extends object>(table: TableProps<Row>, keys: string[], key: string) {
  const { columns } = table;
  const place = keys.indexOf(key);
  const column = columnOf(columns, key);
  const keepsPlace = keys.slice(place).every((one) => isOffer(columns, one));
  return {
    className: classNames(
      key === nameFieldOf(table) && 'TableRow__name',
      keepsPlace && 'TableRow__offer',
      keepsPlace && !column?.isOffer && 'TableRow__offer--icon',
    ),
    style: keepsPlace ? ({ '--after': keys.length - 1 - place } as CSSProperties) : undefined,
  };
}

/** The column's title, for a value that stands below others instead of below it. */
export function titleOf<Row extends object>(table: TableProps<Row>, key: string, row: Row) {
  const label = columnOf(table.columns, key)?.label;
  const value = valueAt(row, key);
  const isEmpty = value === undefined || value === null || value === '';
  return key === nameFieldOf(table) || isEmpty || typeof label !== 'string' ? undefined : label;
}
