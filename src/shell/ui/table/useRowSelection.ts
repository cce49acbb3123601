import { useEffect, useMemo, useRef, useState } from 'react';
import { selectRows } from './rowKeys';
import type { RowKey, SelectedRow, TableProps } from './types';

interface RowSelection<Row extends object> {
  keys: Set<RowKey>;
  toggle: (row: Row, isSelected: boolean) => void;
  /** selects only this row */
  choose: (row: Row) => void;
  /** selects those of the `listed` rows that are in `selected`; all other rows keep their state */
  put: (listed: Row[], selected: Row[]) => void;
}

/** The table's selected rows. `onSelectedChange` gets the whole selection after every change. */
export function useRowSelection<Row extends object>(
  { data, keyField, rowsChecked, keepsSelection, onSelectedChange }: TableProps<Row>,
  rowKeys: Map<Row, RowKey>,
): RowSelection<Row> {
  const [selection, setSelection] = useState<SelectedRow<Row>[]>(rowsChecked ?? []);
  const [knownRowsChecked, setKnownRowsChecked] = useState(rowsChecked);
  // Takes over a selection that loaded after the table, or that the caller has cleared.
  if (rowsChecked !== knownRowsChecked) {
    setKnownRowsChecked(rowsChecked);
    if (Boolean(knownRowsChecked?.length) !== Boolean(rowsChecked?.length)) setSelection(rowsChecked ?? []);
  }
  const keys = useMemo(() => new Set(selection.map(({ key }) => key)), [selection]);

  const change = (next: SelectedRow<Row>[]) => {
    setSelection(next);
    onSelectedChange?.(next);
  };

  const knownCount = useRef(0);
  // Removes deleted rows from the selection. Without a key field, a list of another length clears the whole
  // selection, because positions no longer identify the rows.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only other rows can take some away
  useEffect(() => {
    const isSameList = Boolean(keyField) || data.length === knownCount.current;
    const isFirstList = knownCount.current === 0;
    knownCount.current = data.length;
    if (isFirstList || keepsSelection) return;
    const present = new Set(rowKeys.values());
    const left = isSameList ? selection.filter(({ key }) => present.has(key)) : [];
    if (left.length < selection.length) change(left);
  }, [rowKeys]);

  return {
    keys,
    toggle: (row, isSelected) => {
      const key = rowKeys.get(row)!;
      const others = selection.filter((entry) => entry.key !== key);
      if (!isSelected) change(others);
      else if (others.length === selection.length) change([...selection, ...selectRows([row], rowKeys)]);
    },
    choose: (row) => change(selectRows([row], rowKeys)),
    put(listed, selected) {
      const listedKeys = new Set(listed.map((row) => rowKeys.get(row)));
      const others = selection.filter(({ key }) => !listedKeys.has(key));
      change([...others, ...selectRows(selected, rowKeys)]);
    },
  };
}
