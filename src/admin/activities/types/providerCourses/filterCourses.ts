import { groupBy, uniq } from 'es-toolkit';
import type { ProviderCourse } from '~/player/players/course/courseProvider';

/** The filters of the catalogue; an empty text means all. */
export interface CourseFilter {
  school: string;
  formation: string;
  search: string;
}

export const WHOLE_CATALOGUE: CourseFilter = { school: '', formation: '', search: '' };

/**
 * The catalogue has thousands of courses, so none are shown before people type this many letters or choose
 * both filters.
 */
const SHORTEST_SEARCH = 5;
export const isNarrow = ({ school, formation, search }: CourseFilter) =>
  Boolean(school && formation) || search.trim().length >= SHORTEST_SEARCH;

export const filterCourses = (courses: ProviderCourse[], { school, formation, search }: CourseFilter) => {
  const text = search.trim().toLowerCase();
  return courses.filter(
    ({ name, category, subcategory }) =>
      name.toLowerCase().includes(text) &&
      (!school || category === school) &&
      (!formation || subcategory === formation),
  );
};

export const schoolsOf = (courses: ProviderCourse[]) => uniq(courses.map(({ category }) => category));

export const formationsOf = (courses: ProviderCourse[], school: string) =>
  uniq(courses.filter(({ category }) => category === school).map(({ subcategory }) => subcategory));

/** Groups courses by school, and within each school by formation, which is the course's subcategory. */
export const groupCourses = (courses: ProviderCourse[]) =>
  Object.entries(groupBy(courses, ({ category }) => category)).map(([school, ofSchool]) => ({
    school,
    formations: Object.entries(groupBy(ofSchool, ({ subcategory }) => subcategory)),
  }));

/** The first `count` courses, in the order in which the catalogue shows them. */
export const firstCourses = (courses: ProviderCourse[], count: number) =>
  groupCourses(courses)
    .flatMap(({ formations }) => formations.flatMap(([, ofFormation]) => ofFormation))
    .slice(0, count);
