import type { RowExtras, RowKey } from './types';

const idOf = (row: object) => (row as RowExtras).id;

/**
 * Moves the row `source` below the row `target`, or to the start for the header. Returns `rows` itself if
 * nothing changes.
 */
export function moveRow<Row extends object>(rows: Row[], source: RowKey, target: RowKey | 'header'): Row[] {
  const row = rows.find((candidate) => idOf(candidate) === source);
  if (!row || !target || target === source) return rows;

  const others = rows.filter((candidate) => candidate !== row);
  const place = target === 'header' ? 0 : others.findIndex((candidate) => idOf(candidate) === target) + 1;
  return others.toSpliced(place, 0, row);
}
