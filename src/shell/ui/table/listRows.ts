import get from 'es-toolkit/compat/get';
import orderBy from 'es-toolkit/compat/orderBy';
import { comparableText } from '~/core/texts/texts';
import { wordFinder } from '~/core/texts/wordFinder';
import type { FilterState, SortState } from './types';

/** Value of a row's field. A name with dots reads nested records. */
export const valueAt = (row: object, key: string): unknown => get(row, key);

export function nextSort(sort: SortState | undefined, key: string): SortState | undefined {
  if (sort?.key !== key) return { key, order: 'asc' };
  return sort.order === 'asc' ? { key, order: 'desc' } : undefined;
}

/** Turns dates from the services, which start with the day, into sortable text. */
function sortValue(value: unknown) {
  return typeof value === 'string' ? value.replace(/^(\d\d)\/(\d\d)\/(\d{4})/, '$3-$2-$1') : value;
}

function sortRows<Row extends object>(rows: Row[], sort: SortState | undefined): Row[] {
  if (!sort) return rows;
  const ascending = orderBy(rows, [(row) => sortValue(valueAt(row, sort.key))], ['asc']);
  return sort.order === 'asc' ? ascending : ascending.reverse();
}

/**
 * Finds the rows that contain all filter texts. Ignores accents, upper and lower case, apostrophes and
 * punctuation.
 */
function filterRows<Row extends object>(rows: Row[], filters: FilterState): Row[] {
  const wanted = Object.entries(filters)
    .filter(([, text]) => text)
    .map(([key, text]) => [key, wordFinder(text)] as const);
  if (!wanted.length) return rows;
  return rows.filter((row) => wanted.every(([key, isFound]) => isFound(String(valueAt(row, key) ?? ''))));
}

/** Sorted and filtered rows of all pages. */
export const listRows = <Row extends object>(
  rows: Row[],
  sort: SortState | undefined,
  filters: FilterState,
): Row[] => filterRows(sortRows(rows, sort), filters);

/**
 * Like `listRows`, but keeps the last result: the table and its callbacks need the same list, and sorting
 * thousands of rows is slow.
 */
export function createLister<Row extends object>() {
  let last: { asked: Parameters<typeof listRows<Row>>; listed: Row[] } | undefined;
  return (...asked: Parameters<typeof listRows<Row>>): Row[] => {
    if (!last?.asked.every((one, place) => one === asked[place]))
      last = { asked, listed: listRows(...asked) };
    return last.listed;
  };
}

/** Rows that contain the text in one of the columns. */
export function searchRows<Row extends object>(rows: Row[], text: string, columns: string[]): Row[] {
  const wanted = comparableText(text.trim());
  if (!wanted) return rows;
  return rows.filter((row) =>
    columns.some((key) => comparableText(String(valueAt(row, key) ?? '')).includes(wanted)),
  );
}
