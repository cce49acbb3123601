import { type ChangeEvent, useMemo, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { childrenBy, getGroupDescendants, groupsWithUnticked } from './groupTree';
import { TreeNodes } from './TreeNodes';
import './Treeview.css';
import { TreeviewHeader } from './TreeviewHeader';
import { handleTreeKey, nodeIdOf } from './treeKeys';
import type { TreeModel, TreeviewProps } from './types';

const NOTHING: Set<unknown> = new Set();

/** Records as a tree, to look through, to tick, or to act on one by one. */
export function Treeview<Node extends object>(props: TreeviewProps<Node>) {
  const { data, keyField, parentKeyField, labelField, propagateCheckToChildren } = props;
  const t = useTranslate();
  const fieldOf = (node: Node, field: string) => (node as Record<string, unknown>)[field];

  const [ticked, setTicked] = useState<Record<string, boolean>>(() =>
    Object.fromEntries((props.selected ?? []).map((node) => [String(fieldOf(node, keyField)), true])),
  );
  const [expansion, setExpansion] = useState<Record<string, boolean>>({});
  const [filter, setFilter] = useState('');
  const [focusedId, setFocusedId] = useState<string>();

  const children = useMemo(() => childrenBy(data, parentKeyField), [data, parentKeyField]);
  const partial = useMemo(
    () =>
      propagateCheckToChildren ? groupsWithUnticked(data, (id) => ticked[String(id)] === true) : NOTHING,
    [data, ticked, propagateCheckToChildren],
  );
  const roots = children.get(null) ?? [];
  const wanted = filter.toLowerCase();
  const isFilteredOut = (node: Node) =>
    wanted !== '' &&
    !String(fieldOf(node, labelField) ?? '')
      .toLowerCase()
      .includes(wanted);

  const tick = (node: Node, event: ChangeEvent<HTMLInputElement>) => {
    const { checked } = event.target;
    const id = fieldOf(node, keyField);
    const changed = propagateCheckToChildren ? [id, ...getGroupDescendants(data, id)] : [id];
    const next = { ...ticked, ...Object.fromEntries(changed.map((each) => [String(each), checked])) };
    setTicked(next);
    props.checkAction?.(
      event,
      node,
      Object.keys(next).filter((each) => next[each]),
      data.filter((each) => next[String(fieldOf(each, keyField))]),
    );
  };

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
  const tree: TreeModel<Node> = {
    props,
    children,
    isTicked: (id) => ticked[String(id)] === true,
    isPartial: (id) => ticked[String(id)] === true && partial.has(id),
    // What a filter finds may lie under a closed node.
    isCollapsed: (id) => !wanted && expansion[String(id)] === false,
    isFilteredOut,
    toggle,
    tick,
    active,
    t,
  };

  return (
    <div className="Treeview">
      <TreeviewHeader {...props} onSearch={setFilter} />
      <div className="Treeview__body">
        {first ? (
          <ul
            // biome-ignore lint/a11y/noNoninteractiveElementToInteractiveRole: a tree is a list of nodes
            role="tree"
            data-testid={props.testId}
            aria-label={typeof props.title === 'string' ? props.title : t('vyx.admin.Treeview.Name')}
            aria-multiselectable={props.checkAction ? true : undefined}
            onFocus={(event) => setFocusedId(nodeIdOf(event.target))}
            onKeyDown={(event) => handleTreeKey(event, toggle)}
          >
            <TreeNodes tree={tree} nodes={roots} level={1} />
          </ul>
        ) : (
          <p className="Treeview__empty">{t('vyx.ui.autocompletenonefound')}</p>
        )}
      </div>
    </div>
  );
}
