import type { ReactNode } from 'react';
import type { EditorCommand } from '~/data/editorCommands';
import type { EditorParam } from '~/data/editorParams';
import type { EditorParams } from '~/shell/routes/useEditorRoute';
import type { ButtonProps } from '~/shell/ui/buttons/Button';
import type { IconName } from '~/shell/ui/display/Icon';
import type { ColumnName, TableColumns, TableProps } from '~/shell/ui/table/types';
import type { ChoiceName } from '../choices/choices';

export type ListFilterName = ChoiceName;

// Texts in these types are translation keys.

/** An action on the selected rows. Its button and the question before it tell how many rows are selected. */
export interface BulkAction<Row> {
  label: string;
  /** question asked before the action; left out where the action opens its own dialog */
  question?: string;
  /** warning about further data that the action deletes, shown below `question` in the dialog */
  loss?: string;
  icon?: IconName;
  look?: ButtonProps['look'];
  testId?: string;
  run: (rows: Row[]) => void;
  /** whether the action can be applied to all selected rows */
  allows?: (rows: Row[]) => boolean;
  /** true for a button that is not repeated below a long list */
  isOnTopOnly?: boolean;
}

interface AddScreen {
  command: EditorCommand;
  params?: EditorParams;
  /**
   * filters whose chosen values are passed to the form for a new record, such as the type of a new activity
   */
  takes?: ListFilterName[];
  onOpen?: () => void;
}

type HandedOn = 'genericAction' | 'onAddChild' | 'titleOnAddChild' | 'deletePermanentlyAction';

export interface EditorListProps<Row extends object> extends Pick<TableProps<Row>, HandedOn> {
  /** name of a single record, such as "Skill" */
  label: string;
  /** name of several records, for the message that there are none */
  plural?: string;
  /**
   * the list's own screen, whose address contains the list's filters; on other screens, the address doesn't
   * contain them
   */
  command: EditorCommand;
  testId?: string;
  customClass?: string;
  columns: TableColumns<Row>;
  /** field with the record's id */
  id: keyof Row & string;
  /** field with the record's name */
  name: ColumnName<Row>;
  /** filters that the list offers */
  narrowedBy?: ListFilterName[];
  /** filters that must be chosen before a record can be added */
  required?: ListFilterName[];
  /** filters that are switched on and off */
  switches?: { name: string; value: string; label: string }[];
  /** placeholder of the search field; without it there is no search */
  search?: string;
  /** the screen for a new record, or a click handler */
  add?: AddScreen | (() => void);
  /** the screen that a press on a row opens; `params` name fields of the row */
  edit?: {
    command: EditorCommand;
    params: Partial<Record<EditorParam, (keyof Row & string) | number>>;
    onOpen?: () => void;
  };
  bulkActions?: BulkAction<Row>[];
  /** further buttons beside the add button */
  buttons?: ReactNode;
  /** controls between the buttons and the rows */
  beforeList?: ReactNode;
  /**
   * true while the screen's filters may hide records, so that an empty list doesn't claim that there are none
   */
  isNarrowed?: boolean;
  /** shows ten rows a page; if rows can be moved, their `order` shows their position in the whole list */
  isPaged?: boolean;
  /** makes rows movable, also across pages; called with all rows in their new order */
  onReorder?: (rows: Row[]) => void;
  /**
   * true offers a button that loads all rows; a number does so only if the list has at least that many rows
   */
  canLoadAll?: boolean | number;
}
