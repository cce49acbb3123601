/**
 * The records whose stored place has changed, with the new one, after some were put in another order. They share out
 * the places that they have among all, so that the others, which a list may hide, keep theirs. Stored places may have
 * gaps or be taken twice, so records that were not moved by hand can be among them.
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
