import { createSelector } from '@reduxjs/toolkit';
import { appConfig } from '~/core/config';
import { getGeneralCatchError } from '~/core/http/errors';
import { type SaveNotices, save, tellSaved } from '~/core/http/saves';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk, StoreState } from '~/core/store/store';
import { changeStored } from '../kit/changeStored';
import { saveAll } from '../kit/saveAll';

/** of a client, and of its id */
export const LONGEST_NAME = 50;

/** Another system that may ask the platform's services for this company. */
export interface ApiClient {
  client_application_id: string;
  name: string;
  /** the service gives it to a new one */
  secret?: string;
  /** gets tokens */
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

/** All but the application itself, which every company has. */
export const selectApiClients = createSelector(
  [(state: StoreState) => selectResults(state, 'apiClients')],
  (clients) => clients.filter(({ secret }) => secret !== appConfig().signIn.clientSecret),
);

/** Registers a client, or stores one as it is given. */
export const postIntegration =
  (client: ApiClient, notices?: SaveNotices): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const url = `/${selectIdentity(getState()).customerId}/integrations/integrate`;
    return dispatch(save({ url, method: 'post', data: { active: true, ...client } }, notices));
  };

/** Changes a client as it is stored by now: the service takes it whole. */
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
    await dispatch(saveAll(changes)).then(() => dispatch(tellSaved()), getGeneralCatchError);
  };
