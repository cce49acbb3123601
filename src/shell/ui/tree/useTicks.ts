/*
 * Works out which nodes are ticked and handles a change of a checkbox. Ticks come from the
 * caller's `tickedIds` if given, otherwise from own state, and are looked up by the id as a
 * string. A change builds the next set of ticks, stores it and hands it to `checkAction`.
 */
import { type ChangeEvent, useCallback, useMemo, useState } from 'react';
import { getGroupDescendants, groupsWithUnticked } from './groupTree';
import type { NodeId, TreeviewProps } from './types';

/**
 * One shared set, so that `isPartial` doesn't change its identity for lack of partial nodes.
 */
const NONE: Set<unknown> = new Set();

/** Keeps the ticked nodes of a tree. */
export function useTicks<Node extends object>(props: TreeviewProps<Node>) {
  const { data, keyField, selected, tickedIds, propagateCheckToChildren, checkAction } = props;
  const idOf = (node: Node) => (node as Record<string, unknown>)[keyField];
  const [own, setOwn] = useState<Record<string, boolean>>(() =>
    Object.fromEntries((selected ?? []).map((node) => [String(idOf(node)), true])),
  );
  const ticks = useMemo(
    () => (tickedIds ? Object.fromEntries(tickedIds.map((id) => [id, true])) : own),
    [tickedIds, own],
  );
  // Trees without checkboxes mark exactly the nodes in `selected`, even after `selected` has changed.
  const marked = useMemo(
    () => !checkAction && new Set(selected?.map((node) => (node as Record<string, unknown>)[keyField])),
    [checkAction, selected, keyField],
  );
  const isTicked = useCallback(
    (id: unknown) => (marked ? marked.has(id) : ticks[String(id)] === true),
    [marked, ticks],
  );

  const partial = useMemo(
    () => (propagateCheckToChildren ? groupsWithUnticked(data, (id) => ticks[String(id)] === true) : NONE),
    [data, ticks, propagateCheckToChildren],
  );

  // A ticked node with an unticked one somewhere below it; an unticked node is not partial.
  const isPartial = useCallback((id: NodeId) => isTicked(id) && partial.has(id), [isTicked, partial]);

  const tick = (node: Node, event: ChangeEvent<HTMLInputElement>) => {
    const { checked } = event.target;
    const id = idOf(node);
    const changed = propagateCheckToChildren ? [id, ...getGroupDescendants(data, id)] : [id];
    // Unticking 2, which has the child 3, while 1 and 2 are ticked gives 1: true, 2: false, 3:
    // false, so `checkAction` gets the ids ['1']. Parents keep their own tick.
    const next = { ...ticks, ...Object.fromEntries(changed.map((each) => [String(each), checked])) };
    setOwn(next);
    checkAction?.(
      event,
      node,
      Object.keys(next).filter((each) => next[each]),
      data.filter((each) => next[String(idOf(each))]),
    );
  };

  return { isTicked, isPartial, tick };
}
