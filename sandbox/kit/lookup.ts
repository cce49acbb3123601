/**
 * Finds a list's rows by key without going through the list, so that companies with many thousand people stay quick.
 * For lists that only grow, and are replaced by a new list when a row is to go.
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
