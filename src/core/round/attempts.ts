import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '../requests/defineLoad';
import { selectEntity } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/**
 * A learner's attempt at a module, with the module's rules for feedback and acknowledgements between
 * colleagues.
 */
export interface Attempt {
  /** spelled this way by the service */
  attempId: number;
  attempRecertificationId: number | null;
  user: { userId: number; login: string; name: string };
  round: {
    roundId: number;
    acknowledgementCriteria?: {
      /** how many acknowledgements the learner has to send */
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
    // The activity shows its own error message.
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
