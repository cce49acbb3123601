import { expect, test } from 'vitest';
import type { RoundActivity } from '~/core/round/payload';
import { getCurrentActivity, getNextActivity } from './position';

/** "x" stands for a done activity, "-" for an open one. */
const activities = (marks: string) =>
  [...marks].map((mark, index) => ({
    activityId: `${index}`,
    isDone: String(mark === 'x'),
  })) as RoundActivity[];

test.each([
  { order: 'fixed', marks: 'xx-', chosen: 1, current: 3 },
  { order: 'fixed', marks: '---', chosen: 2, current: 1 },
  { order: 'fixed', marks: 'xxx', chosen: 2, current: 2 },
  { order: 'free', marks: 'x--', chosen: 1, current: 1 },
  { order: 'free', marks: 'x--', chosen: 3, current: 3 },
])('a module with $order order and $marks shows activity $current after choosing $chosen', (row) => {
  const round = { allowNavigation: String(row.order === 'free') };
  expect(getCurrentActivity(round, activities(row.marks), row.chosen)).toBe(row.current);
});

test.each([
  { order: 'free', marks: '---', from: 1, next: 2 },
  { order: 'free', marks: 'x-x', from: 3, next: 2 },
  { order: 'free', marks: 'xxx', from: 3, next: 1 },
  { order: 'fixed', marks: 'xx-', from: 3, next: 3 },
])('after activity $from of $marks in $order order comes $next', (row) => {
  const round = { allowNavigation: String(row.order === 'free') };
  expect(getNextActivity(round, activities(row.marks), row.from)).toBe(row.next);
});
