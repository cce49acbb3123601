import { createSelector } from '@reduxjs/toolkit';
import { asList } from '../legacy';
import { selectEntity } from '../store/entities';
import type { StoreState } from '../store/store';
import type { Challenge, Round, RoundActivity } from './payload';
import { selectRound, selectRoundChallenge, selectRoundPayloadActivities } from './selectors';

/*
 * The service replies to each answer with the whole module. These selectors prefer that reply to the module
 * as it was first loaded.
 */

const selectAnswerPayload = (state: StoreState) => selectEntity(state, 'competitionRoundAnswer').ROOT;

const hasFields = (record: object | undefined) => record !== undefined && Object.keys(record).length > 0;

/** The module that the learner is playing; an empty object if there is none. */
export function selectCurrentRound(state: StoreState): Partial<Round> {
  const answered = selectAnswerPayload(state)?.ROUND;
  return hasFields(answered) ? (answered as Round) : selectRound(state);
}

const selectAnswerActivities = createSelector(
  [(state: StoreState) => selectAnswerPayload(state)?.ROUND?.ACTIVITY],
  (activities) => asList(activities),
);

/**
 * The activities of the module that the learner is playing. If the reply to the last answer contains none,
 * the module has none left: an administrator may have deleted them.
 */
export const selectCurrentActivities = (state: StoreState): RoundActivity[] =>
  hasFields(selectAnswerPayload(state)?.ROUND)
    ? selectAnswerActivities(state)
    : selectRoundPayloadActivities(state);

export function selectCurrentChallenge(state: StoreState): Challenge {
  const answered = selectAnswerPayload(state)?.CHALLENGE;
  return hasFields(answered) ? (answered as Challenge) : selectRoundChallenge(state);
}
