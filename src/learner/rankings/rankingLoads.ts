import { isEmptyObject, sortBy } from 'es-toolkit';
import { isOnline } from '~/core/device/platform';
import { NetworkError } from '~/core/http/apiError';
import { webServiceRequest } from '~/core/http/httpClients';
import { asList, isTrue, type OneOrMany } from '~/core/legacy';
import { defineLoad } from '~/core/requests/defineLoad';
import { selectIdentity } from '~/core/store/auth';
import { selectEntity } from '~/core/store/entities';
import type { EntityBody, EntityName } from '~/core/store/entityBodies';
import { selectServiceError } from '~/core/store/services';
import type { AppThunk } from '~/core/store/store';
import { type RankingRow, readRow, type ServiceRow } from './rankingRows';

type Id = string | number;

/** Times of a ranking's last and next calculation, as "dd/MM/yyyy HH:mm". */
export interface RankingDates {
  last?: string;
  next?: string;
}

export interface RankingPage {
  rows: RankingRow[];
  hasMore?: boolean;
  /** Number of rows on all pages. */
  count?: number;
  dates?: RankingDates;
  /**
   * Groups from the top one down to the one whose ranking is shown; undefined if the service doesn't return
   * them.
   */
  path?: RankingRow[];
}

interface DatedRow extends ServiceRow {
  lastUpdateDate?: string;
  nextUpdateDate?: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    competitionRankingGroups: {
      ROOT?: {
        GROUPS?: { GROUP?: OneOrMany<ServiceRow> };
        BREADCRUMBS?: { GROUP?: OneOrMany<ServiceRow> };
        LASTSCOREUPDATE?: { last_update_date?: string; next_update_date?: string };
      };
    };
    competitionRankingGroupUsers: {
      root?: {
        users?: { user?: OneOrMany<ServiceRow>; qtdusers?: Id };
        config?: { loadMoreItems?: string };
      };
    };
    competitionRankingIndividual: ListBody<DatedRow & { loadMoreItems?: boolean }>;
    customGroupRankingsGroups: ListBody<DatedRow>;
  }
}

/** The wanted part of a ranking, with its filters. */
interface RankingSearch {
  competitionId: Id;
  /** Id of a company's custom ranking. */
  customId?: number;
  /** The group whose groups or people are wanted; without it, the top groups. */
  group?: RankingRow;
  /** Ids of tracks and modules, separated by commas. */
  rounds?: string;
  /** Part of a name or login. */
  name?: string;
  /** Number of rows on a page. */
  take: number;
}

/** The page shows failures itself. */
const OWN_NOTICE = { disableErrorMessage: true } as const;
const LEGACY = { service: webServiceRequest, shouldCamelizeKeys: false, ...OWN_NOTICE } as const;

const loadCompetitionRankingGroups = defineLoad({
  entity: 'competitionRankingGroups',
  clearFirst: true,
  request: (customerId: Id, userId: Id, { competitionId, group, rounds, name }: RankingSearch) => ({
    ...LEGACY,
    url: '/getRanking.aspx',
    params: {
      customerId,
      userId,
      competitionId,
      groupId: group?.groupId ?? 0,
      // Always 0, because the service finds out the group's level itself.
      level: 0,
      roundIds: rounds || undefined,
      search: name || undefined,
      returnFormat: 'json',
    },
  }),
});

const loadCompetitionRankingGroupUsers = defineLoad({
  entity: 'competitionRankingGroupUsers',
  clearFirst: true,
  request: (customerId: Id, userId: Id, wanted: RankingSearch, page: number) => ({
    ...LEGACY,
    url: '/getRankingList.aspx',
    params: {
      customerId,
      userId,
      competitionId: wanted.competitionId,
      groupId: wanted.group?.groupId,
      roundIds: wanted.rounds || undefined,
      pageNumber: page,
      pageSize: wanted.take,
      usuarioNome: wanted.name || undefined,
      customGroupRankingId: wanted.customId,
      returnFormat: 'json',
    },
  }),
});

const loadCustomGroupRankingGroups = defineLoad({
  entity: 'customGroupRankingsGroups',
  clearFirst: true,
  request: (customerId: Id, { customId, competitionId, group }: RankingSearch) => ({
    ...OWN_NOTICE,
    url: `/${customerId}/customGroupRankings/${customId}/ranking/competitions/${competitionId}`,
    params: { groupId: group?.groupId ?? 0, level: group?.level ?? 0, take: 300 },
  }),
});

const loadCompetitionRankingIndividual = defineLoad({
  entity: 'competitionRankingIndividual',
  clearFirst: true,
  request: (customerId: Id, wanted: RankingSearch, page: number) => ({
    ...OWN_NOTICE,
    url: `/${customerId}/ranking/competition/${wanted.competitionId}`,
    params: {
      // Number of the page, although the parameter's name suggests a number of rows.
      skip: page,
      take: wanted.take,
      rounds: wanted.rounds || undefined,
      userName: wanted.name || undefined,
      customGroupRankingId: wanted.customId ?? 0,
    },
  }),
});

/** Requests a page of a ranking and converts the response. Rejects if the request failed. */
const fetchPage =
  <Name extends EntityName>(
    name: Name,
    load: AppThunk<Promise<void>>,
    read: (body: EntityBody<Name>, ownId: Id) => RankingPage,
  ): AppThunk<Promise<RankingPage>> =>
  async (dispatch, getState) => {
    await dispatch(load);
    const state = getState();
    const body = selectEntity(state, name);
    const error = selectServiceError(state, name);
    if (error.message !== undefined) throw error;
    // Without a network, an empty response only means that this device has not stored the ranking.
    if (!isOnline() && isEmptyObject(body)) throw new NetworkError();
    return read(body, selectIdentity(state).userId);
  };

const datesOf = ([first]: DatedRow[]): RankingDates => ({
  last: first?.lastUpdateDate,
  next: first?.nextUpdateDate,
});

type FetchRanking = (wanted: RankingSearch, page: number) => AppThunk<Promise<RankingPage>>;

export const fetchPeople: FetchRanking = (wanted, page) => (dispatch, getState) => {
  const { customerId } = selectIdentity(getState());
  const load = loadCompetitionRankingIndividual(customerId, wanted, page);
  return dispatch(
    fetchPage('competitionRankingIndividual', load, ({ results = [] }, ownId) => ({
      rows: results.map((row) => readRow(row, ownId)),
      hasMore: isTrue(results[0]?.loadMoreItems),
      dates: datesOf(results),
    })),
  );
};

const fetchPeopleOfGroup: FetchRanking = (wanted, page) => (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const load = loadCompetitionRankingGroupUsers(customerId, userId, wanted, page);
  return dispatch(
    fetchPage('competitionRankingGroupUsers', load, ({ root }, ownId) => ({
      rows: asList(root?.users?.user).map((row) => readRow(row, ownId)),
      hasMore: isTrue(root?.config?.loadMoreItems),
      count: Number(root?.users?.qtdusers) || 0,
    })),
  );
};

const fetchCustomGroups: FetchRanking = (wanted) => (dispatch, getState) => {
  const load = loadCustomGroupRankingGroups(selectIdentity(getState()).customerId, wanted);
  return dispatch(
    fetchPage('customGroupRankingsGroups', load, ({ results = [] }) => ({
      rows: results.map((row) => readRow(row)),
      dates: datesOf(results),
    })),
  );
};

const fetchGroups: FetchRanking = (wanted) => (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const load = loadCompetitionRankingGroups(customerId, userId, wanted);
  return dispatch(
    fetchPage('competitionRankingGroups', load, ({ ROOT: { GROUPS, BREADCRUMBS, LASTSCOREUPDATE } = {} }) => {
      const path = asList(BREADCRUMBS?.GROUP).map((row) => readRow(row));
      return {
        rows: asList(GROUPS?.GROUP).map((row) => readRow(row)),
        dates: { last: LASTSCOREUPDATE?.last_update_date, next: LASTSCOREUPDATE?.next_update_date },
        path: path.length ? sortBy(path, ['level']) : undefined,
      };
    }),
  );
};

/** The groups below a group, or its people if the group has no groups. */
export const fetchGroupRanking: FetchRanking = (wanted, page) => {
  if (wanted.group?.isLast) return fetchPeopleOfGroup(wanted, page);
  return wanted.customId === undefined ? fetchGroups(wanted, page) : fetchCustomGroups(wanted, page);
};
