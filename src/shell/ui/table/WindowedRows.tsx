import { useVirtualizer } from '@tanstack/react-virtual';
import type { ReactNode, RefObject } from 'react';

export interface RowMeasure {
  ref: (element: HTMLElement | null) => void;
  'data-index': number;
  'aria-rowindex': number;
}

interface WindowedRowsProps<Row extends object> {
  rows: Row[];
  scrollerRef: RefObject<HTMLElement | null>;
  children: (row: Row, measure: RowMeasure) => ReactNode;
}

const USUAL_ROW_HEIGHT = 49;

/** Draws of a long list only the rows in sight, between two rows that stand for the others. */
export function WindowedRows<Row extends object>({ rows, scrollerRef, children }: WindowedRowsProps<Row>) {
  const virtualizer = useVirtualizer({
    count: rows.length,
    getScrollElement: () => scrollerRef.current,
    estimateSize: () => USUAL_ROW_HEIGHT,
    overscan: 12,
    initialRect: { width: 0, height: 600 },
  });
  const shown = virtualizer.getVirtualItems();
  const before = shown[0]?.start ?? 0;
  const after = virtualizer.getTotalSize() - (shown.at(-1)?.end ?? 0);

  return (
    <>
      <tr aria-hidden style={{ height: before }} />
      {shown.map(({ index }) =>
        children(rows[index]!, {
          ref: virtualizer.measureElement,
          'data-index': index,
          'aria-rowindex': index + 2,
        }),
      )}
      <tr aria-hidden style={{ height: after }} />
    </>
  );
}
