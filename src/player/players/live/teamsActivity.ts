import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '~/core/requests/defineLoad';
import { clearEntity, selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { readDate, serviceDateTime } from '~/core/time/dates';

type Id = string | number;

interface TeamsMeeting {
  start_date?: string;
  end_date?: string;
  /** The account that hosts the meeting. */
  user_teams_id?: Id;
  name?: string;
  description?: string;
}

/** A class on Microsoft Teams. */
interface TeamsActivityRecord {
  activity_id?: number;
  title?: string;
  teams_activity: TeamsMeeting;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    activityTypeTeams: ResultBody<TeamsActivityRecord>;
  }
}

export const loadActivityTypeTeams = defineLoad({
  entity: 'activityTypeTeams',
  request: (customerId: Id, activityId: Id) => ({
    url: `/${customerId}/activities/teams/${activityId}`,
    shouldCamelizeKeys: false,
  }),
});

export const clearActivityTypeTeams = () => clearEntity('activityTypeTeams');

const dateText = (moment = '') => serviceDateTime(moment) || moment;

/** The loaded class with its dates in the learner's format; an empty record before it has loaded. */
export const selectTeamsActivity = createSelector(
  [(state: StoreState) => selectResult(state, 'activityTypeTeams')],
  (record): TeamsActivityRecord => {
    const { start_date, end_date, ...meeting } = record?.teams_activity ?? {};
    return {
      ...record,
      teams_activity: { ...meeting, start_date: dateText(start_date), end_date: dateText(end_date) },
    };
  },
);

/**
 * Whether the class is over. Without an end date it counts as over; with an end date that can't be read, it
 * doesn't.
 */
export function isClassOver(state: StoreState, now: Date): boolean {
  const { end_date } = selectResult(state, 'activityTypeTeams')?.teams_activity ?? {};
  return !end_date || now > readDate(end_date);
}
