import { createSelector } from '@reduxjs/toolkit';
import { appConfig } from '~/core/config';
import { logFailure } from '~/core/log';
import { defineLoad } from '~/core/requests/defineLoad';
import { type SaveNotices, save, tellSaved } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk, StoreState } from '~/core/store/store';
import { changeStored } from '../kit/changeStored';
import { saveAll } from '../kit/saveAll';

/** Maximum length of a client's name and of its id. */
export const LONGEST_NAME = 50;

/** Another system that may access the company's data through the API. */
export interface ApiClient {
  client_application_id: string;
  name: string;
  /** created by the service */
  secret?: string;
  /** whether the client can get tokens */
  active?: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    apiClients: ListBody<ApiClient>;
  }
}

export const loadApiClients = defineLoad({
  entity: 'apiClients',
  request: (customerId: string) => ({
    url: `/${customerId}/integrations`,
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

/** All clients except this application itself, which every company has. */
export const selectApiClients = createSelector(
  [(state: StoreState) => selectResults(state, 'apiClients')],
  (clients) => clients.filter(({ secret }) => secret !== appConfig().signIn.clientSecret),
);

/** Registers a client, or replaces a stored one. */
export const postIntegration =
  (client: ApiClient, notices?: SaveNotices): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const url = `/${selectIdentity(getState()).customerId}/integrations/integrate`;
    return dispatch(save({ url, method: 'post', data: { active: true, ...client } }, notices));
  };

/**
 * Changes some fields of a client in its newest stored version, since the service replaces the whole record.
 */
export const changeApiClient =
  (id: string, change: Partial<ApiClient>, notices?: SaveNotices): AppThunk<Promise<unknown>> =>
  (dispatch, getState) =>
    dispatch(
      changeStored<ListBody<ApiClient>, ApiClient>({
        load: loadApiClients(selectIdentity(getState()).customerId),
        find: ({ results = [] }) => results.find((client) => client.client_application_id === id),
        change: () => change,
        save: (client) => postIntegration(client, notices),
      }),
    );

export const switchApiClients =
  (active: boolean) =>
  (clients: Pick<ApiClient, 'client_application_id'>[]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const changes = clients.map(({ client_application_id: id }) =>
      changeApiClient(id, { active }, { silent: true }),
    );
    await dispatch(saveAll(changes)).then(() => dispatch(tellSaved()), logFailure);
  };
