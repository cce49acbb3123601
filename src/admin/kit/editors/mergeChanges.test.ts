/*
 * Checks `mergeChanges` on plain values, without a form or a store. The table holds three versions
 * of one field with the expected results; one test wraps them in a record and merges twice, first
 * keeping the form's value in a dispute, then the stored one. A separate test covers groups of
 * fields, which need a record with several fields.
 */
import { expect, test } from 'vitest';
import { mergeChanges } from './mergeChanges';

/**
 * The key ends in `_id`, so `idOfRows` can match rows by it. An undefined id makes a row that was
 * added in the form and has no id yet.
 */
const choice = (alternative_id: number | undefined, text: string, is_correct = false) => ({
  alternative_id,
  text,
  is_correct,
});
const [one, two] = [choice(1, 'Um'), choice(2, 'Dois', true)];

interface Case {
  opened: unknown;
  own: unknown;
  stored: unknown;
  merged: unknown;
  /** the result if people prefer the stored values; left out if nobody has to choose */
  other?: unknown;
}

/**
 * In 'the one right answer', merging row by row would leave rows 1 and 3 marked. As every version
 * marks exactly one row, `keepOneMarked` then unmarks one of them: row 3 by default, row 1 if
 * stored values are preferred.
 */
const CASES: Record<string, Case> = {
  'only here': { opened: 'a', own: 'b', stored: 'a', merged: 'b' },
  'only there': { opened: 'a', own: 'a', stored: 'b', merged: 'b' },
  'the same on both sides': { opened: '1', own: 5, stored: '5', merged: 5 },
  'differently on both sides': { opened: 'a', own: 'b', stored: 'c', merged: 'b', other: 'c' },
  'emptied here': { opened: 'a', own: '', stored: 'a', merged: '' },
  'a field that the form has added, empty': { opened: undefined, own: '', stored: 'b', merged: 'b' },
  'fields of a record in the record': {
    opened: { points: 1, status: true },
    own: { points: 2, status: true },
    stored: { points: 1, status: false },
    merged: { points: 2, status: false },
  },
  'ids that were chosen': { opened: [1, 2], own: [2, 3], stored: [1, 2, 4], merged: [2, 3, 4] },
  'rows, by their ids': {
    opened: [one, two],
    own: [choice(1, 'Um!'), two, choice(undefined, 'Três')],
    stored: [two, choice(4, 'Quatro'), one],
    merged: [choice(1, 'Um!'), two, choice(undefined, 'Três'), choice(4, 'Quatro')],
  },
  'a row that was taken away on one side': {
    opened: [one, two],
    own: [two],
    stored: [one, two],
    merged: [two],
  },
  'a row that was taken away here and changed there': {
    opened: [one, two],
    own: [two],
    stored: [choice(1, 'Hum'), two],
    merged: [two],
    other: [two, choice(1, 'Hum')],
  },
  'a new row that an earlier try has stored': {
    opened: [one],
    own: [one, choice(undefined, 'Novo')],
    stored: [choice(1, 'Um!'), choice(9, 'Novo')],
    merged: [choice(1, 'Um!'), choice(9, 'Novo')],
  },
  'the one right answer': {
    opened: [one, two, choice(3, 'Três')],
    own: [choice(1, 'Um', true), choice(2, 'Dois'), choice(3, 'Três')],
    stored: [one, choice(2, 'Dois'), choice(3, 'Três', true)],
    merged: [choice(1, 'Um', true), choice(2, 'Dois'), choice(3, 'Três')],
    other: [one, choice(2, 'Dois'), choice(3, 'Três', true)],
  },
  'rows without ids': {
    opened: [{ percent: 100 }],
    own: [{ percent: 100 }, { percent: 80 }],
    stored: [{ percent: 90 }],
    merged: [{ percent: 100 }, { percent: 80 }],
    other: [{ percent: 90 }],
  },
};

test.each(Object.entries(CASES))(
  'mergeChanges merges a field that was changed %s',
  (_, { opened, own, stored, merged, other }) => {
    const versions = { opened: { field: opened }, own: { field: own }, stored: { field: stored } };
    // `other` also tells whether a dispute is expected, so it must be truthy: with '' or 0, this
    // line would expect an empty `disputed`.
    expect(mergeChanges(versions)).toEqual({ values: { field: merged }, disputed: other ? ['field'] : [] });
    expect(mergeChanges(versions, { prefersStored: true }).values).toEqual({ field: other ?? merged });
  },
);

test('fields that belong together are all taken from the same version', () => {
  const opened = { track: 1, round: 11, name: 'a' };
  const versions = { opened, own: { ...opened, round: 12 }, stored: { track: 2, round: 21, name: 'b' } };
  const together: (keyof typeof opened)[][] = [['track', 'round']];
  // `round` is disputed first, by its own merge. `track` was changed only in the stored version
  // and would become 2, but the group puts back the form's 1 and adds its name second.
  expect(mergeChanges(versions, { together })).toEqual({
    values: { track: 1, round: 12, name: 'b' },
    disputed: ['round', 'track'],
  });
  expect(mergeChanges(versions, { together, prefersStored: true }).values).toEqual(versions.stored);
});
