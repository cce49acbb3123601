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

test('a group brings those above and below it, and takes along only those below', () => {
  expect(withGroup(groups, [], 3)).toEqual([2, 1, 4, 3]);
  expect(withGroup(groups, [3], 3)).toHaveLength(4);
  expect(withoutGroup(groups, [2, 1, 4, 3, 5], 3)).toEqual([2, 1, 5]);
});

test('adding all groups adds the company with its groups, or nothing where it has none', () => {
  expect(withAllGroups(groups, [])).toHaveLength(5);
  expect(withAllGroups(groups.slice(0, 1), [])).toEqual([]);
});
