/*
 * Checks that drawing more courses only appends to those already shown: ids 0 and 2 share a
 * school, so both come before 1 and 3.
 */
import { expect, test } from 'vitest';
import type { ProviderCourse } from '~/player/players/course/courseProvider';
import { firstCourses } from './filterCourses';

const courses = ['Design', 'Dados', 'Design', 'Dados'].map(
  (category, id) => ({ id, category, subcategory: 'Todas' }) as unknown as ProviderCourse,
);

test('courses stay in their places when more are drawn', () => {
  const drawn = [1, 2, 3, 4].map((count) => firstCourses(courses, count).map(({ id }) => id));
  expect(drawn).toEqual([[0], [0, 2], [0, 2, 1], [0, 2, 1, 3]]);
});
