const textOf = (value: unknown) => (value === null || value === undefined ? '' : String(value)).toLowerCase();

/** A whole list in the format of the REST API. */
export const listOf = <Row>(results: Row[]) => ({ count: results.length, results });

/**
 * Filters a list by the query's `search` and `status`, and returns the page set by `skip` and `take`. `count`
 * includes all pages.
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

/** Ids in a parameter, which may be repeated or hold several ids separated by commas. */
export const idsIn = (query: URLSearchParams, param: string) =>
  query.getAll(param).flatMap((ids) => ids.split(',').filter(Boolean));
