import { defineLoad } from '~/core/loads/defineLoad';
import { selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

type Id = string | number;

/** A course as the provider offers it. */
export interface ProviderCourse {
  id: Id;
  name: string;
  url: string;
  /** address of its logo */
  image: string;
  /** in hours */
  workload: number;
  difficulty: string;
  category: string;
  subcategory: string;
}

/** An activity that leads to a course; its editor adds the fields that it edits. */
export interface CourseProviderActivity {
  activity_id: number;
  title: string;
  /** markup */
  statement: string;
  /** the course that it was made from */
  course?: ProviderCourse;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    aluraCurseList: ResultBody<ProviderCourse[]>;
    aluraIsIntegrate: ListBody<{ platform_id: string }>;
    activityTypeAlura: ResultBody<CourseProviderActivity>;
  }
}

export const loadAluraCurseList = defineLoad({
  entity: 'aluraCurseList',
  request: (customerId: Id) => ({
    url: `/${customerId}/integrations/alura/sso/getCourses`,
    shouldCamelizeKeys: false,
  }),
});

const NO_COURSES: ProviderCourse[] = [];
export const selectAluraCourseList = (state: StoreState) =>
  selectResult(state, 'aluraCurseList') ?? NO_COURSES;

/** The services that the company is connected to, the course provider perhaps among them. */
export const loadValidateIntegrationAlura = defineLoad({
  entity: 'aluraIsIntegrate',
  request: (customerId: Id) => ({
    url: `/${customerId}/infos/platforms?integrationTypeId`,
    shouldCamelizeKeys: false,
  }),
});
