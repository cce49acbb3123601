/*
 * Adapts the groups to the general `Treeview`: it tells the tree which fields hold id, parent and
 * label, adds help about the authors to each node, and turns the tree's actions into calls to its
 * owner. Title, search text, status and ticks belong to the owner and pass through unchanged.
 */
import { type MouseEvent, useDeferredValue, useMemo } from 'react';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Treeview } from '~/shell/ui/tree/Treeview';
import type { NodeAction, NodeId, TreeviewHeaderProps } from '~/shell/ui/tree/types';
import type { GroupRecord } from '../people/groups';
import { AuthorsHelp } from '../people/UserHelp';

/**
 * Returns a function instead of an element, so that the tab index can be given when the help is
 * drawn.
 */
const groupHelp = (group: GroupRecord) => (tabIndex: number) => (
  <AuthorsHelp
    tabIndex={tabIndex}
    created={{ source: group.created_by, date: group.registration_date }}
    updated={{ source: group.updated_by, date: group.last_update }}
  />
);

/**
 * One shared array, because it is recognized by identity below. An empty list of groups is a
 * different array, so it draws an empty tree and not the spinner.
 */
const NOT_YET: never[] = [];

interface GroupTreeProps
  extends Pick<TreeviewHeaderProps, 'title' | 'initialStatus' | 'onStatusChange' | 'onTextChanged'> {
  groups: GroupRecord[];
  searchText: string;
  tickedIds: string[];
  onTick: (ids: string[]) => void;
  openedId?: NodeId;
  onOpen: (id: NodeId) => void;
  onAddBelow: (id: NodeId) => void;
  onDelete: (id: NodeId) => void;
}

/** Keeps the click on an icon from also opening the group of its row. */
const alone =
  (act: (id: NodeId) => void): NodeAction =>
  (id, event: MouseEvent) => {
    event.stopPropagation();
    act(id);
  };

/** The tree of groups. The default group can be neither ticked nor deleted. */
export function GroupTree({ groups, onTick, onOpen, onAddBelow, onDelete, ...tree }: GroupTreeProps) {
  // Without the memo, each render would make a new array, and `useDeferredValue` would start
  // another deferred render for it.
  const nodes = useMemo(
    () => groups.map((group) => ({ ...group, customRenderBeforeLabel: { help: groupHelp(group) } })),
    [groups],
  );
  const lasting = useMemo(
    () => groups.filter(({ is_default }) => is_default).map(({ group_id }) => group_id),
    [groups],
  );
  // `useDeferredValue` keeps the page responsive while thousands of groups are drawn.
  const shown = useDeferredValue(nodes, NOT_YET);
  // The first render gets `NOT_YET` and shows the spinner; the nodes follow in a deferred render.
  if (shown === NOT_YET) return <Spinner />;
  return (
    <Treeview
      {...tree}
      testId="GroupList"
      data={shown}
      keyField="group_id"
      parentKeyField="parent_group_id"
      labelField="name"
      enableSearch
      displayStatus
      showInactiveGroupsOnRed
      customRenderBeforeLabel
      hideCheckActionButton={lasting}
      hideDeleteActionButton={lasting}
      checkAction={(_event, _node, ids) => onTick(ids)}
      defaultAction={onOpen}
      editAction={alone(onOpen)}
      addAction={alone(onAddBelow)}
      deleteAction={alone(onDelete)}
    />
  );
}
