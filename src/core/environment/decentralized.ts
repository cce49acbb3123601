/*
 * Loads a part of the list of environments, limited by `skip` and `take`, into the store's
 * `competitionsDecentralize` entity, from which the selector reads it.
 */
import { defineLoad } from '../requests/defineLoad';
import { selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

declare module '../store/entityBodies' {
  interface EntityBodies {
    competitionsDecentralize: ListBody<{ competitionId: number; name: string }>;
  }
}

/** Loads the environments that the signed-in administrator may edit. */
export const loadCompetitionsDecentralizeManagement = defineLoad({
  entity: 'competitionsDecentralize',
  failureReport: 'Erro no competitionsDecentralizeAction /competitions Error: ',
  // Without a `status` the request asks for "active" ones. An empty text is sent as it is, because
  // `??` replaces only null and undefined.
  request: (
    customerId: Id,
    skip: number,
    take: number,
    search?: string,
    status?: string,
    // `_component` only names the caller in error logs.
    _component?: string,
  ) => ({
    url: `/${customerId}/competitions`,
    params: {
      skip,
      take,
      search,
      status: status ?? 'active',
      decentralizedManagementFilterTypeKeys: 'Editable',
    },
  }),
});

/**
 * Returns only what the last load stored, not the complete list.
 */
export const selectCompetitionsDecentralizeManagement = (state: StoreState) =>
  selectResults(state, 'competitionsDecentralize');
