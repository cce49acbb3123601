/*
 * Loads a recurring goal from a web service into the store and gives access to its three parts:
 * the goal, the learner and the ranking. Loading, clearing and reading meet at the entity name
 * `competitionRoundRecurrent`, so it has to be the same in all of them. Names get their title case
 * when they are read, not when they are stored.
 */
import { createSelector } from '@reduxjs/toolkit';
import { webServiceRequest } from '~/core/http/httpClients';
import { asList, type OneOrMany } from '~/core/legacy';
import { defineLoad } from '~/core/requests/defineLoad';
import { clearEntity, selectEntity } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { toTitleCase } from '~/core/texts/texts';

type Id = string | number;
type Figure = string | number;

/** A recurring goal with the learner's progress. Numbers may arrive as texts. */
interface RecurrentRoundPayload {
  ROOT?: {
    ROUND?: { name?: string; description?: string };
    CURRENTUSER?: GoalUser & { numDone?: Figure; goal?: Figure };
    /**
     * A single user may arrive as a bare object instead of a list; the ranking's selector evens
     * this out with `asList`.
     */
    RANKING?: { USER?: OneOrMany<GoalUser> };
  };
}

export interface GoalUser {
  name?: string;
  image?: string;
  position?: Figure;
  score?: Figure;
  percent?: Figure;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    competitionRoundRecurrent: RecurrentRoundPayload;
  }
}

export const loadCompetitionRoundRecurrent = defineLoad({
  entity: 'competitionRoundRecurrent',
  // The keys must keep their spelling, because the selectors read `ROOT`, `ROUND`, `CURRENTUSER`
  // and `RANKING` in capitals.
  request: (customerId: Id, userId: Id, competitionId: Id, roundId: Id) => ({
    url: '/getRecurrentRound.aspx',
    service: webServiceRequest,
    shouldCamelizeKeys: false,
    params: { customerId, userId, competitionId, roundId, returnFormat: 'json' },
    // No notice reports a failure, because the page shows it in place of the goal.
    disableErrorMessage: true,
  }),
});

export const clearCompetitionRoundRecurrent = () => clearEntity('competitionRoundRecurrent');

/**
 * `ROOT` may be missing, but the entity itself is read without a check, so `selectEntity` has to
 * give an object even when nothing is loaded.
 */
const selectRoot = (state: StoreState) => selectEntity(state, 'competitionRoundRecurrent').ROOT;
/**
 * Works on a copy, which leaves the object in the store unchanged. A missing name becomes an empty
 * text.
 */
const withTitleCase = <User extends GoalUser>(user: User): User => ({
  ...user,
  name: toTitleCase(user.name ?? ''),
});

export const selectRecurrentRound = (state: StoreState) => selectRoot(state)?.ROUND;
/**
 * Memoized because `withTitleCase` makes a new object on each call, which would render the
 * component again after unrelated store changes. Without a user the result is still an object, so
 * its fields can be read without a check.
 */
export const selectRecurrentRoundCurrentUser = createSelector(
  [(state: StoreState) => selectRoot(state)?.CURRENTUSER],
  (user) => withTitleCase(user ?? {}),
);
export const selectRecurrentRoundRanking = createSelector(
  [(state: StoreState) => selectRoot(state)?.RANKING?.USER],
  (users) => asList(users).map(withTitleCase),
);
