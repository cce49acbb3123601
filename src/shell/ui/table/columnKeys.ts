import type { TableColumn, TableProps } from './types';

/**
 * Columns whose cells are checkboxes to select the rows. The list of exemptions calls this column
 * `Dispensado`.
 */
export const CHECKBOX_COLUMNS = ['checkbox', 'Dispensado'];

/** Finds a column's settings. Undefined for columns that the table adds itself, such as the checkboxes. */
export const columnOf = (columns: object, key: string): TableColumn | undefined =>
  (columns as Record<string, TableColumn | undefined>)[key];

/** Keys of all columns in their order, including those that the table adds itself. */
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
