/*
 * Loads an environment's settings into one of two copies, so that editing leaves the learner's
 * copy alone.
 */
import { defineLoad } from '../requests/defineLoad';
import { clearEntity, copyOf } from '../store/entities';

type Id = string | number;

export const loadCompetitionSettings = defineLoad({
  request: (customerId: Id, competitionId: Id, inEditor?: boolean) => ({
    name: copyOf('competitionSettings', inEditor),
    url: `/${customerId}/competitions/${competitionId}/settings`,
    isPersistent: !inEditor,
    shouldUseOfflineData: !inEditor,
  }),
});

/**
 * `inEditor` must match the load's, or the other copy is cleared.
 */
export const clearCompetitionSettings = (inEditor = false) =>
  clearEntity(copyOf('competitionSettings', inEditor));
