import type { CompetitionRecord, selectCompetition } from '~/core/environment/environment';
import { defineLoad } from '~/core/requests/defineLoad';
import { save } from '~/core/requests/saves';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';
import type { CompetitionSettingId } from '~/data/settingIds';
import type { GroupRecord } from '../people/groups';

type Id = string | number;

export interface EnvironmentRow {
  competitionId: number;
  name: string;
  order?: number;
  isVisible: boolean;
  available: boolean;
  createdby?: number | string | null;
  createdByName?: string;
  registrationDate?: string;
  updatedBy?: number | string | null;
  updatedByName?: string;
  lastUpdate?: string;
}

/** A group of people linked to environments, with the person and date of each link. */
export interface LinkedGroup extends GroupRecord {
  competition_groups?: { competition_id: number; linked_by?: Id | null; registration_date?: string | null }[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    competitions: ListBody<EnvironmentRow>;
    competitionGroups: ListBody<LinkedGroup>;
    blogPostsBestPractices: boolean | object;
  }
}

/** Loads the environments that the administrator may edit. */
export const loadCompetitions = defineLoad({
  entity: 'competitions',
  request: (customerId: Id, search = '', status = 'active', skip = 0, take = MAX_TAKE) => ({
    url: `/${customerId}/competitions`,
    params: { skip, take, search, status, decentralizedManagementFilterTypeKeys: 'Editable' },
    shouldUseOfflineData: false,
  }),
});

/** Loads the groups whose people take part in an environment. */
export const loadCompetitionGroups = defineLoad({
  entity: 'competitionGroups',
  request: (customerId: Id, competitionId: Id) => ({
    url: `/${customerId}/competitions/${competitionId}/groups`,
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

/** Replaces all groups of an environment; an empty list removes everybody. */
export const putCompetitionGroupsAsyncV2 = (customerId: Id, competitionId: Id, groups: object[]) =>
  save(
    { url: `/${customerId}/competitions/${competitionId}/competitionGroups`, method: 'put', data: groups },
    { silent: true },
  );

/** Loads whether the company has posts about best practices, which few companies use. */
export const loadBestPracticesPostsExists = defineLoad({
  entity: 'blogPostsBestPractices',
  request: (customerId: Id) => ({ url: `/${customerId}/blog/posts/bestPractices/exists` }),
});

export const selectCompetitionRows = (state: StoreState) => selectResults(state, 'competitions');

type SettingFields = { [Id in CompetitionSettingId as `${Id}__enabled`]?: boolean } & {
  [Id in CompetitionSettingId as `${Id}__value`]?: string | number | null;
};

/** The form values of an environment: its record, settings and groups. */
export interface EnvironmentValues
  extends Omit<
      CompetitionRecord,
      'show_name_in_ranking_above_score' | 'show_group_name_in_ranking_above_score'
    >,
    Omit<ReturnType<typeof selectCompetition>, keyof CompetitionRecord>,
    SettingFields {
  description?: string;
  is_visible?: boolean;
  initial_competition?: boolean;
  order?: number | null;
  competition_logo_url?: string | null;
  competition_background_url?: string | null;
  competition_thumbnail_url?: string | null;
  activity_player_background_url?: string | null;
  /** share of the points that learners also get as coins */
  percentage_coins?: number | null;
  /**
   * Whose names a ranking shows: -2 for everybody's, -1 for nobody's, otherwise those of people with at least
   * this many points. The form has several fields for this number.
   */
  show_name_in_ranking_above_score?: number | null;
  show_group_name_in_ranking_above_score?: number | null;
  use_tiebreaker_criteria_group_ranking?: boolean;
  tiebreaker_criteria_group_ranking?: string;
  group_ranking_display_rule?: string;
  number_of_participantes_displayed_below_and_above_current_user?: number | null;
  ranking_id?: number;
  group_label?: string;
  parent_group_label?: string;
  /** pictures of the company's mascot, only sent if an environment is created together with its tracks */
  uploadMascotMale?: string | null;
  uploadMascotFemale?: string | null;
  /** ids of the groups that take part */
  group_ids: number[];
}
