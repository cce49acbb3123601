import { useMemo, useState } from 'react';
import { selectRows } from './rowKeys';
import type { RowKey, SelectedRow, TableProps } from './types';

export interface RowSelection<Row extends object> {
  keys: Set<RowKey>;
  /** adds a row, or takes it out */
  toggle: (row: Row, isSelected: boolean) => void;
  /** leaves these rows alone selected */
  replace: (rows: Row[]) => void;
}

/** The selected rows of a table; every change goes to `onSelectedChange` as a whole. */
export function useRowSelection<Row extends object>(
  { rowsChecked, onSelectedChange }: TableProps<Row>,
  rowKeys: Map<Row, RowKey>,
): RowSelection<Row> {
  const [selection, setSelection] = useState<SelectedRow<Row>[]>(rowsChecked ?? []);
  const [knownRowsChecked, setKnownRowsChecked] = useState(rowsChecked);
  // A selection that was still being loaded when the table appeared.
  if (rowsChecked !== knownRowsChecked) {
    setKnownRowsChecked(rowsChecked);
    if (!knownRowsChecked?.length && rowsChecked?.length) setSelection(rowsChecked);
  }
  const keys = useMemo(() => new Set(selection.map(({ key }) => key)), [selection]);

  const change = (next: SelectedRow<Row>[]) => {
    setSelection(next);
    onSelectedChange?.(next);
  };

  return {
    keys,
    toggle: (row, isSelected) => {
      const key = rowKeys.get(row)!;
      const others = selection.filter((entry) => entry.key !== key);
      if (!isSelected) change(others);
      else if (others.length === selection.length) change([...selection, ...selectRows([row], rowKeys)]);
    },
    replace: (rows) => change(selectRows(rows, rowKeys)),
  };
}
