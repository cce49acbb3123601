import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '~/core/requests/defineLoad';
import { clearEntity, selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { toTitleCase } from '~/core/texts/texts';

type Id = string | number;

/** A person's place among all learners of the company. */
export interface GeneralRankingEntry {
  userId: number;
  userName: string;
  avatar?: string;
  position: number;
  score: number;
  maxScore: number;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    generalRanking: ListBody<GeneralRankingEntry>;
    generalRankingUser: ListBody<GeneralRankingEntry>;
  }
}

const ranking = (customerId: Id, params: object) => ({
  url: `/${customerId}/ranking/general`,
  params: { ...params },
  // Without a network, no stored ranking is shown, because an outdated rank would mislead.
  shouldUseOfflineData: false,
  disableErrorMessage: true,
});

export const loadGeneralRanking = defineLoad({
  entity: 'generalRanking',
  request: (customerId: Id) => ranking(customerId, { skip: 0, take: 10 }),
});

/**
 * Loads the learner's own rank. The request is repeated until it succeeds, because the page has no button to
 * try again.
 */
export const loadGeneralRankingUser = defineLoad({
  entity: 'generalRankingUser',
  request: (customerId: Id) => ({
    ...ranking(customerId, { onlyUserLoggedRanking: true }),
    isPersistent: true,
  }),
});

export const clearGeneralRanking = () => clearEntity('generalRanking');
export const clearGeneralRankingUser = () => clearEntity('generalRankingUser');

/**
 * The best learners of the company. Their names get uniform capitals, because companies write names in
 * different ways.
 */
export const selectGeneralRanking = createSelector(
  [(state: StoreState) => selectResults(state, 'generalRanking')],
  (rows) => rows.map((row) => ({ ...row, userName: toTitleCase(row.userName) })),
);

export const selectGeneralRankingUser = (state: StoreState): GeneralRankingEntry | undefined =>
  selectResults(state, 'generalRankingUser')[0];

/** A person's share of the possible points, in percent. */
export const getScorePercent = ({ score = 0, maxScore = 1 }: Partial<GeneralRankingEntry>) =>
  Math.min((score / maxScore) * 100 || 0, 100);
