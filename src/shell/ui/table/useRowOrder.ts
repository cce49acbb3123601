import { type DragEvent, useState } from 'react';
import { moveRow } from './moveRow';
import type { RowExtras, RowKey, TableProps } from './types';

/**
 * Element on which people drop a dragged row: the row that will be above it, or the header for the first
 * place.
 */
type DropTarget = RowKey | 'header';

interface RowOrder<Row extends object> {
  rows: Row[];
  /** the row or header over which people hold the dragged row */
  target?: DropTarget;
  dragProps: (target: DropTarget | null | undefined) => object;
  /** moves a row up or down by one place among the visible rows, for people who can't drag it */
  step: (row: Row, direction: -1 | 1, inSight: Row[]) => void;
}

const idOf = (row: object | undefined) => (row as RowExtras | undefined)?.id;

/** Rows in the order that people gave them, until the caller passes other `data`. */
export function useRowOrder<Row extends object>({
  data,
  allowDragDrop,
  onDragDrop,
  onStepOut,
}: TableProps<Row>): RowOrder<Row> {
  const [moved, setMoved] = useState<{ from: Row[]; rows: Row[] }>();
  const [source, setSource] = useState<RowKey>();
  const [target, setTarget] = useState<DropTarget>();
  const rows = moved?.from === data ? moved.rows : data;

  const move = (from: RowKey, to: DropTarget) => {
    const next = moveRow(rows, from, to);
    if (next === rows) return;
    setMoved({ from: data, rows: next });
    onDragDrop?.(next);
  };

  return {
    rows,
    target,
    dragProps: (id) =>
      allowDragDrop
        ? {
            draggable: id !== 'header',
            onDragStart: (event: DragEvent) => {
              // Sets any data, because some browsers don't let people drag an element without data.
              event.dataTransfer?.setData('application/x-row', String(id));
              setSource(id ?? undefined);
            },
            onDragOver: (event: DragEvent) => {
              event.preventDefault();
              setTarget(id ?? undefined);
            },
            onDragEnd: () => setTarget(undefined),
            onDrop: () => {
              setTarget(undefined);
              if (source && id) move(source, id);
            },
          }
        : {},
    step: (row, direction, inSight) => {
      const id = idOf(row);
      const neighbour = inSight[inSight.indexOf(row) + direction];
      if (!neighbour) return onStepOut?.(row, direction);
      if (!id) return;
      const before = direction > 0 ? neighbour : rows[rows.indexOf(neighbour) - 1];
      const target = before ? idOf(before) : 'header';
      if (target) move(id, target);
    },
  };
}
