import type { ChangeEvent, ComponentType, FocusEvent, MouseEvent, ReactNode } from 'react';
import type { EditorCommand } from '~/data/editorCommands';
import type { EditorParam } from '~/data/editorParams';

/**
 * A text, or a choice by the row's value in the column: the last entry whose condition holds gives its key, as in
 * `[{ 'label-danger': { equal: 0 } }, { 'label-light': { notequal: 0 } }]`.
 */
export type CellRule = string | Record<string, { equal?: unknown; notequal?: unknown }>[];

export interface TableColumn {
  label?: ReactNode;
  /** class of the cell's content */
  customClass?: CellRule;
  /** icon shown instead of the value; makes the cell an action */
  iconType?: CellRule;
  tooltipOn?: CellRule;
  /** tooltip while the cell's action is disabled */
  tooltipOff?: CellRule;
  /** a value that is not empty makes a cell without icon an action too */
  enableAction?: CellRule;
  /** name of the row's field that hides the action while it is off */
  visibilityDependence?: CellRule;
  /** name of the row's field that disables the action while it is off */
  disableDependence?: CellRule;
  /** for moments, which show as the reader's language writes them, with or without their time */
  date?: 'day' | 'time';
  /** false keeps the column's texts on one line */
  wrap?: boolean;
  /** holds what can be done with a row, as an icon does: at the end of a wide table it stays in sight */
  isOffer?: boolean;
  /** control drawn instead of the value; it also gets every further setting of the column */
  component?: ComponentType<never>;
  clickHandler?: (event: MouseEvent, row: never) => void;
  onChange?: (event: ChangeEvent, row: never) => void;
  onBlur?: (event: FocusEvent, row: never) => void;
  /** names of the row's fields that the control shows */
  initialValue?: string;
  value?: string;
  /** the control keeps its own value */
  allowValueEdition?: boolean;
  [setting: string]: unknown;
}

type FieldsOf<Value> = Value extends readonly unknown[]
  ? never
  : Value extends object
    ? keyof Value & string
    : never;

/** A field of the row, with a dot one of a record in it, or a column that the table draws itself. */
export type ColumnName<Row> =
  | { [Field in keyof Row & string]: Field | `${Field}.${FieldsOf<NonNullable<Row[Field]>>}` }[keyof Row &
      string]
  | 'Dispensado';

/** Columns by the name of the row's field, in their order on the page. */
export type TableColumns<Row extends object> = { [Name in ColumnName<Row>]?: TableColumn };

export type RowKey = string | number;

/** A selected row, with the key it is known by. */
export type SelectedRow<Row extends object> = Row & { key: RowKey };

/** What the table itself reads of a row, beside its columns. */
export interface RowExtras {
  /** tells rows apart when they are dragged */
  id?: RowKey | null;
  /** makes it a child row, drawn only while the row with this key is selected */
  colapseParent?: { id: RowKey } | null;
  /** false for one that nothing can be done to together with others */
  canBeSelected?: boolean;
  roundType?: string;
  /** something shown before the value of one column */
  helpInRow?: { colKey?: string; column?: string; help?: ReactNode };
  /** a button after each value of the row */
  onAddBtn?: { onClick?: (event: MouseEvent) => void; label?: ReactNode; className?: string };
  /** what the column `custom` shows */
  custom?: ReactNode;
}

export interface SortState {
  key: string;
  order: 'asc' | 'desc';
}

/** Filter texts by column. */
export type FilterState = Record<string, string>;

export type RowAction<Row> = (event: MouseEvent, row: Row, columnKey?: string) => void;

export interface TableProps<Row extends object> {
  data: Row[];
  columns: TableColumns<Row>;
  /** field that tells rows apart in the selection; without it their place in the list does */
  keyField?: string;
  /** field that people know the rows by */
  nameField?: string;
  testId?: string;
  hasCheckbox?: boolean;
  hasRadio?: boolean;
  /** selection to start with; a later one is taken over while there was none, and an empty one clears it */
  rowsChecked?: SelectedRow<Row>[];
  /** rows that are not in `data` for now stay selected */
  keepsSelection?: boolean;
  onSelectedChange?: (selection: SelectedRow<Row>[]) => void;
  /** a click on a row opens `editCmd` in the editor */
  hasEditButton?: boolean;
  editCmd?: EditorCommand;
  /** parameters of the editor's address: numbers, names of row fields, or plain texts */
  editParams?: Partial<Record<EditorParam, string | number>>;
  /** called before the editor opens */
  clickHandler?: () => void;
  onAddChild?: RowAction<Row>;
  titleOnAddChild?: string;
  /** action of icon cells, and of cells with `enableAction` */
  genericAction?: RowAction<Row>;
  /** action of cells whose icon is a bin */
  deletePermanentlyAction?: RowAction<Row>;
  hasCustom?: boolean;
  allowSort?: boolean;
  /** receives the sorted and filtered rows of every page */
  onSort?: (rows: Row[]) => void;
  /** leaves the rows that hold this text in one of their columns; those it hides stay selected */
  searchText?: string;
  allowFilter?: boolean;
  onFilter?: (rows: Row[]) => void;
  allowDragDrop?: boolean;
  /** receives all rows in their new order */
  onDragDrop?: (rows: Row[]) => void;
  /** moves a row past the first or the last one, where more lie on another page */
  onStepOut?: (row: Row, direction: -1 | 1) => void;
  /** rows a page; without it all rows show at once */
  pageCount?: number;
}
