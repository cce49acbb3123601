import { type RefObject, useLayoutEffect, useRef } from 'react';
import { handFocusOn } from '../behaviour/heldKeys';

/**
 * After a deletion, moves the focus to the row that takes the deleted row's place. Returns a focus handler
 * for the table.
 */
export function useRowFocus(tableRef: RefObject<HTMLTableElement | null>, rows: object[]) {
  const last = useRef<{ control: HTMLElement; row: number; column: number }>(undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only with other rows can one have gone
  useLayoutEffect(() => {
    const { control, row = 0, column = 0 } = last.current ?? {};
    if (!control || control.isConnected) return;
    last.current = undefined;
    const table = tableRef.current;
    // Does nothing if people have focused an element outside the table.
    if (!table || !document.activeElement?.contains(table)) return;
    const left = [...table.tBodies[0]!.rows].filter(({ cells }) => cells.length > 0);
    const next = left[Math.min(row, left.length - 1)]?.cells[column];
    const beside = next?.querySelector<HTMLElement>('button, input, [tabindex]');
    if (beside) handFocusOn(beside, { preventScroll: true });
  }, [rows]);

  return ({ target }: { target: HTMLElement }) => {
    const cell = target.closest('td');
    const row = cell?.parentElement as HTMLTableRowElement | null | undefined;
    const place = [...(tableRef.current?.tBodies[0]?.rows ?? [])].filter(({ cells }) => cells.length > 0);
    last.current =
      cell && row ? { control: target, row: place.indexOf(row), column: cell.cellIndex } : undefined;
  };
}
