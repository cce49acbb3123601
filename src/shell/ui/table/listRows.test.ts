/*
 * Checks `listRows` with either a sort order or one filter text, comparing the resulting values or
 * the number of rows left.
 */
import { describe, expect, it } from 'vitest';
import { listRows } from './listRows';

/**
 * Tells a missing field, shown as 'none', from one that is null.
 */
const values = (rows: { value?: unknown }[]) => rows.map((row) => ('value' in row ? row.value : 'none'));

describe('the rows of a list', () => {
  // As text, 10 would come before 2 and 9, so these values also show that numbers are compared as
  // numbers.
  const rows = [{ value: 10 }, { value: 9 }, { value: null }, { value: 2 }, {}];

  it('are sorted with empty values last, and the other way round exactly reversed', () => {
    const ascending = [2, 9, 10, null, 'none'];
    expect(values(listRows(rows, { key: 'value', order: 'asc' }, {}))).toEqual(ascending);
    expect(values(listRows(rows, { key: 'value', order: 'desc' }, {}))).toEqual(ascending.toReversed());
    // Sorting must work on a copy, since descending order reverses the array in place.
    expect(values(rows)).toEqual([10, 9, null, 2, 'none']);
  });

  it('are sorted by their dates, although the day comes first in them', () => {
    // `sortValue` turns the second one into '2026-01-31 10:00'. Unchanged, it would come last.
    const dates = [{ value: '02/12/2026' }, { value: '31/01/2026 10:00' }, { value: '01/12/2026' }];
    expect(values(listRows(dates, { key: 'value', order: 'asc' }, {}))).toEqual([
      '31/01/2026 10:00',
      '01/12/2026',
      '02/12/2026',
    ]);
  });

  it.each([
    ['joao', 'João da Silva', true],
    ['silva-s', 'Silva Santos', true],
    ['dAgua', "Caixa d'Água", true],
    ['mcdonald', 'Rede McDonald', true],
    ['mc donald', 'Rede McDonald', true],
    ['maria', 'João da Silva', false],
    ['12', 312, true],
    ['', undefined, true],
    ['x', undefined, false],
  ])('filtered by "%s" keep %s: %s', (text, name, isKept) => {
    // The dotted key reads the nested name.
    expect(listRows([{ user: { name } }], undefined, { 'user.name': text })).toHaveLength(isKept ? 1 : 0);
  });
});
