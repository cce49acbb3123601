import type { Id } from './criteria';
import type { DimensionName } from './dimensions';

export type UserColumn = 'name' | 'email' | 'login';

/** How a screen offers one dimension. */
export interface DimensionOffer {
  /** only one can be chosen */
  isSingle?: boolean;
  /** what is not offered of it */
  without?: Id[];
  /** the screen has settled it, so that there is no chip for it */
  isFixed?: boolean;
  /** of people */
  columns?: UserColumn[];
  /** also those who take part in no environment at all */
  allowsNone?: boolean;
}

/** What a screen lets people be told apart by. */
export interface FilterOffer {
  dimensions: Partial<Record<DimensionName, DimensionOffer>>;
  /** also the company's own fields, and who has not finished something or takes no part in it */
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

/** Whom a message is for. */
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

/** Whom an audience takes in. */
export const inclusionOffer: FilterOffer = {
  isDetailed: true,
  dimensions: { competition: {}, track: {}, group: {} },
};

/** Whom it leaves out all the same. */
export const exceptionOffer: FilterOffer = {
  isDetailed: true,
  dimensions: { ...inclusionOffer.dimensions, user: { columns: ['name', 'login'] } },
};

/** What counts for a ranking of people, in an environment that is chosen beside it. */
export const userRankingOffer: FilterOffer = {
  dimensions: { competition: { isFixed: true }, track: {}, round: {} },
};

/** The same for groups, which are chosen as well. */
export const groupRankingOffer: FilterOffer = {
  dimensions: { ...userRankingOffer.dimensions, group: {} },
};

/** What people are in a track, for figures about those who learn in it. */
const LEARNERS: DimensionOffer = { without: [3] };

/** Whom the charts of the whole company are about. */
export const chartsOffer: FilterOffer = {
  dimensions: { competition: {}, track: {}, round: {}, group: {}, userProfile: LEARNERS },
};

/** Whom those of one environment are about. */
export const environmentChartsOffer: FilterOffer = {
  dimensions: { competition: { isSingle: true }, userProfile: LEARNERS },
};
