/*
 * Compares the places that movedRecords gives out with the expected pairs of id and new place, for
 * a move on a later page, for stored places with gaps and for an unchanged order.
 */
import { expect, test } from 'vitest';
import { movedRecords } from './movedRecords';

/**
 * Ids count from 1 in the order given: tracks([10, 20, 30]) makes tracks 1, 2 and 3 with those
 * stored places.
 */
const tracks = (orders: number[]) => orders.map((order, place) => ({ trackId: place + 1, order }));
const placesOf = (rows: { trackId: number; order: number }[]) =>
  rows.map(({ trackId, order }) => [trackId, order]);

test.each([
  [
    'only what moved on a later page',
    tracks([1, 2, 3, 4, 5, 6]),
    [4, 6, 5],
    [
      [6, 5],
      [5, 6],
    ],
  ],
  [
    'all whose stored places have gaps',
    tracks([10, 20, 30]),
    [1, 3, 2],
    [
      [1, 1],
      [3, 2],
      [2, 3],
    ],
  ],
  ['nothing when nothing moved', tracks([1, 2]), [1, 2], []],
])('a new order saves %s', (_, all, page, expected) => {
  const shown = page.map((trackId) => ({ trackId, order: 0 }));
  expect(placesOf(movedRecords(all, shown, 'trackId'))).toEqual(expected);
});
