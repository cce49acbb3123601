import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '../loads/defineLoad';
import { ReloadKey } from '../loads/reloadKeys';
import { copyOf, selectResult } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** An environment as the service keeps it. Its editors add the fields that they edit. */
export interface CompetitionRecord {
  competition_id: number;
  name: string;
  available?: boolean;
  /** -1 for none, -2 for all, otherwise for a part of them that this value bounds */
  show_name_in_ranking_above_score?: number | null;
  show_group_name_in_ranking_above_score?: number | null;
  visualization_of_ranking_participants_type_id?: string;
  display_top_users_on_ranking?: number | string | null;
}

const NAME_FIELDS = ['show_name_in_ranking_above_score', 'show_group_name_in_ranking_above_score'] as const;
type NameField = (typeof NAME_FIELDS)[number];

/** The editor's view of whose names a ranking shows. */
type NameRules = {
  [Field in `${NameField}__checked`]?: boolean;
} & {
  [Field in `${NameField}__criteria`]?: 'todos' | 'parcial' | null;
} & {
  [Field in `${NameField}__lowerThan`]?: number | null;
};

declare module '../store/entityBodies' {
  interface EntityBodies {
    competition: ResultBody<CompetitionRecord>;
    competition__inEditor: ResultBody<CompetitionRecord>;
  }
}

export const loadCompetition = defineLoad({
  request: (customerId: Id, competitionId: Id, inEditor?: boolean) => ({
    name: copyOf('competition', inEditor),
    url: `/${customerId}/competitions/${competitionId}`,
    isPersistent: !inEditor,
    // All of a record is sent back with what was changed, so an editor needs it as it is now.
    shouldUseOfflineData: !inEditor,
    shouldCamelizeKeys: false,
  }),
  // The page goes on showing its own environment, whichever an editor has open.
  reload: ([customerId, competitionId, inEditor]) =>
    inEditor ? undefined : [ReloadKey.competition, customerId, competitionId],
});

const NO_RECORD: Partial<CompetitionRecord & NameRules> = {};

function nameRules(record: CompetitionRecord, field: NameField): NameRules {
  const value = record[field];
  const bound = value !== undefined && Number(value) >= 0;
  return {
    [`${field}__checked`]: value !== -1,
    [`${field}__criteria`]: value === -2 ? 'todos' : bound ? 'parcial' : null,
    [`${field}__lowerThan`]: bound ? value : null,
  };
}

const selectEditedCompetition = createSelector(
  [(state: StoreState) => selectResult(state, 'competition__inEditor')],
  (record) =>
    record ? Object.assign({}, record, ...NAME_FIELDS.map((field) => nameRules(record, field))) : NO_RECORD,
);

export const selectCompetition = (state: StoreState, inEditor = false): typeof NO_RECORD =>
  inEditor ? selectEditedCompetition(state) : (selectResult(state, 'competition') ?? NO_RECORD);

/** How many of the best a ranking shows; null for everybody. */
export function selectTopUsersOnRanking(state: StoreState): number | null {
  const { visualization_of_ranking_participants_type_id: kind, display_top_users_on_ranking: count } =
    selectCompetition(state);
  return kind === 'top_users_on_ranking' ? Number(count) || null : null;
}
