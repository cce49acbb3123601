import { createSelector } from '@reduxjs/toolkit';
import { webServiceRequest } from '~/core/http/httpClients';
import { asList, type OneOrMany } from '~/core/legacy';
import { defineLoad } from '~/core/requests/defineLoad';
import { selectEntity } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

type Id = string | number;

/** An achievement of an environment. Every value is a text. */
interface EnvironmentAchievement {
  id: string;
  name: string;
  description?: string;
  imageUrl?: string;
  /** Missing until the learner reaches the achievement. */
  achievementDate?: string;
  /** "true" once the learner has reached the achievement. */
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

/** Loads a person's achievements and, for a comparison, those of a colleague. */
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

/**
 * All achievements of the environment, listed once for each loaded person: the learner and, in a comparison,
 * a colleague.
 */
export const selectCompetitionAchievements = createSelector(
  [(state: StoreState) => selectEntity(state, 'competitionAchievements').ROOT?.USERS?.USER],
  (users) =>
    asList(users).map(({ id, ACHIEVEMENTS }) => ({ id, achievements: asList(ACHIEVEMENTS?.ACHIEVEMENT) })),
);
