import { defineLoad } from '~/core/requests/defineLoad';
import { selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

type Id = string | number;

export interface ProviderCourse {
  id: Id;
  name: string;
  url: string;
  /** The logo's address. */
  image: string;
  /** In hours. */
  workload: number;
  difficulty: string;
  category: string;
  subcategory: string;
}

/** An activity that leads to an outside provider's course. */
interface CourseProviderActivity {
  activity_id: number;
  title: string;
  /** HTML. */
  statement: string;
  /** The course from which the activity was made. */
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

/** Loads which outside services the company is connected to, such as the course provider. */
export const loadValidateIntegrationAlura = defineLoad({
  entity: 'aluraIsIntegrate',
  request: (customerId: Id) => ({
    url: `/${customerId}/infos/platforms?integrationTypeId`,
    shouldCamelizeKeys: false,
  }),
});
