/*
 * Checks which activity a module shows, given its order, its status, the marks of its activities
 * and the number reached. Numbers count from 1, and a reached number above the count of activities
 * means that the learner is past the end.
 */
import { expect, test } from 'vitest';
import type { RoundActivity } from '~/core/round/payload';
import { getCurrentActivity } from './position';

/** "x" stands for a done activity, "-" for an open one. */
const activities = (marks: string) =>
  [...marks].map((mark, index) => ({
    activityId: `${index}`,
    isDone: String(mark === 'x'),
  })) as RoundActivity[];

// With "x-x" and 4 reached, the learner is past the end of three, so the first open activity, 2,
// is shown.
test.each([
  { order: 'fixed', marks: 'xx-', reached: 1, current: 3 },
  { order: 'fixed', marks: '---', reached: 2, current: 1 },
  { order: 'fixed', marks: 'xxx', reached: 2, current: 2 },
  { order: 'fixed', marks: 'x--', reached: 1, status: 'done', current: 1 },
  { order: 'free', marks: 'x--', reached: 1, current: 1 },
  { order: 'free', marks: 'x--', reached: 3, current: 3 },
  { order: 'free', marks: 'x-x', reached: 4, current: 2 },
  { order: 'free', marks: 'xxx', reached: 4, current: 3 },
  { order: 'free', marks: 'xxx', reached: 4, unsent: 1, current: 1 },
  { order: 'fixed', marks: 'xxx', reached: 2, unsent: 1, current: 2 },
])('a module with $order order and $marks shows activity $current after $reached was reached', (row) => {
  const round = { allowNavigation: String(row.order === 'free'), status: row.status };
  // Rows without unsent pass undefined, so the default applies: 3 for "xxx" past the end.
  expect(getCurrentActivity(round, activities(row.marks), row.reached, row.unsent)).toBe(row.current);
});
