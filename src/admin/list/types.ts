import type { ReactNode } from 'react';
import type { EditorCommand } from '~/data/editorCommands';
import type { EditorParam } from '~/data/editorParams';
import type { IconName } from '~/shell/ui/Icon';
import type { ColumnName, TableColumns, TableProps } from '~/shell/ui/table/types';
import type { EditorParams } from '~/shell/useEditorRoute';
import type { ChoiceName } from '../choices/choices';

export type ListFilterName = ChoiceName;

// Texts in these rows stand by key.

/** Something done to the selected rows; its button tells how many there are, and so does the question before it. */
export interface BulkAction<Row> {
  label: string;
  /** none for an action that asks in a dialog of its own */
  question?: string;
  icon?: IconName;
  type?: string;
  testId?: string;
  run: (rows: Row[]) => void;
  /** false while the selection holds a row that it cannot be done to */
  allows?: (rows: Row[]) => boolean;
  /** stands above the list alone, even above a long one */
  isOnTopOnly?: boolean;
}

interface AddScreen {
  command: EditorCommand;
  params?: EditorParams;
  /** filters that a new one begins with, beside the records around it */
  takes?: ListFilterName[];
  onOpen?: () => void;
}

type HandedOn = 'genericAction' | 'onAddChild' | 'titleOnAddChild' | 'deletePermanentlyAction';

export interface EditorListProps<Row extends object> extends Pick<TableProps<Row>, HandedOn> {
  /** one of what the list holds, such as "Skill" */
  label: string;
  /** several of them, for the sentence that there are none */
  plural?: string;
  /** the list's own screen; anywhere else it filters in place */
  command: EditorCommand;
  testId?: string;
  customClass?: string;
  columns: TableColumns<Row>;
  /** field that tells the records apart */
  id: keyof Row & string;
  /** field that people know them by */
  name: ColumnName<Row>;
  /** what it can be narrowed down by */
  narrowedBy?: ListFilterName[];
  /** of these, those without which nothing can be added */
  required?: ListFilterName[];
  /** filters that are on or off */
  switches?: { name: string; value: string; label: string }[];
  /** prompt of the search; without it there is none */
  search?: string;
  /** the screen that makes another one, or what does */
  add?: AddScreen | (() => void);
  /** the screen that a row opens; its parameters name fields of the row */
  edit?: {
    command: EditorCommand;
    params: Partial<Record<EditorParam, (keyof Row & string) | number>>;
    onOpen?: () => void;
  };
  bulkActions?: BulkAction<Row>[];
  /** further buttons beside them */
  buttons?: ReactNode;
  /** controls between the buttons and the rows */
  beforeList?: ReactNode;
  /** whether something of its own narrows it down, so that others may be hidden */
  isNarrowed?: boolean;
  /** ten rows a page; where people may move them, `order` is their place in the list */
  isPaged?: boolean;
  /** lets people move rows, also to another page; gets all of them in their new order */
  onReorder?: (rows: Row[]) => void;
  /** offers all rows where only some are loaded at first; a number says how many, so that a shorter list is whole */
  canLoadAll?: boolean | number;
}
