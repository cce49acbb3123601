/*
 * Loads a person's achievements into the `userAchievement` entity and selects them from there; the
 * entry merged into `EntityBodies` gives that entity its type.
 */
import { defineLoad } from '~/core/requests/defineLoad';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

type Id = string | number;

export interface UserAchievement {
  achievementId: number;
  name: string;
  /** The picture's address. */
  icon: string;
  /** Null until the person reaches the achievement. */
  date: string | null;
  unblocked: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    userAchievement: ListBody<UserAchievement>;
  }
}

export const loadUserAchievements = defineLoad({
  entity: 'userAchievement',
  // Both ids become parts of the path, so the caller must know them before loading.
  request: (customerId: Id, userId: Id) => ({
    url: `/${customerId}/users/${userId}/achievements`,
    disableErrorMessage: true,
  }),
});

export const selectUserAchievements = (state: StoreState) => selectResults(state, 'userAchievement');
