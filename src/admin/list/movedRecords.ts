type Ordered = { order: number };

/**
 * The records whose stored place is no longer theirs, with the new one, after those of a page were put in another order.
 * Stored places may have gaps, so records that nobody touched can be among them.
 */
export function movedRecords<Row extends Ordered, Id extends keyof Row>(
  all: Row[],
  page: Pick<Row, Id>[],
  id: Id,
): Row[] {
  const byId = new Map(all.map((record) => [record[id], record]));
  const inPage = new Set(page.map((record) => record[id]));
  const first = all.findIndex((record) => inPage.has(record[id]));
  const moved = page.flatMap((record) => byId.get(record[id]) ?? []);
  return all
    .toSpliced(first, moved.length, ...moved)
    .flatMap((record, place) => (Number(record.order) === place + 1 ? [] : { ...record, order: place + 1 }));
}
