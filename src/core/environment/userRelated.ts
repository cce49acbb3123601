import { defineLoad } from '../requests/defineLoad';
import { mergeEntityResult, selectResult } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** The learner's name, picture and coins. Page headers show them, and courses can ask for them. */
export interface UserRelated {
  userId: number;
  name: string;
  /** address of the picture */
  avatar: string;
  gender: string;
  genderDescription: string;
  hasAvatar: boolean;
  coins: number;
  languageId: string;
  groupParentName: string;
  isFirstAccess?: boolean;
  /** whether the person has accepted the terms */
  aceiteAceito?: boolean;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    userRelated: ResultBody<Partial<UserRelated>>;
  }
}

export const loadUserRelated = defineLoad({
  entity: 'userRelated',
  clearFirst: true,
  request: (customerId: Id, userId: Id, competitionId?: Id) => ({
    url: `/${customerId}/users/${userId}/related`,
    isPersistent: true,
    params: competitionId ? { competitionId } : {},
  }),
});

/** Changes single fields in the store, so that a new picture, for example, shows without another request. */
export const updateUserRelated = (fields: Partial<UserRelated>) => mergeEntityResult('userRelated', fields);

const UNKNOWN: Partial<UserRelated> = {};

export const selectUserRelated = (state: StoreState): Partial<UserRelated> =>
  selectResult(state, 'userRelated') ?? UNKNOWN;
