/*
 * Checks which records get a new `order` when some or all of them are rearranged.
 */
import { expect, test } from 'vitest';
import { movedRecords } from './movedRecords';

/**
 * Ids count from 1 in stored sequence: `[10, 20]` gives track 1 order 10 and track 2 order 20.
 */
const tracks = (orders: number[]) => orders.map((order, place) => ({ trackId: place + 1, order }));

test.each([
  ['only what moved', [1, 2, 3, 4, 5, 6], [1, 2, 3, 4, 6, 5], { 6: 5, 5: 6 }],
  ['all whose stored places have gaps', [10, 20, 30], [1, 3, 2], { 1: 1, 3: 2, 2: 3 }],
  ['none in the place of one that the list hides', [1, 2, 3, 4], [4, 1, 3], { 4: 1, 1: 3, 3: 4 }],
  ['those that shared a place', [1, 1, 2], [2, 1, 3], { 1: 2, 3: 3 }],
  ['nothing when nothing moved', [1, 2], [1, 2], {}],
])('a new order saves %s', (_, orders, ids, expected) => {
  const moved = movedRecords(tracks(orders), ids, 'trackId');
  // Keyed by id, so the sequence of the returned records doesn't matter.
  expect(Object.fromEntries(moved.map(({ trackId, order }) => [trackId, order]))).toEqual(expected);
});
