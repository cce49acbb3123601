/*
 * Reads a company's Zoom and Teams accounts, and the address for authorising another one.
 * `accountsOf` builds the request for both uses of the account list: the loads that fill store
 * entities, and `countAccounts`, which queries directly and returns a number. The loads take the
 * customer id as an argument, while the thunks read it from the identity in the store.
 */
import type { RequestConfig } from '~/core/http/httpClients';
import { defineLoad } from '~/core/requests/defineLoad';
import { type QueryNotices, query } from '~/core/requests/queries';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import type { MeetingProvider } from '~/core/windows/meetingAccounts';
import { MAX_TAKE } from '~/data/listConstants';

export interface ZoomAccount {
  user_zoom_id: number;
  user_zoom: string;
}

export interface TeamsAccount {
  user_teams_id: number;
  user_teams: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    zoomAccounts: ListBody<ZoomAccount>;
    teamsAccounts: ListBody<TeamsAccount>;
  }
}

/**
 * Asks for one page from the start of the list, with at most `MAX_TAKE` accounts.
 */
const accountsOf = (provider: MeetingProvider, customerId: string): RequestConfig => ({
  url: `/${customerId}/integrations/${provider}/users`,
  params: { skip: 0, take: MAX_TAKE },
});

const accountsLoad = (entity: 'zoomAccounts' | 'teamsAccounts', provider: MeetingProvider) =>
  defineLoad({
    entity,
    // Keys must stay as the service sends them: if they were camelized, `user_zoom_id` would be
    // undefined in the rows and the lists' columns would find nothing.
    request: (customerId: string) => ({
      ...accountsOf(provider, customerId),
      shouldCamelizeKeys: false,
      shouldUseOfflineData: false,
    }),
  });
export const loadZoomAccounts = accountsLoad('zoomAccounts', 'zoom');
export const loadTeamsAccounts = accountsLoad('teamsAccounts', 'teams');

export const countAccounts =
  (provider: MeetingProvider, notices?: QueryNotices): AppThunk<Promise<number>> =>
  async (dispatch, getState) => {
    const request = accountsOf(provider, selectIdentity(getState()).customerId);
    // Counts the rows of that one page, not a total from the service. A response without `results`
    // counts as 0.
    return (await dispatch(query<{ results?: unknown[] }>(request, notices))).results?.length ?? 0;
  };

/**
 * Loads the provider's address for authorising an account. The service recognises the company by that
 * address.
 */
export const fetchAuthorizationAddress =
  (provider: MeetingProvider): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState) => {
    const url = `/${selectIdentity(getState()).customerId}/infos/platforms`;
    const params = { integrationTypeId: 'meeting', platformId: provider };
    const { results = [] } = await dispatch(
      query<{ results?: { authorization_url?: string }[] }>({ url, params }),
    );
    // Only the first row is read. The result is undefined if there are no rows or the row has no
    // address, so callers must handle that.
    return results[0]?.authorization_url;
  };
