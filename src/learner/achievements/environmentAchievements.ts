import { createSelector } from '@reduxjs/toolkit';
import { webServiceRequest } from '~/core/http/httpClients';
import { asList, type OneOrMany } from '~/core/legacy';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectEntity } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

type Id = string | number;

/** Something to be reached in an environment; every value is a text. */
export interface EnvironmentAchievement {
  id: string;
  name: string;
  description?: string;
  imageUrl?: string;
  /** nothing while it is still to be reached */
  achievementDate?: string;
  /** "true" once it is */
  completed?: string;
}

interface AchievementsOfUser {
  id: string;
  ACHIEVEMENTS?: { ACHIEVEMENT?: OneOrMany<EnvironmentAchievement> };
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    competitionAchievements: { ROOT?: { USERS?: { USER?: OneOrMany<AchievementsOfUser> } } };
  }
}

/** Those of one person, and beside them those of a colleague to compare with. */
export const loadCompetitionAchievements = defineLoad({
  entity: 'competitionAchievements',
  clearFirst: true,
  request: (customerId: Id, userId: Id, competitionId: Id, compareUserId?: Id) => ({
    url: '/getAchievements.aspx',
    service: webServiceRequest,
    shouldCamelizeKeys: false,
    disableErrorMessage: true,
    params: {
      customerId,
      userId,
      competitionId,
      ...(compareUserId && { compareUserId }),
      returnFormat: 'json',
    },
  }),
});

/** What there is to reach, for each person whom the answer tells of. */
export const selectCompetitionAchievements = createSelector(
  [(state: StoreState) => selectEntity(state, 'competitionAchievements').ROOT?.USERS?.USER],
  (users) =>
    asList(users).map(({ id, ACHIEVEMENTS }) => ({ id, achievements: asList(ACHIEVEMENTS?.ACHIEVEMENT) })),
);
