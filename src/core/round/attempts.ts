import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '../loads/defineLoad';
import { selectEntity } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** One person's try at a module, with the module's rules for what colleagues write to each other there. */
export interface Attempt {
  /** the service spells it so */
  attempId: number;
  attempRecertificationId: number | null;
  user: { userId: number; login: string; name: string };
  round: {
    roundId: number;
    acknowledgementCriteria?: {
      /** how many have to be sent */
      numberOfAcknowledgementsSent: number;
      pointsPerAcknowledgementSent: number;
      pointsPerAcknowledgementReceived: number;
    };
    feedbackCriteria?: {
      numberOfFeedbacksSent: number;
      pointsPerFeedbackSent: number;
      pointsPerFeedbackReceived: number;
    };
  };
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    attempt: ResultBody<Attempt>;
  }
}

export const loadAttempt = defineLoad({
  entity: 'attempt',
  request: (customerId: Id, attemptId: Id) => ({
    url: `/${customerId}/attempts/${attemptId}`,
    // The activity that needs it tells of a failure in its place.
    disableErrorMessage: true,
  }),
});

export const selectAcknowledgementRules = createSelector(
  [(state: StoreState) => selectEntity(state, 'attempt').result?.round.acknowledgementCriteria],
  (criteria) => ({
    due: criteria?.numberOfAcknowledgementsSent ?? 0,
    perSent: criteria?.pointsPerAcknowledgementSent ?? 0,
    perReceived: criteria?.pointsPerAcknowledgementReceived ?? 0,
  }),
);
