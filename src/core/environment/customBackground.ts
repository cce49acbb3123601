/*
 * Loads the address of one environment's background picture into the store, from which the
 * selector reads it.
 */
import { defineLoad } from '../requests/defineLoad';
import { selectResult } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/**
 * The body is a single text and not a list, hence `ResultBody` here and `selectResult` below.
 */
declare module '../store/entityBodies' {
  interface EntityBodies {
    competitionCustomBackground: ResultBody<string>;
  }
}

/**
 * Clearing first keeps the previous environment's picture from showing meanwhile.
 */
export const loadCompetitionCustomBackground = defineLoad({
  entity: 'competitionCustomBackground',
  clearFirst: true,
  request: (customerId: Id, competitionId: Id) => ({
    url: `/${customerId}/competitions/${competitionId}/backgroundUrl`,
    isPersistent: true,
  }),
});

/** The address of the environment's background picture; empty if there is none. */
export const selectCompetitionCustomBackground = (state: StoreState): string =>
  selectResult(state, 'competitionCustomBackground') ?? '';
