import type { CSSProperties } from 'react';
import { classNames } from '../display/classNames';
import { columnOf } from './columnKeys';
import { valueAt } from './listRows';
import type { TableProps } from './types';

function isOffer(columns: object, key: string) {
  const column = columnOf(columns, key);
  return ['editButton', 'addButton'].includes(key) || Boolean(column?.isOffer || column?.iconType);
}

/** Key of the column with the row's name, by default the first one. */
const nameFieldOf = <Row extends object>({ columns, nameField }: TableProps<Row>) =>
  nameField ?? Object.keys(columns)[0];

/**
 * Class and style of a column's cells. Columns with actions stay visible at the table's right edge if only
 * such columns follow.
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

/** Column title for the card layout, which shows it beside the value. */
export function titleOf<Row extends object>(table: TableProps<Row>, key: string, row: Row) {
  const column = columnOf(table.columns, key);
  const title = column?.cardTitle ?? column?.label;
  const value = valueAt(row, key);
  const isEmpty = value === undefined || value === null || value === '';
  return key === nameFieldOf(table) || isEmpty || typeof title !== 'string' ? undefined : title;
}
