import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '../requests/defineLoad';
import { query } from '../requests/queries';
import { selectResult } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** Data about a company. Only administrators get the token. */
interface InfosToken {
  /** lets imports and integrations act for the company */
  token?: string;
  customer_category_id: string;
  registration_date: string;
  ranking_view_type_id: 'cache' | 'real_time';
  /** minutes between two updates of a cached ranking */
  update_ranking_internal_in_minutes: number;
  without_group_and_track?: boolean;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    importData: ResultBody<InfosToken>;
    importData__inEditor: ResultBody<InfosToken>;
  }
}

const tokenAddress = (customerId: Id) => `/${customerId}/infos/token`;

/** Loads the company's data and token for a single use, without storing them. */
export const loadCustomerToken = (customerId: Id) =>
  query<{ result: InfosToken }>({ url: tokenAddress(customerId) });

export const loadCustomerTokenSync = defineLoad({
  entity: 'importData',
  request: (customerId: Id) => ({
    url: tokenAddress(customerId),
    isPersistent: true,
    shouldCamelizeKeys: false,
  }),
});

export const selectInfosToken = createSelector(
  [(state: StoreState) => selectResult(state, 'importData')],
  (infos): Partial<InfosToken> & { enableRankingCache: boolean } => ({
    ...infos,
    enableRankingCache: infos?.ranking_view_type_id === 'cache',
  }),
);
