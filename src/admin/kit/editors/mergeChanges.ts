import { pick } from 'es-toolkit';
import { isBlank, isSame } from '../form/isSame';

type Fields = Record<string, unknown>;
type Lists = Record<'opened' | 'own' | 'stored', Fields[]>;
/**
 * Returns the value to keep if the form and another administrator have changed the same field. `within` is
 * the field's path in a record.
 */
type Decide = (own: unknown, stored: unknown, within?: string) => unknown;

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value) && !(value instanceof File);

/**
 * The id field that identifies the rows of a list: the first one that every stored row has and no two rows
 * share.
 */
function idOfRows(lists: Lists): string | undefined {
  const known = [...lists.opened, ...lists.stored];
  const isTold = (name: string) =>
    known.every((row) => !isBlank(row[name])) &&
    Object.values(lists).every((rows) => {
      const ids = rows.flatMap((row) => row[name] ?? []).map(String);
      return new Set(ids).size === ids.length;
    });
  return Object.keys(known[0] ?? lists.own[0] ?? {}).find((name) => /(^i|_i|I)d$/.test(name) && isTold(name));
}

/** Whether a row that has no id yet equals a stored row. */
const isStoredAs = (row: Fields, stored: Fields) =>
  Object.entries(row).every(([name, value]) => isBlank(value) || isSame(value, stored[name]));

/**
 * If every version marks exactly one row, such as the right answer to a question, the merged list marks only
 * one as well.
 */
function keepOneMarked(merged: Fields[], { opened, own, stored }: Lists, id: string, decide: Decide) {
  const onlyMarked = (rows: Fields[], name: string) => {
    const marked = rows.filter((row) => row[name] === true);
    return marked.length === 1 ? marked[0] : undefined;
  };
  return Object.keys({ ...merged[0] }).reduce((rows, name) => {
    const [ownMark, storedMark] = [onlyMarked(own, name), onlyMarked(stored, name)];
    if (!onlyMarked(opened, name) || !ownMark || !storedMark || onlyMarked(rows, name)) return rows;
    const chosen = decide(ownMark, storedMark) as Fields;
    const isChosen = (row: Fields) => row === chosen || (!isBlank(row[id]) && isSame(row[id], chosen[id]));
    return rows.map((row) => (row[name] === isChosen(row) ? row : { ...row, [name]: isChosen(row) }));
  }, merged);
}

function mergeRows(lists: Lists, decide: Decide): unknown {
  const { opened, own, stored } = lists;
  const id = idOfRows(lists);
  if (!id) return decide(own, stored);
  const byId = (rows: Fields[]) => new Map(rows.map((row) => [String(row[id]), row]));
  const [openedRows, ownRows, storedRows] = [byId(opened), byId(own), byId(stored)];
  const added = stored.filter((row) => !openedRows.has(String(row[id])) && !ownRows.has(String(row[id])));

  const kept = own.flatMap((row) => {
    const before = openedRows.get(String(row[id]));
    const now = storedRows.get(String(row[id]));
    if (now) return [merge(before, row, now, (kept, other) => decide(kept, other))];
    if (before) return isSame(row, before) ? [] : [decide(row, undefined)];
    const twin = isBlank(row[id]) ? added.findIndex((one) => isStoredAs(row, one)) : -1;
    return twin === -1 ? [row] : added.splice(twin, 1);
  });
  const removed = stored.flatMap((row) => {
    const before = openedRows.get(String(row[id]));
    return !before || ownRows.has(String(row[id])) || isSame(row, before) ? [] : [decide(undefined, row)];
  });
  const merged = [...kept, ...removed, ...added].filter((row) => row !== undefined) as Fields[];
  return keepOneMarked(merged, lists, id, decide);
}

/** Merges lists of plain values: entries added or removed on either side stay added or removed. */
const mergeChoices = (opened: unknown[], own: unknown[], stored: unknown[]) => [
  ...own.filter((value) => stored.includes(value) || !opened.includes(value)),
  ...stored.filter((value) => !own.includes(value) && !opened.includes(value)),
];

function merge(opened: unknown, own: unknown, stored: unknown, decide: Decide): unknown {
  if (isSame(own, stored)) return own ?? stored;
  if (isSame(own, opened)) return stored;
  if (isSame(stored, opened)) return own;
  if (Array.isArray(own) && Array.isArray(stored)) {
    const before = Array.isArray(opened) ? opened : [];
    const isRows = [...before, ...own, ...stored].every(isRecord);
    return isRows ? mergeRows({ opened: before, own, stored }, decide) : mergeChoices(before, own, stored);
  }
  if (!isRecord(own) || !isRecord(stored)) return decide(own, stored);
  const before = isRecord(opened) ? opened : {};
  return mapFields({ ...stored, ...own }, (name) =>
    merge(before[name], own[name], stored[name], (kept, other, within) =>
      decide(kept, other, within ? `${name}.${within}` : name),
    ),
  );
}

const mapFields = (fields: Fields, change: (name: string) => unknown) =>
  Object.fromEntries(Object.keys(fields).map((name) => [name, change(name)]));

const isListOfRows = (value: unknown): value is Fields[] => Array.isArray(value) && value.every(isRecord);

/**
 * Adds the changes that a form's own last save has stored to the values that the form was opened with.
 * Otherwise, they would count as another administrator's changes.
 */
export function withOwnWrites(opened: unknown, tried: unknown, stored: unknown): unknown {
  if (isSame(tried, stored)) return stored;
  if (isRecord(tried) && isRecord(stored)) {
    const before = isRecord(opened) ? opened : {};
    return mapFields({ ...before, ...stored }, (name) =>
      withOwnWrites(before[name], tried[name], stored[name]),
    );
  }
  if (!isListOfRows(tried) || !isListOfRows(stored)) return opened;
  const before = isListOfRows(opened) ? opened : [];
  const id = idOfRows({ opened: before, own: tried, stored });
  if (!id) return opened;
  const find = (rows: Fields[], row: Fields) => rows.find((one) => isSame(one[id], row[id]));
  const added = stored.filter((row) => !find(before, row) && find(tried, row));
  return [...before, ...added].flatMap(
    (row) => withOwnWrites(find(before, row), find(tried, row), find(stored, row)) ?? [],
  );
}

interface Versions<Values> {
  opened: Partial<Values>;
  own: Values;
  stored: Values;
}

/**
 * Groups of fields that are never mixed from two administrators' versions of a record, or a function that
 * finds such groups for the given versions.
 */
export type Together<Values> =
  (keyof Values & string)[][] | ((versions: Versions<Values>) => (keyof Values & string)[][]);

/**
 * Finds the switches that only one of two administrators has switched off. Such a switch and its fields must
 * come from one person: a mix would lose the other's changes to the fields.
 */
export const switchedOff = <Values>(
  switches: (keyof Values & string)[][],
  { opened, own, stored }: Versions<Values>,
) => switches.filter(([name]) => name && opened[name] && Boolean(own[name]) !== Boolean(stored[name]));

interface MergeOptions<Values> {
  together?: Together<Values>;
  prefersStored?: boolean;
}

/**
 * Merges the changes in a form with another administrator's. `disputed` names the fields that both have
 * changed; these keep the form's value unless `prefersStored` is set.
 */
export function mergeChanges<Values extends object>(
  versions: Versions<Values>,
  { together = [], prefersStored = false }: MergeOptions<Values> = {},
) {
  const disputed = new Set<string>();
  const { opened, own, stored } = versions;
  const [before, mine, now] = [opened, own, stored] as [Fields, Fields, Fields];
  const values = mapFields({ ...now, ...mine }, (field) =>
    merge(before[field], mine[field], now[field], (kept, other, within) => {
      disputed.add(within ? `${field}.${within}` : field);
      return prefersStored ? other : kept;
    }),
  );
  for (const fields of typeof together === 'function' ? together(versions) : together) {
    const hasChanged = (side: Fields) => fields.some((field) => !isSame(side[field], before[field]));
    const different = fields.filter((field) => !isSame(mine[field], now[field]));
    if (!hasChanged(mine) || !hasChanged(now) || different.length === 0) continue;
    for (const field of different) disputed.add(field);
    Object.assign(values, pick(prefersStored ? now : mine, fields));
  }
  return { values: values as Values, disputed: [...disputed] };
}
