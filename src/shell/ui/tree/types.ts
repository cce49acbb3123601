import type { ChangeEvent, MouseEvent, ReactNode, RefObject } from 'react';
import type { Translate } from '~/core/translation/translate';

export type NodeId = string | number;

export type NodeAction = (id: NodeId, event: MouseEvent<HTMLElement>) => void;

export interface TreeviewHeaderProps {
  title?: ReactNode;
  /** shows a button that opens the search */
  enableSearch?: boolean;
  onAdd?: (event: MouseEvent<HTMLElement>) => void;
  hideIdColumn?: boolean;
  /** adds a choice to show inactive groups, too */
  displayStatus?: boolean;
  initialStatus?: 'active' | 'all';
  onStatusChange?: (status: 'active' | 'all') => void;
  onTextChanged?: (text: string) => void;
  /** text of the search field, if the caller keeps it */
  searchText?: string | null;
}

export interface TreeviewProps<Node extends object> extends TreeviewHeaderProps {
  /** nodes of all levels; siblings appear in this order */
  data: Node[];
  keyField: string;
  /** field with the parent's id; null for a root */
  parentKeyField: string;
  labelField: string;
  /** initially ticked nodes; later changes only count in trees without checkboxes */
  selected?: Node[];
  /** ids of the ticked nodes, if the caller keeps them; may include nodes that are not in `data` */
  tickedIds?: NodeId[];
  /**
   * adds a checkbox to every node; called with the ids of all ticked nodes, and with those nodes that are in
   * `data`
   */
  checkAction?: (event: ChangeEvent<HTMLInputElement>, node: Node, ids: string[], nodes: Node[]) => void;
  /** ticking a node also ticks everything below it */
  propagateCheckToChildren?: boolean;
  defaultAction?: NodeAction;
  deleteAction?: NodeAction;
  editAction?: NodeAction;
  addAction?: NodeAction;
  selectAction?: NodeAction;
  unselectAction?: NodeAction;
  settingsAction?: NodeAction;
  hideCheckActionButton?: NodeId[];
  hideDeleteActionButton?: NodeId[];
  /** disables the checkboxes and all actions except deleting */
  disabled?: boolean;
  /** the search also shows the groups above each match */
  keepsPath?: boolean;
  /** marks nodes whose `status` is false */
  showInactiveGroupsOnRed?: boolean;
  /** shows the help icon of each node before its label */
  customRenderBeforeLabel?: boolean;
  testId?: string;
  /** the node whose editor people have just left; gets the focus, unless another element has it */
  openedId?: NodeId;
}

/** Fields of a node that the tree reads in addition to those named by its props. */
export interface NodeExtras {
  status?: boolean;
  /** true for a node that people can't click and that has no icons */
  isFixed?: boolean;
  /** draws the help icon; gets -1 for all nodes except the one that the Tab key reaches */
  customRenderBeforeLabel?: { help?: (tabIndex: number) => ReactNode };
}

/** Event handlers of the nodes. */
export interface TreeActs<Node extends object>
  extends Pick<TreeviewProps<Node>, TreeAction | 'defaultAction'> {
  toggle: (id: string) => void;
  tick: (node: Node, event: ChangeEvent<HTMLInputElement>) => void;
}

type TreeAction =
  'deleteAction' | 'editAction' | 'addAction' | 'selectAction' | 'unselectAction' | 'settingsAction';

/** Settings that all nodes share. */
export interface TreeLook
  extends Pick<
    TreeviewProps<object>,
    | 'keyField'
    | 'labelField'
    | 'hideIdColumn'
    | 'hideCheckActionButton'
    | 'hideDeleteActionButton'
    | 'disabled'
    | 'showInactiveGroupsOnRed'
    | 'customRenderBeforeLabel'
    | 'testId'
    | 'openedId'
  > {
  hasBoxes: boolean;
  isPressable: boolean;
  /** names of the actions with an icon, separated by commas */
  icons: string;
  t: Translate;
}

/** Data for rendering the nodes. */
export interface TreeModel<Node extends object> {
  look: TreeLook;
  /** a ref, so that new handlers don't render all nodes again */
  acts: RefObject<TreeActs<Node> | null>;
  children: Map<unknown, Node[]>;
  isTicked: (id: NodeId) => boolean;
  isPartial: (id: NodeId) => boolean;
  isCollapsed: (id: NodeId) => boolean;
  isFilteredOut: (node: Node) => boolean;
  /** the only node that the Tab key reaches */
  active?: Node;
}
