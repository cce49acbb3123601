import type { ChangeEvent, ComponentType, FocusEvent, MouseEvent, ReactNode } from 'react';
import type { EditorCommand } from '~/data/editorCommands';
import type { EditorParam } from '~/data/editorParams';

/**
 * A fixed text, or texts with conditions on the cell's value. The last matching entry applies: `[{
 * 'label-danger': { equal: 0 } }, { 'label-light': { notequal: 0 } }]`.
 */
export type CellRule = string | Record<string, { equal?: unknown; notequal?: unknown }>[];

export interface TableColumn {
  label?: ReactNode;
  /** title beside the value on cards, by default `label`; empty for values that are clear without a title */
  cardTitle?: string;
  /** class of the cell's content */
  customClass?: CellRule;
  /** icon shown instead of the value; turns the cell into a button */
  iconType?: CellRule;
  tooltipOn?: CellRule;
  /** tooltip while the button is disabled */
  tooltipOff?: CellRule;
  /** turns the value into a button, unless the text is empty or the cell has an icon */
  enableAction?: CellRule;
  /** name of a field of the row; while its value means "off", the button is hidden */
  visibilityDependence?: CellRule;
  /** name of a field of the row; while its value means "off", the button is disabled */
  disableDependence?: CellRule;
  /** shows the value as a date in the person's language, with or without the time */
  date?: 'day' | 'time';
  /** false keeps the column's texts on one line */
  wrap?: boolean;
  /** the column contains actions and stays visible at the right edge of a wide table */
  isOffer?: boolean;
  /** component shown instead of the value; gets all further settings of the column as props */
  component?: ComponentType<never>;
  clickHandler?: (event: MouseEvent, row: never) => void;
  onChange?: (event: ChangeEvent, row: never) => void;
  onBlur?: (event: FocusEvent, row: never) => void;
  /** names of fields of the row; `component` gets the values of these fields as `initialValue` and `value` */
  initialValue?: string;
  value?: string;
  /** the component keeps its own value, so it doesn't get the value of the row */
  allowValueEdition?: boolean;
  [setting: string]: unknown;
}

type FieldsOf<Value> = Value extends readonly unknown[]
  ? never
  : Value extends object
    ? keyof Value & string
    : never;

/** Name of a row's field, or of a field in a nested record (`record.field`). */
export type ColumnName<Row> = {
  [Field in keyof Row & string]: Field | `${Field}.${FieldsOf<NonNullable<Row[Field]>>}`;
}[keyof Row & string];

/** Columns by the name of the row's field, in the order of the table. */
export type TableColumns<Row extends object> = { [Name in ColumnName<Row>]?: TableColumn };

export type RowKey = string | number;

export type SelectedRow<Row extends object> = Row & { key: RowKey };

/** Fields of a row that the table reads in addition to the columns. */
export interface RowExtras {
  /** identifies the row while people drag it */
  id?: RowKey | null;
  /** makes the row a child, shown only while the row with this id is selected */
  colapseParent?: { id: RowKey } | null;
  /** false excludes the row from the selection */
  canBeSelected?: boolean;
  roundType?: string;
  /** element shown before the value in the column `colKey` */
  helpInRow?: { colKey?: string; column?: string; help?: ReactNode };
  /** a button after each value of the row */
  onAddBtn?: { onClick?: (event: MouseEvent) => void; label?: ReactNode; className?: string };
  /** content of the column `custom` */
  custom?: ReactNode;
}

export interface SortState {
  key: string;
  order: 'asc' | 'desc';
}

/** Filter texts by column. */
export type FilterState = Record<string, string>;

type RowAction<Row> = (event: MouseEvent, row: Row, columnKey?: string) => void;

export interface TableProps<Row extends object> {
  data: Row[];
  columns: TableColumns<Row>;
  /** field that identifies rows in the selection; by default, their position identifies them */
  keyField?: string;
  /** field with the row's name */
  nameField?: string;
  testId?: string;
  hasCheckbox?: boolean;
  hasRadio?: boolean;
  /** initially selected rows; later changes count only if the list becomes empty or is filled again */
  rowsChecked?: SelectedRow<Row>[];
  /** keeps rows selected that are no longer in `data` */
  keepsSelection?: boolean;
  onSelectedChange?: (selection: SelectedRow<Row>[]) => void;
  /** a click on a row opens the editor that `editCmd` names */
  hasEditButton?: boolean;
  editCmd?: EditorCommand;
  /** parameters of the editor's address: numbers, names of row fields, or plain texts */
  editParams?: Partial<Record<EditorParam, string | number>>;
  /** called before the editor opens */
  clickHandler?: () => void;
  onAddChild?: RowAction<Row>;
  titleOnAddChild?: string;
  /** called when people click a cell's icon, or a value that is a button */
  genericAction?: RowAction<Row>;
  /** called when people click a cell's bin icon */
  deletePermanentlyAction?: RowAction<Row>;
  hasCustom?: boolean;
  allowSort?: boolean;
  /** called with the sorted and filtered rows of all pages */
  onSort?: (rows: Row[]) => void;
  /** only shows rows that contain this text; hidden rows stay selected */
  searchText?: string;
  allowFilter?: boolean;
  onFilter?: (rows: Row[]) => void;
  allowDragDrop?: boolean;
  /** called with all rows in their new order */
  onDragDrop?: (rows: Row[]) => void;
  /** called for moves beyond the first or last row, if there are further pages */
  onStepOut?: (row: Row, direction: -1 | 1) => void;
  /** rows per page; by default all rows are on one page */
  pageCount?: number;
}
