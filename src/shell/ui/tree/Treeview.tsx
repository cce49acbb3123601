import { startTransition, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { shallowEqual } from 'react-redux';
import { useTranslate } from '~/core/translation/translate';
import { useFoundCount } from '../behaviour/useFoundCount';
import { childrenBy, groupsWithUnticked } from './groupTree';
import { iconsOf } from './NodeActions';
import { shownNodes } from './shownNodes';
import { TreeNodes } from './TreeNodes';
import './Treeview.css';
import { TreeviewHeader } from './TreeviewHeader';
import { handleTreeKey, nodeIdOf } from './treeKeys';
import type { NodeId, TreeActs, TreeLook, TreeviewProps } from './types';
import { useTicks } from './useTicks';
import { WindowedNodes } from './WindowedNodes';

const NO_NODES: never[] = [];
const NO_EXPANSION: Record<string, boolean> = {};

/** Trees with more nodes than this only render their visible nodes. */
const MAX_WHOLE = 200;

/** Keeps the same object while its values are equal, so that memoised nodes don't render again. */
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
    openedId: props.openedId,
    hasBoxes: Boolean(props.checkAction),
    isPressable: Boolean(props.defaultAction),
    icons: iconsOf(props),
    t,
  };
  const [kept, setKept] = useState(look);
  if (shallowEqual(kept, look)) return kept;
  setKept(look);
  return look;
}

/** A tree with search, checkboxes and actions. */
export function Treeview<Node extends object>(props: TreeviewProps<Node>) {
  const { data, keyField, parentKeyField, labelField, keepsPath } = props;
  const look = useLook(props);

  const { isTicked, isPartial, tick } = useTicks(props);
  const [expansion, setExpansion] = useState<Record<string, boolean>>({});
  const [filter, setFilter] = useState(props.searchText ?? '');
  const [focusedId, setFocusedId] = useState(props.openedId && String(props.openedId));

  const children = useMemo(() => childrenBy(data, parentKeyField), [data, parentKeyField]);
  const roots = children.get(null) ?? NO_NODES;
  const wanted = filter.toLowerCase();
  /** Ids of the nodes that match the search. */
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

  // While people search, all nodes are open, because matches may be inside closed ones.
  const closed = wanted ? NO_EXPANSION : expansion;
  const isCollapsed = useCallback((id: NodeId) => closed[String(id)] === false, [closed]);
  const shown = useMemo(
    () => shownNodes({ look, children, isCollapsed, isFilteredOut }, roots),
    [look, children, isCollapsed, isFilteredOut, roots],
  );
  /** The Tab key reaches only one node: the last focused one, or the first. */
  const active = (shown.find(({ id }) => String(id) === focusedId) ?? shown[0])?.node;

  useFoundCount(shown.length, filter);

  const toggle = (id: string) => {
    setExpansion({ ...expansion, [id]: expansion[id] === false });
    setFocusedId(id);
  };
  const acts = useRef<TreeActs<Node>>(null);
  useLayoutEffect(() => {
    acts.current = { ...props, tick, toggle };
  });
  const nodes = useMemo(() => {
    const tree = { look, acts, children, isTicked, isPartial, isCollapsed, isFilteredOut, active };
    if (data.length > MAX_WHOLE) return <WindowedNodes<Node> tree={tree} shown={shown} />;
    return <TreeNodes<Node> tree={tree} nodes={roots} level={1} />;
  }, [data, look, children, isTicked, isPartial, isCollapsed, isFilteredOut, active, shown, roots]);

  const treeRef = useRef<HTMLUListElement>(null);
  const focus = (id: NodeId) => {
    // Renders the node first, because it may be out of view.
    flushSync(() => setFocusedId(String(id)));
    treeRef.current?.querySelector<HTMLElement>(`[data-node=${JSON.stringify(String(id))}]`)?.focus();
  };

  return (
    <div className="Treeview">
      <TreeviewHeader {...props} onSearch={(text) => startTransition(() => setFilter(text))} />
      <div className="Treeview__body">
        {shown.length > 0 ? (
          <ul
            ref={treeRef}
            // biome-ignore lint/a11y/noNoninteractiveElementToInteractiveRole: a tree is a list of nodes
            role="tree"
            data-testid={props.testId}
            aria-label={typeof props.title === 'string' ? props.title : look.t('vyx.admin.Treeview.Name')}
            aria-multiselectable={props.checkAction ? true : undefined}
            // Renders the nodes in a transition, so that a large tree doesn't delay the moving focus.
            onFocus={({ target }) => startTransition(() => setFocusedId(nodeIdOf(target)))}
            onKeyDown={(event) => handleTreeKey(event, shown, { toggle, focus })}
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
