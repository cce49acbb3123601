/*
 * Reads the loaded module, its activities, its challenge and its ranking out of the entity store.
 * The selectors for the state go through one root entry and replace missing data with a shared
 * empty object or with what `asList` makes of it, so callers can read fields before anything has
 * loaded. The remaining functions take a piece that was already selected and answer a question
 * about it, without access to the store.
 */
import { createSelector } from '@reduxjs/toolkit';
import { asList, isTrue, sameId } from '../legacy';
import { selectEntity } from '../store/entities';
import type { StoreState } from '../store/store';
import type { Challenge, ChallengeUser, Round, RoundActivity, RoundPrerequisite } from './payload';

/**
 * Shared on purpose: a new `{}` per call would look like a change to subscribers that compare
 * references. Nothing may write to it.
 */
const NOTHING = {};

const selectRoot = (state: StoreState) => selectEntity(state, 'competitionRound').ROOT;

/** The module as it was loaded; an empty object until then. */
export const selectRound = (state: StoreState): Partial<Round> => selectRoot(state)?.ROUND ?? NOTHING;

export const selectRoundPrerequisite = (state: StoreState): RoundPrerequisite =>
  selectRound(state).PREREQUISITE ?? NOTHING;

/**
 * Memoized, so `asList` runs again only when the store holds another `ACTIVITY` value.
 */
export const selectRoundPayloadActivities = createSelector(
  [(state: StoreState) => selectRound(state).ACTIVITY],
  (activities) => asList(activities),
);

/**
 * Without a match the result is the empty object, not undefined, so callers have to test a field
 * to notice a missing activity.
 */
export const findActivity = (
  activities: RoundActivity[],
  activityId: string | number,
): Partial<RoundActivity> =>
  activities.find((activity) => sameId(activity.activityId, activityId)) ?? NOTHING;

export const selectRoundPayloadActivity = (state: StoreState, activityId: string | number = 0) =>
  findActivity(selectRoundPayloadActivities(state), activityId);

/** Whether an activity takes no answer any more: it is done, or its attempt has ended. */
export const isOver = ({ isDone }: Pick<RoundActivity, 'isDone'>, { status }: Partial<Round>) =>
  isTrue(isDone) || status === 'done';

export const activityAlternatives = (activity: Partial<RoundActivity>) => asList(activity.ALTERNATIVE);
export const activityHints = (activity: Partial<RoundActivity>) => asList(activity.HINT);
export const activityFeedbacks = (activity: Partial<RoundActivity>) => asList(activity.FEEDBACKS?.FEEDBACK);

export const selectRoundChallenge = (state: StoreState): Challenge => selectRoot(state)?.CHALLENGE ?? NOTHING;

/**
 * Takes the first user with this `typeID`, or the empty object if the challenge has none.
 */
const challengeUser = (challenge: Challenge, typeID: string): ChallengeUser =>
  asList(challenge.USER).find((user) => user.typeID === typeID) ?? NOTHING;

export const challengeChallenger = (challenge: Challenge) => challengeUser(challenge, 'challenger');
export const challengeChallenged = (challenge: Challenge) => challengeUser(challenge, 'challenged');

/**
 * A missing status becomes '', which is in neither this list nor the pending one. A challenge that
 * has not loaded is thus neither finished nor pending, and `isChallengeDue` then depends on the
 * module's fields alone.
 */
export const isChallengeFinished = ({ status }: Challenge) =>
  ['winner', 'loser', 'draw'].includes(status ?? '');
export const isChallengePending = ({ status }: Challenge) =>
  ['challenged', 'challenger'].includes(status ?? '');

/** Whether the module can only begin once the learner has challenged a colleague. */
export const isChallengeDue = (
  { hasChallenge, isChallengeRequired, status }: Partial<Round>,
  challenge: Challenge,
) =>
  isTrue(hasChallenge) &&
  isTrue(isChallengeRequired) &&
  status === 'current' &&
  !isChallengePending(challenge) &&
  !isChallengeFinished(challenge);

export const selectTopRoundRanking = createSelector(
  [(state: StoreState) => selectRoot(state)?.TOPROUNDRANKING?.USER],
  (users) => asList(users),
);
