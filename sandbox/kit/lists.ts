const textOf = (value: unknown) => (value === null || value === undefined ? '' : String(value)).toLowerCase();

/** A list as the REST API sends it, whole. */
export const listOf = <Row>(results: Row[]) => ({ count: results.length, results });

/**
 * The part of a list that the query asks for: `search` in the named fields, `status` active or inactive, and
 * `skip` and `take`. The count is that of the whole answer, for the pages of the screen's table.
 */
export function pageOf<Row extends object>(rows: Row[], query: URLSearchParams, searched: (keyof Row)[]) {
  const search = textOf(query.get('search')).trim();
  const status = { active: true, true: true, inactive: false, false: false }[query.get('status') ?? ''];
  const found = rows
    .filter((row) => status === undefined || (row as { status?: boolean }).status === status)
    .filter((row) => !search || searched.some((field) => textOf(row[field]).includes(search)));

  const skip = Number(query.get('skip') ?? 0);
  const take = Number(query.get('take') || found.length);
  return { count: found.length, results: found.slice(skip, skip + take) };
}

/** The ids that a query names, also as one text with a comma after each. */
export const idsIn = (query: URLSearchParams, param: string) =>
  query.getAll(param).flatMap((ids) => ids.split(',').filter(Boolean));
