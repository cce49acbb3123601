import { createSelector } from '@reduxjs/toolkit';
import { readDate, serviceDateTime } from '~/core/dates';
import { defineLoad } from '~/core/loads/defineLoad';
import { clearEntity, selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

type Id = string | number;

interface TeamsMeeting {
  start_date?: string;
  end_date?: string;
  /** the account that holds the meeting */
  user_teams_id?: Id;
  name?: string;
  description?: string;
}

/** A class on Microsoft Teams; its editor adds the fields that it edits. */
export interface TeamsActivityRecord {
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

/** The loaded class, its dates as people read and write them; an empty one before. */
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

/** Whether the loaded class is over. One without an end counts as over; one with an unreadable end stays open. */
export function isClassOver(state: StoreState, now: Date): boolean {
  const { end_date } = selectResult(state, 'activityTypeTeams')?.teams_activity ?? {};
  return !end_date || now > readDate(end_date);
}
