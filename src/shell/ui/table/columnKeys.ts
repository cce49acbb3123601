import type { TableColumn, TableProps } from './types';

/** Columns with checkboxes, which the table renders itself. `Dispensado` also exists in the data. */
export const CHECKBOX_COLUMNS = ['checkbox', 'Dispensado'];

/** Finds a column's settings. Undefined for the table's own columns. */
export const columnOf = (columns: object, key: string): TableColumn | undefined =>
  (columns as Record<string, TableColumn | undefined>)[key];

/** Keys of all columns in their order, including the table's own. */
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
