import get from 'es-toolkit/compat/get';
import orderBy from 'es-toolkit/compat/orderBy';
import { comparableText } from '~/core/texts/texts';
import { wordFinder } from '~/core/texts/wordFinder';
import type { FilterState, SortState } from './types';

/** A row's value for a column; a name with dots reaches into nested records. */
export const valueAt = (row: object, key: string): unknown => get(row, key);

export function nextSort(sort: SortState | undefined, key: string): SortState | undefined {
  if (sort?.key !== key) return { key, order: 'asc' };
  return sort.order === 'asc' ? { key, order: 'desc' } : undefined;
}

/** The services write the day first, which would put the second of each month behind the first of all. */
function sortValue(value: unknown) {
  return typeof value === 'string' ? value.replace(/^(\d\d)\/(\d\d)\/(\d{4})/, '$3-$2-$1') : value;
}

function sortRows<Row extends object>(rows: Row[], sort: SortState | undefined): Row[] {
  if (!sort) return rows;
  const ascending = orderBy(rows, [(row) => sortValue(valueAt(row, sort.key))], ['asc']);
  return sort.order === 'asc' ? ascending : ascending.reverse();
}

/** Accents, case, apostrophes and punctuation make no difference to a filter. */
function filterRows<Row extends object>(rows: Row[], filters: FilterState): Row[] {
  const wanted = Object.entries(filters)
    .filter(([, text]) => text)
    .map(([key, text]) => [key, wordFinder(text)] as const);
  if (!wanted.length) return rows;
  return rows.filter((row) => wanted.every(([key, isFound]) => isFound(String(valueAt(row, key) ?? ''))));
}

/** The rows of every page, sorted and filtered. */
export const listRows = <Row extends object>(
  rows: Row[],
  sort: SortState | undefined,
  filters: FilterState,
): Row[] => filterRows(sortRows(rows, sort), filters);

/**
 * The same, with the last answer kept for an equal question: a table tells its owner what it is about to show, and long
 * lists take their time.
 */
export function createLister<Row extends object>() {
  let last: { asked: Parameters<typeof listRows<Row>>; listed: Row[] } | undefined;
  return (...asked: Parameters<typeof listRows<Row>>): Row[] => {
    if (!last?.asked.every((one, place) => one === asked[place]))
      last = { asked, listed: listRows(...asked) };
    return last.listed;
  };
}

/** The rows that hold a text in one of their columns. */
export function searchRows<Row extends object>(rows: Row[], text: string, columns: string[]): Row[] {
  const wanted = comparableText(text.trim());
  if (!wanted) return rows;
  return rows.filter((row) =>
    columns.some((key) => comparableText(String(valueAt(row, key) ?? '')).includes(wanted)),
  );
}
