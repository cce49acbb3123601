import { startTransition, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { shallowEqual } from 'react-redux';
import { useTranslate } from '~/core/translation/translate';
import { childrenBy, groupsWithUnticked } from './groupTree';
import { iconsOf } from './NodeActions';
import { TreeNodes } from './TreeNodes';
import './Treeview.css';
import { TreeviewHeader } from './TreeviewHeader';
import { handleTreeKey, nodeIdOf } from './treeKeys';
import type { NodeId, TreeActs, TreeLook, TreeviewProps } from './types';
import { useTicks } from './useTicks';

const NO_NODES: never[] = [];
const NO_EXPANSION: Record<string, boolean> = {};

/** Trees with more nodes draw those out of sight without their boxes and icons. */
const MAX_WHOLE = 200;

/** The same record until the look of the nodes is another. */
function useLook<Node extends object>(props: TreeviewProps<Node>): TreeLook {
  const t = useTranslate();
  const { keyField, labelField, hideIdColumn, hideCheckActionButton, hideDeleteActionButton } = props;
  const { disabled, showInactiveGroupsOnRed, customRenderBeforeLabel, testId } = props;
  const look: TreeLook = {
    keyField,
    labelField,
    hideIdColumn,
    hideCheckActionButton,
    hideDeleteActionButton,
    disabled,
    showInactiveGroupsOnRed,
    customRenderBeforeLabel,
    testId,
    hasBoxes: Boolean(props.checkAction),
    isLong: props.data.length > MAX_WHOLE,
    isPressable: Boolean(props.defaultAction),
    icons: iconsOf(props),
    t,
  };
  const [kept, setKept] = useState(look);
  if (shallowEqual(kept, look)) return kept;
  setKept(look);
  return look;
}

/** Records as a tree, to look through, to tick, or to act on one by one. */
export function Treeview<Node extends object>(props: TreeviewProps<Node>) {
  const { data, keyField, parentKeyField, labelField, keepsPath } = props;
  const look = useLook(props);
  const fieldOf = (node: Node, field: string) => (node as Record<string, unknown>)[field];

  const { isTicked, isPartial, tick } = useTicks(props);
  const [expansion, setExpansion] = useState<Record<string, boolean>>({});
  const [filter, setFilter] = useState(props.searchText ?? '');
  const [focusedId, setFocusedId] = useState<string>();

  const children = useMemo(() => childrenBy(data, parentKeyField), [data, parentKeyField]);
  const roots = children.get(null) ?? NO_NODES;
  const wanted = filter.toLowerCase();
  /** Ids of what a search leaves. */
  const found = useMemo(() => {
    if (!wanted) return;
    const isFound = (node: Node) =>
      String((node as Record<string, unknown>)[labelField] ?? '')
        .toLowerCase()
        .includes(wanted);
    const ids = new Set(data.filter(isFound).map((node) => (node as Record<string, unknown>)[keyField]));
    const above = keepsPath ? groupsWithUnticked(data, (id) => !ids.has(id)) : [];
    return new Set([...ids, ...above]);
  }, [data, wanted, labelField, keyField, keepsPath]);
  const isFilteredOut = useCallback(
    (node: Node) => found !== undefined && !found.has((node as Record<string, unknown>)[keyField]),
    [found, keyField],
  );

  /** The Tab key reaches the node that had the focus last, or the first one to be seen. */
  const firstShown = (nodes: Node[]): Node | undefined => {
    for (const node of nodes) {
      const found = isFilteredOut(node) ? firstShown(children.get(fieldOf(node, keyField)) ?? []) : node;
      if (found) return found;
    }
  };
  const first = firstShown(roots);
  const lastFocused = data.find((node) => String(fieldOf(node, keyField)) === focusedId);
  const active = lastFocused && !isFilteredOut(lastFocused) ? lastFocused : first;

  const toggle = (id: string) => {
    setExpansion({ ...expansion, [id]: expansion[id] === false });
    setFocusedId(id);
  };
  const acts = useRef<TreeActs<Node>>(null);
  useLayoutEffect(() => {
    acts.current = { ...props, tick, toggle };
  });
  // What a filter finds may lie under a closed node.
  const closed = wanted ? NO_EXPANSION : expansion;
  const nodes = useMemo(() => {
    const isCollapsed = (id: NodeId) => closed[String(id)] === false;
    const tree = { look, acts, children, isTicked, isPartial, isCollapsed, isFilteredOut, active };
    return <TreeNodes<Node> tree={tree} nodes={roots} level={1} />;
  }, [look, children, isTicked, isPartial, closed, isFilteredOut, active, roots]);

  return (
    <div className="Treeview">
      <TreeviewHeader {...props} onSearch={(text) => startTransition(() => setFilter(text))} />
      <div className="Treeview__body">
        {first ? (
          <ul
            // biome-ignore lint/a11y/noNoninteractiveElementToInteractiveRole: a tree is a list of nodes
            role="tree"
            data-testid={props.testId}
            aria-label={typeof props.title === 'string' ? props.title : look.t('vyx.admin.Treeview.Name')}
            aria-multiselectable={props.checkAction ? true : undefined}
            // The focus itself never waits for the nodes to be drawn again.
            onFocus={({ target }) => startTransition(() => setFocusedId(nodeIdOf(target)))}
            onKeyDown={(event) => handleTreeKey(event, toggle)}
          >
            {nodes}
          </ul>
        ) : (
          <p className="Treeview__empty">{look.t('vyx.ui.autocompletenonefound')}</p>
        )}
      </div>
    </div>
  );
}
