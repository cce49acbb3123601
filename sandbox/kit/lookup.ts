/**
 * Indexes a list by key, for companies with thousands of people. Rows may be added to the list; to remove
 * rows, replace the list.
 */
export function lookup<Row extends object>(keyOf: (row: Row) => string | number) {
  const indexes = new WeakMap<Row[], { rows: Map<string, Row[]>; count: number }>();
  return (list: Row[], key: string | number): readonly Row[] => {
    let index = indexes.get(list);
    if (!index || index.count > list.length) {
      index = { rows: new Map(), count: 0 };
      indexes.set(list, index);
    }
    for (; index.count < list.length; index.count++) {
      const row = list[index.count]!;
      const own = String(keyOf(row));
      const same = index.rows.get(own);
      if (same) same.push(row);
      else index.rows.set(own, [row]);
    }
    return index.rows.get(String(key)) ?? [];
  };
}
