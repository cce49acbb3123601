/**
 * Returns the records whose `order` changes when those with `ids` are put in a new order. Other records, such
 * as hidden ones, keep their places. Gaps and duplicates in stored orders are corrected, too.
 */
export function movedRecords<Row extends { order: number }>(
  all: Row[],
  ids: unknown[],
  id: keyof Row,
): Row[] {
  const byId = new Map(all.map((record): [unknown, Row] => [record[id], record]));
  const put = ids.flatMap((one) => byId.get(one) ?? []).values();
  const isPut = new Set(ids);
  return all
    .map((record) => (isPut.has(record[id]) ? (put.next().value ?? record) : record))
    .flatMap((record, place) => (Number(record.order) === place + 1 ? [] : { ...record, order: place + 1 }));
}
