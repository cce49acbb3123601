/*
 * Places the rows of a flat node list inside one list item that is as tall as all rows together,
 * so that the scrollbar fits the whole tree. The virtualizer picks the rows to render and measures
 * each one, and every row is then moved to its own offset. Ticks and the active node come from the
 * shared tree model, while level and place come from `shown`.
 */
import { type CSSProperties, useCallback, useRef } from 'react';
import { useLinesInSight } from '../behaviour/useLinesInSight';
import type { ShownNode } from './shownNodes';
import { TreeNodeRow } from './TreeNodeRow';
import type { TreeModel } from './types';

interface WindowedNodesProps<Node extends object> {
  tree: TreeModel<Node>;
  shown: ShownNode<Node>[];
}

const USUAL_HEIGHT = 40;

/** Renders only the visible nodes of a large tree, and the one that the Tab key reaches. */
export function WindowedNodes<Node extends object>({ tree, shown }: WindowedNodesProps<Node>) {
  const ref = useRef<HTMLLIElement>(null);
  const { virtualizer, scrollMargin } = useLinesInSight(ref, {
    count: shown.length,
    getItemKey: useCallback((index: number) => shown[index]!.id, [shown]),
    usualHeight: USUAL_HEIGHT,
    overscan: 8,
    // Keeps the active row rendered when it is scrolled away; otherwise the Tab key would find no
    // node to reach.
    kept: () => shown.findIndex(({ node }) => node === tree.active),
    lines: shown,
  });

  return (
    <li ref={ref} role="none" className="Treeview__window" style={{ height: virtualizer.getTotalSize() }}>
      {virtualizer.getVirtualItems().map(({ key, index, start }) => {
        // A `start` of 440 with a `scrollMargin` of 400 moves the row down by 40px; a root has
        // level 1 and thus `--depth` 0.
        const { node, id, level, isOpen, place } = shown[index]!;
        return (
          <div
            key={key}
            ref={virtualizer.measureElement}
            data-index={index}
            role="none"
            style={{ translate: `0 ${start - scrollMargin}px`, '--depth': level - 1 } as CSSProperties}
          >
            <TreeNodeRow
              look={tree.look}
              acts={tree.acts}
              {...{ node, id, level, isOpen, place }}
              isTicked={tree.isTicked(id)}
              isPartial={tree.isPartial(id)}
              isActive={node === tree.active}
            />
          </div>
        );
      })}
    </li>
  );
}
