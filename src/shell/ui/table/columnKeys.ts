import type { CSSProperties } from 'react';
import type { TableColumn, TableProps } from './types';

/** Columns that the table draws itself. `Dispensado` is a column of the data that works like `checkbox`. */
export const CHECKBOX_COLUMNS = ['checkbox', 'Dispensado'];

/** A column by a name that may be one of the table's own. */
export const columnOf = (columns: object, key: string): TableColumn | undefined =>
  (columns as Record<string, TableColumn | undefined>)[key];

const isOffer = (columns: object, key: string) => {
  const column = columnOf(columns, key);
  return ['editButton', 'addButton'].includes(key) || Boolean(column?.isOffer || column?.iconType);
};

/**
 * The last columns of a table, as far as they offer something: each keeps its place at the table's end, however far that
 * lies beside the window. Gives a cell's class and how many such cells come after it.
 */
export function offerProps(columns: object, keys: string[], key: string) {
  const place = keys.indexOf(key);
  if (!keys.slice(place).every((one) => isOffer(columns, one))) return {};
  return {
    className: columnOf(columns, key)?.isOffer ? 'TableRow__offer' : 'TableRow__offer TableRow__offer--icon',
    style: { '--after': keys.length - 1 - place } as CSSProperties,
  };
}

/** The columns of a row, or of the header, in their order on the page. */
export function columnKeys<Row extends object>(
  props: TableProps<Row>,
  row?: { roundType?: string },
): string[] {
  const { columns, hasRadio, hasCheckbox, hasEditButton, onAddChild, hasCustom } = props;
  const isLink = row?.roundType === 'link';
  return [
    hasRadio && 'radio',
    hasCheckbox && 'checkbox',
    ...Object.keys(columns).filter((key) => !isLink || key !== 'genericButtonDuplicateToTracks'),
    hasEditButton && 'editButton',
    onAddChild && 'addButton',
    row && hasCustom && 'custom',
  ].filter((key) => typeof key === 'string');
}
