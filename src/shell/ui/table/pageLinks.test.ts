/*
 * Runs both page functions over tables of cases near the edges, where the window shifts or a gap
 * disappears.
 */
import { expect, it } from 'vitest';
import { pageItems, pageWindow } from './pageLinks';

// For page 16 of 20 the window would run from 11 to 21, so it shifts down by one, to 10 to 20.
it.each([
  [1, 20, 1, 10],
  [5, 20, 1, 10],
  [6, 20, 1, 11],
  [10, 20, 5, 15],
  [16, 20, 10, 20],
  [20, 20, 10, 20],
  [2, 3, 1, 3],
  [1, 1, 1, 1],
])('on page %i of %i the links go from %i to %i', (current, last, from, to) => {
  const pages = pageWindow(current, last);
  expect([pages[0], pages.at(-1), pages.length]).toEqual([from, to, to - from + 1]);
});

it.each([
  [1, 10, '1 2 3 … 10'],
  [4, 10, '1 2 3 4 5 6 … 10'],
  [5, 10, '1 … 3 4 5 6 7 … 10'],
  [7, 10, '1 … 5 6 7 8 9 10'],
  [10, 10, '1 … 8 9 10'],
  [1, 1, '1'],
])('page %i of %i is shown among %s', (current, total, items) => {
  const shown = pageItems(current, total).map((item) => (typeof item === 'number' ? item : '…'));
  expect(shown.join(' ')).toBe(items);
});
