import type { ChangeEvent, MouseEvent, ReactNode, RefObject } from 'react';
import type { Translate } from '~/core/translation/translate';

export type NodeId = string | number;

export type NodeAction = (id: NodeId, event: MouseEvent<HTMLElement>) => void;

export interface TreeviewHeaderProps {
  title?: ReactNode;
  /** shows the icon that opens the search */
  enableSearch?: boolean;
  onAdd?: (event: MouseEvent<HTMLElement>) => void;
  hideIdColumn?: boolean;
  /** offers, beside the search, to show inactive groups too */
  displayStatus?: boolean;
  initialStatus?: 'active' | 'all';
  onStatusChange?: (status: 'active' | 'all') => void;
  onTextChanged?: (text: string) => void;
  /** the text in the search field, when the caller keeps it */
  searchText?: string | null;
}

export interface TreeviewProps<Node extends object> extends TreeviewHeaderProps {
  /** in the order in which siblings are shown */
  data: Node[];
  keyField: string;
  /** the field with the parent's id; null makes a root */
  parentKeyField: string;
  labelField: string;
  /** ticked when the tree appears; later changes are followed in trees without boxes alone */
  selected?: Node[];
  /** the ticked nodes, where the caller keeps them: some of them may be out of sight, or gone by now */
  tickedIds?: NodeId[];
  /** gives every node a box; called with the ids of all ticked nodes and those of them that are in `data` */
  checkAction?: (event: ChangeEvent<HTMLInputElement>, node: Node, ids: string[], nodes: Node[]) => void;
  /** a tick goes on to everything below */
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
  /** blocks the boxes and every action but delete */
  disabled?: boolean;
  /** a search also leaves the groups above those that it finds, so that it is clear where they stand */
  keepsPath?: boolean;
  /** marks nodes whose `status` is false */
  showInactiveGroupsOnRed?: boolean;
  /** shows what each node carries under this name before its label */
  customRenderBeforeLabel?: boolean;
  testId?: string;
  /** the node that people come back to; it takes the focus unless another element has it */
  openedId?: NodeId;
}

/** What the tree itself reads of a node, beside the fields named by its inputs. */
export interface NodeExtras {
  status?: boolean;
  /** the Tab key reaches the help of one node alone */
  customRenderBeforeLabel?: { help?: (tabIndex: number) => ReactNode };
}

/** What nodes do when they are pressed. */
export interface TreeActs<Node extends object>
  extends Pick<TreeviewProps<Node>, TreeAction | 'defaultAction'> {
  toggle: (id: string) => void;
  tick: (node: Node, event: ChangeEvent<HTMLInputElement>) => void;
}

type TreeAction =
  'deleteAction' | 'editAction' | 'addAction' | 'selectAction' | 'unselectAction' | 'settingsAction';

/** How every node of a tree looks. */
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
  /** names of the actions that have an icon, with a comma between them */
  icons: string;
  t: Translate;
}

/** What the nodes are drawn from. */
export interface TreeModel<Node extends object> {
  look: TreeLook;
  /** always the newest, so that a node need not be drawn anew for them */
  acts: RefObject<TreeActs<Node> | null>;
  children: Map<unknown, Node[]>;
  isTicked: (id: NodeId) => boolean;
  isPartial: (id: NodeId) => boolean;
  isCollapsed: (id: NodeId) => boolean;
  isFilteredOut: (node: Node) => boolean;
  /** the one node that the Tab key reaches */
  active?: Node;
}
