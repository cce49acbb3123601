import { defaultRangeExtractor, useVirtualizer } from '@tanstack/react-virtual';
import { type CSSProperties, useLayoutEffect, useRef, useState } from 'react';
import type { ShownNode } from './shownNodes';
import { TreeNodeRow } from './TreeNodeRow';
import type { TreeModel } from './types';

interface WindowedNodesProps<Node extends object> {
  tree: TreeModel<Node>;
  shown: ShownNode<Node>[];
}

const USUAL_HEIGHT = 40;

function scrollerOf(element: Element | null | undefined): HTMLElement | null {
  let scroller = element?.parentElement;
  while (scroller && !/auto|scroll/.test(getComputedStyle(scroller).overflowY))
    scroller = scroller.parentElement;
  return scroller ?? document.documentElement;
}

/** Draws of a tree with thousands of nodes only the lines in sight, and the one that the Tab key reaches. */
export function WindowedNodes<Node extends object>({ tree, shown }: WindowedNodesProps<Node>) {
  const ref = useRef<HTMLLIElement>(null);
  const scroller = useRef<HTMLElement>(null);
  /** what stands above the tree in the dialog that scrolls */
  const [scrollMargin, setScrollMargin] = useState(0);
  const activeIndex = shown.findIndex(({ node }) => node === tree.active);
  const virtualizer = useVirtualizer({
    count: shown.length,
    getScrollElement: () => {
      scroller.current ??= scrollerOf(ref.current);
      return scroller.current;
    },
    getItemKey: (index) => shown[index]!.id,
    estimateSize: () => USUAL_HEIGHT,
    overscan: 8,
    scrollMargin,
    rangeExtractor: (range) => {
      const indexes = new Set(defaultRangeExtractor(range));
      if (activeIndex >= 0) indexes.add(activeIndex);
      // In the order in which people hear them.
      return [...indexes].sort((one, other) => one - other);
    },
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: with other nodes the page above may be another, too
  useLayoutEffect(() => {
    if (!ref.current || !scroller.current) return;
    const { top } = scroller.current.getBoundingClientRect();
    setScrollMargin(Math.round(ref.current.getBoundingClientRect().top - top + scroller.current.scrollTop));
  }, [shown]);

  return (
    <li ref={ref} role="none" className="Treeview__window" style={{ height: virtualizer.getTotalSize() }}>
      {virtualizer.getVirtualItems().map(({ key, index, start }) => {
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
