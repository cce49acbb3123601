import { defineLoad } from '~/core/requests/defineLoad';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

type Id = string | number;

export interface UserSkill {
  name: string;
  score: number;
  maxScore: number;
  visible: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    userSkill: ListBody<UserSkill>;
  }
}

export const loadUserSkills = defineLoad({
  entity: 'userSkill',
  request: (customerId: Id, userId: Id, params: object = {}) => ({
    url: `/${customerId}/users/${userId}/skills`,
    params: { type: 'console', ...params },
    disableErrorMessage: true,
  }),
});

export const selectUserSkills = (state: StoreState) => selectResults(state, 'userSkill');

/**
 * Share of the possible points in percent, with two decimals. If no points are possible yet, the maximum
 * counts as 1.
 */
export const skillPercent = ({ score, maxScore }: Pick<UserSkill, 'score' | 'maxScore'>) =>
  Math.round(Math.min((score / Math.max(maxScore, 1)) * 100, 100) * 100) / 100;
