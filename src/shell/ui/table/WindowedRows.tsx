import {
  type ReactNode,
  type RefObject,
  useCallback,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
} from 'react';
import { useLinesInSight } from '../behaviour/useLinesInSight';
import { holdColumnWidths, releaseColumnWidths } from './columnWidths';
import type { RowKey } from './types';

export interface RowMeasure {
  ref: (element: HTMLElement | null) => void;
  'data-index': number;
  'aria-rowindex': number;
}

interface WindowedRowsProps<Row extends object> {
  rows: Row[];
  keys: Map<Row, RowKey>;
  /** names of all columns; whenever they change, the widths are measured again */
  columns: string;
  children: (row: Row, measure: RowMeasure) => ReactNode;
}

const USUAL_ROW_HEIGHT = 49;

/** Fixes the widths of the columns until the columns or the table's width change. */
function useHeldWidths(insideRef: RefObject<HTMLElement | null>, columns: string) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: other columns have other widths
  useLayoutEffect(() => {
    const table = insideRef.current?.closest('table');
    if (!table?.parentElement) return;
    const changes = new ResizeObserver(() => {
      releaseColumnWidths(table);
      holdColumnWidths(table);
    });
    changes.observe(table.parentElement);
    return () => {
      changes.disconnect();
      releaseColumnWidths(table);
    };
  }, [columns]);
}

/**
 * Renders only the visible rows of a long list, and the row that had the focus last, because it may contain
 * typed text.
 */
export function WindowedRows<Row extends object>({ rows, keys, columns, children }: WindowedRowsProps<Row>) {
  // This ref is on a row, because React sets the surrounding table's ref only after the rows' first effects.
  const topRef = useRef<HTMLTableRowElement>(null);
  const lastKey = useRef<RowKey>(undefined);
  const { virtualizer, scrollMargin } = useLinesInSight(topRef, {
    count: rows.length,
    getItemKey: useCallback((place: number) => keys.get(rows[place]!)!, [rows, keys]),
    usualHeight: USUAL_ROW_HEIGHT,
    overscan: 5,
    kept: () =>
      lastKey.current === undefined ? -1 : rows.findIndex((row) => keys.get(row) === lastKey.current),
    lines: rows,
  });
  useHeldWidths(topRef, columns);

  const noteFocus = useEffectEvent(({ target }: FocusEvent) => {
    const place = (target as Element).closest<HTMLElement>('[data-index]')?.dataset.index;
    lastKey.current = keys.get(rows[Number(place)]!);
  });
  useEffect(() => {
    const body = topRef.current?.parentElement;
    const note = (event: FocusEvent) => noteFocus(event);
    body?.addEventListener('focusin', note);
    return () => body?.removeEventListener('focusin', note);
  }, []);

  // Remembers rendered rows, so that scrolling doesn't render them again.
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

  /** bottom edge of the last rendered row */
  let end = scrollMargin;
  const room = (next: number) => <tr key={`before-${next}`} aria-hidden style={{ height: next - end }} />;
  const shown = virtualizer.getVirtualItems().flatMap((line) => {
    const before = line.start > end ? [room(line.start)] : [];
    end = line.end;
    return [...before, draw(line.index)];
  });
  return (
    <>
      <tr ref={topRef} aria-hidden />
      {shown}
      {room(virtualizer.getTotalSize() + scrollMargin)}
    </>
  );
}
