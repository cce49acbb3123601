import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '../requests/defineLoad';
import { copyOf, selectResult } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** An environment in the REST API. Editors add the fields that they need. */
export interface CompetitionRecord {
  competition_id: number;
  name: string;
  available?: boolean;
  /** score from which a ranking shows people's names; -1 shows no names, -2 shows all */
  show_name_in_ranking_above_score?: number | null;
  show_group_name_in_ranking_above_score?: number | null;
  visualization_of_ranking_participants_type_id?: string;
  display_top_users_on_ranking?: number | string | null;
}

const NAME_FIELDS = ['show_name_in_ranking_above_score', 'show_group_name_in_ranking_above_score'] as const;
type NameField = (typeof NAME_FIELDS)[number];

/** The fields with which the editor sets who is named in rankings. */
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
    // A save sends the complete record back, so editors must start from the current one.
    shouldUseOfflineData: !inEditor,
    shouldCamelizeKeys: false,
  }),
});

const NO_RECORD: Partial<CompetitionRecord & NameRules> = {};

function nameRules(record: CompetitionRecord, field: NameField): NameRules {
  const value = record[field];
  // A stored null counts as 0. As an empty field, the form would refuse it.
  const bound = Number(value) >= 0 ? Number(value) : null;
  return {
    [`${field}__checked`]: value !== -1,
    [`${field}__criteria`]: bound === null ? 'todos' : 'parcial',
    [`${field}__lowerThan`]: bound,
  };
}

const selectEditedCompetition = createSelector(
  [(state: StoreState) => selectResult(state, 'competition__inEditor')],
  (record) =>
    record ? Object.assign({}, record, ...NAME_FIELDS.map((field) => nameRules(record, field))) : NO_RECORD,
);

export const selectCompetition = (state: StoreState, inEditor = false): typeof NO_RECORD =>
  inEditor ? selectEditedCompetition(state) : (selectResult(state, 'competition') ?? NO_RECORD);

/** How many people a ranking shows; null for everybody. */
export function selectTopUsersOnRanking(state: StoreState): number | null {
  const { visualization_of_ranking_participants_type_id: kind, display_top_users_on_ranking: count } =
    selectCompetition(state);
  return kind === 'top_users_on_ranking' ? Number(count) || null : null;
}
