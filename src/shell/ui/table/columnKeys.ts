import type { TableColumn, TableProps } from './types';

/** Columns that the table draws itself. `Dispensado` is a column of the data that works like `checkbox`. */
export const CHECKBOX_COLUMNS = ['checkbox', 'Dispensado'];

/** A column by a name that may be one of the table's own. */
export const columnOf = (columns: object, key: string): TableColumn | undefined =>
  (columns as Record<string, TableColumn | undefined>)[key];

/** The columns of a row, or of the header, in their order on the page. */
export function columnKeys<Row extends object>(props: TableProps<Row>, row?: object): string[] {
  const { columns, hasRadio, hasCheckbox, hasEditButton, onAddChild, hasCustom } = props;
  return [
    hasRadio && 'radio',
    hasCheckbox && 'checkbox',
    ...Object.keys(columns),
    hasEditButton && 'editButton',
    onAddChild && 'addButton',
    row && hasCustom && 'custom',
  ].filter((key) => typeof key === 'string');
}
