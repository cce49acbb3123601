/*
 * Checks the order after a drop: A on C leaves B, C, D and goes in at place 2, giving BCAD.
 */
import { expect, it } from 'vitest';
import { moveRow } from './moveRow';

const rows = ['A', 'B', 'C', 'D'].map((id) => ({ id }));

it.each([
  ['A', 'C', 'BCAD'],
  ['D', 'A', 'ADBC'],
  ['C', 'header', 'CABD'],
  ['B', 'B', 'ABCD'],
  ['B', '', 'ABCD'],
])('%s dropped on "%s" gives %s', (source, target, order) => {
  expect(
    moveRow(rows, source, target)
      .map(({ id }) => id)
      .join(''),
  ).toBe(order);
});
