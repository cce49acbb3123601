/*
 * Checks on a small tree which ids are added or removed along with a group.
 */
import { expect, test } from 'vitest';
import { withAllGroups, withGroup, withoutGroup } from './groupSelection';

/** group 1 contains 2 and 5; 2 contains 3, which contains 4 */
const groups = [
  [1, null],
  [2, 1],
  [3, 2],
  [4, 3],
  [5, 1],
].map(([group_id, parent_group_id]) => ({ group_id: group_id!, parent_group_id: parent_group_id! }));

test('choosing a group also chooses those above and below it, and removing it removes only those below', () => {
  // The order follows from `withGroup`: groups above, nearest first (2, 1), then those below (4),
  // then the group itself.
  expect(withGroup(groups, [], 3)).toEqual([2, 1, 4, 3]);
  expect(withGroup(groups, [3], 3)).toHaveLength(4);
  expect(withoutGroup(groups, [2, 1, 4, 3, 5], 3)).toEqual([2, 1, 5]);
});

test('adding all groups adds the company with its groups, or nothing if it has no groups', () => {
  expect(withAllGroups(groups, [])).toHaveLength(5);
  // Only group 1, the company, is left here, so nothing is offered.
  expect(withAllGroups(groups.slice(0, 1), [])).toEqual([]);
});
