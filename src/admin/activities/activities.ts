/*
 * Describes two requests to `defineLoad`, one for an administrator's list of activities and one
 * for the modules that hold a single activity, and declares what the store keeps for each.
 * `selectRelationships` reads the second result back, so it finds nothing until
 * `loadActivitiesRelationships` has delivered.
 */
import { sameId } from '~/core/legacy';
import { defineLoad } from '~/core/requests/defineLoad';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import type { ActivityTypeId } from '~/data/activityTypeTable';
import type { Authors } from '../kit/AuthorHelp';

type Id = string | number;

export interface ActivityRow extends Authors {
  activityId: number;
  title: string;
  statement?: string | null;
  activityType: { activityTypeId: ActivityTypeId };
  /** number of modules that hold the activity */
  totalOfRounds: number;
}

export interface ActivityRelationship {
  competitionId: number;
  competitionName: string;
  trackId: number;
  trackDescription: string;
  roundId: number;
  roundName: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    activities: ListBody<ActivityRow>;
    /**
     * `activityCode` holds the activity's id: `selectRelationships` matches it against
     * `activityId`.
     */
    activitiesRelationships: ListBody<{ activityCode: number; relationships: ActivityRelationship[] }>;
  }
}

interface ActivityFilter {
  activityTypeId?: Id;
  competitionId?: Id;
  search?: string;
  status?: string;
  /** number of activities; by default, only the newest ones */
  take?: number;
}

/** Loads the activities that this administrator may edit. */
export const loadActivities = defineLoad({
  entity: 'activities',
  // `status` falls back to `active` only if it is missing, so a search through all activities must
  // pass `all`, as `activityEditor` does. For example, `{ search: 'Quiz' }` is sent with `status:
  // 'active'`.
  request: (customerId: Id, { status = 'active', ...filter }: ActivityFilter = {}) => ({
    url: `/${customerId}/activities`,
    params: { ...filter, status, decentralizedManagementFilterTypeKeys: 'Editable' },
    shouldUseOfflineData: false,
  }),
});

export const loadActivitiesRelationships = defineLoad({
  entity: 'activitiesRelationships',
  request: (customerId: Id, activityId: Id) => ({
    url: `/${customerId}/activities/${activityId}/relationships`,
    shouldUseOfflineData: false,
  }),
});

/**
 * One shared array, so that repeated selections without a result return the same reference and
 * cause no needless rendering. Callers must not change it.
 */
const NOWHERE: ActivityRelationship[] = [];

export const selectRelationships = (state: StoreState, activityId: Id | undefined) =>
  selectResults(state, 'activitiesRelationships').find(({ activityCode }) => sameId(activityCode, activityId))
    ?.relationships ?? NOWHERE;
