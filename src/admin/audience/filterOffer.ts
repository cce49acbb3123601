import type { Id } from './criteria';
import type { DimensionName } from './dimensions';

export type UserColumn = 'name' | 'email' | 'login';

/** Limits for what people can choose in one part of a filter, such as its tracks. */
interface DimensionOffer {
  /** allows only one choice */
  isSingle?: boolean;
  /** ids of the records that can't be chosen */
  without?: Id[];
  /** hides this part of the filter, because the screen chooses its value */
  isFixed?: boolean;
  /** columns of the table in which people are chosen by name */
  columns?: UserColumn[];
  /** adds a choice for people who take part in no environment */
  allowsNone?: boolean;
}

/** The properties that people can filter by on a screen. */
export interface FilterOffer {
  dimensions: Partial<Record<DimensionName, DimensionOffer>>;
  /** also offers the company's own fields, and conditions such as "has not finished the track" */
  isDetailed?: boolean;
}

export const userListOffer: FilterOffer = {
  isDetailed: true,
  dimensions: {
    competition: { allowsNone: true },
    track: {},
    round: {},
    group: {},
    userProfile: {},
    adminProfile: {},
    userStatus: {},
  },
};

/** The filter for the recipients of a message. */
export const messageOffer: FilterOffer = {
  dimensions: {
    competition: {},
    group: {},
    track: {},
    round: {},
    user: { columns: ['name', 'email'] },
    attemptStatus: {},
  },
};

/** The filter for the people whom an audience includes. */
export const inclusionOffer: FilterOffer = {
  isDetailed: true,
  dimensions: { competition: {}, track: {}, group: {} },
};

/** The filter for the people whom an audience excludes. */
export const exceptionOffer: FilterOffer = {
  isDetailed: true,
  dimensions: { ...inclusionOffer.dimensions, user: { columns: ['name', 'login'] } },
};

/** The filter for the results that count in a ranking of people. The form sets the environment. */
export const userRankingOffer: FilterOffer = {
  dimensions: { competition: { isFixed: true }, track: {}, round: {} },
};

/** The filter for the results that count in a ranking of groups. */
export const groupRankingOffer: FilterOffer = {
  dimensions: { ...userRankingOffer.dimensions, group: {} },
};

/** Charts about learners leave out managers, whose role has the id 3. */
const LEARNERS: DimensionOffer = { without: [3] };

/** The filter for charts about the whole company. */
export const chartsOffer: FilterOffer = {
  dimensions: { competition: {}, track: {}, round: {}, group: {}, userProfile: LEARNERS },
};

/** The filter for charts about one environment. */
export const environmentChartsOffer: FilterOffer = {
  dimensions: { competition: { isSingle: true }, userProfile: LEARNERS },
};
