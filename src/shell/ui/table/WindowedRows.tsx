import { useVirtualizer } from '@tanstack/react-virtual';
import { type ReactNode, useLayoutEffect, useMemo, useRef } from 'react';
import { holdColumnWidths, releaseColumnWidths } from './columnWidths';

export interface RowMeasure {
  ref: (element: HTMLElement | null) => void;
  'data-index': number;
  'aria-rowindex': number;
}

interface WindowedRowsProps<Row extends object> {
  rows: Row[];
  /** names the columns; others are measured anew */
  columns: string;
  children: (row: Row, measure: RowMeasure) => ReactNode;
}

const USUAL_ROW_HEIGHT = 49;

/** Draws of a long list only the rows in sight, between two rows that stand for the others. */
export function WindowedRows<Row extends object>({ rows, columns, children }: WindowedRowsProps<Row>) {
  // Of the rows' own, since that of the table around them is set only after their first effects.
  const topRef = useRef<HTMLTableRowElement>(null);
  const virtualizer = useVirtualizer({
    count: rows.length,
    getScrollElement: () => topRef.current?.closest('table')?.parentElement ?? null,
    estimateSize: () => USUAL_ROW_HEIGHT,
    overscan: 5,
    initialRect: { width: 0, height: 600 },
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: other columns have other widths
  useLayoutEffect(() => {
    const table = topRef.current?.closest('table') ?? null;
    holdColumnWidths(table);
    return () => releaseColumnWidths(table);
  }, [columns]);

  // Scrolling alone changes no row: the elements of the last drawing stand until the table draws anew.
  // biome-ignore lint/correctness/useExhaustiveDependencies: other rows or another way to draw them
  const drawn = useMemo(() => new Map<number, ReactNode>(), [rows, children]);
  const draw = (index: number) => {
    const row =
      drawn.get(index) ??
      children(rows[index]!, {
        ref: virtualizer.measureElement,
        'data-index': index,
        'aria-rowindex': index + 2,
      });
    drawn.set(index, row);
    return row;
  };

  const shown = virtualizer.getVirtualItems();
  const before = shown[0]?.start ?? 0;
  const after = virtualizer.getTotalSize() - (shown.at(-1)?.end ?? 0);

  return (
    <>
      <tr ref={topRef} aria-hidden style={{ height: before }} />
      {shown.map(({ index }) => draw(index))}
      <tr aria-hidden style={{ height: after }} />
    </>
  );
}
