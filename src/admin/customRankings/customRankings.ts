import type { CustomGroupRanking } from '~/core/environment/customRankings';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';

/** A company's own ranking with all its fields. */
export interface CustomRankingRecord extends CustomGroupRanking {
  /** false for a deleted ranking */
  status: boolean;
  /** position among the environment's rankings */
  order: number;
  /**
   * despite the field's name, true shows people's names; true in `hide_group_name_in_ranking` shows the
   * groups' names
   */
  hide_name_of_participants_in_ranking: boolean;
  hide_group_name_in_ranking: boolean;
  /** -1 shows no names, -2 shows all, any other number only names of people with that many points */
  show_name_in_ranking_above_score: number;
  show_group_name_in_ranking_above_score: number;
  show_score_as_percentage: boolean;
  /** groups whose people are ranked */
  group_ids: { group_id: number }[];
  /** results that count: all modules of these tracks, and these single modules */
  track_ids: { track_id: number }[];
  round_ids: { round_id: number }[];
  /** the ranking's environment; the service only sends it in lists */
  competition?: { name: string };
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    customGroupRanking__inEditor: ResultBody<CustomRankingRecord>;
  }
}

export const loadCustomGroupRanking = defineRecordLoad('customGroupRanking__inEditor', 'customGroupRankings');

const NAMES = {
  show_name_in_ranking_above_score: 'hide_name_of_participants_in_ranking',
  show_group_name_in_ranking_above_score: 'hide_group_name_in_ranking',
} as const;
type NameRule = keyof typeof NAMES;

/** Fields for the names that a ranking shows: all of them, none, or only those with enough points. */
type NameFields = { [Rule in `${NameRule}__criteria`]?: 'todos' | 'parcial' | null } & {
  [Rule in `${NameRule}__lowerThan`]?: number | null;
};

export type CustomRankingValues = Omit<CustomRankingRecord, 'custom_group_ranking_id' | 'status'> &
  Partial<Pick<CustomRankingRecord, 'custom_group_ranking_id' | 'status'>> &
  NameFields;

const RULES = Object.keys(NAMES) as NameRule[];

export function readCustomRanking(ranking: CustomRankingRecord): CustomRankingValues {
  const fields = RULES.map((rule): NameFields => {
    const bound = ranking[rule] >= 0 ? ranking[rule] : null;
    return {
      [`${rule}__criteria`]: ranking[rule] === -2 ? 'todos' : bound === null ? null : 'parcial',
      [`${rule}__lowerThan`]: bound,
    };
  });
  const own = {
    ranking_type: ranking.ranking_type ?? 'group',
    order: (ranking.order ?? -1) >= 0 ? ranking.order : 1,
    group_ids: ranking.group_ids ?? [],
    track_ids: ranking.track_ids ?? [],
    round_ids: ranking.round_ids ?? [],
  };
  return Object.assign({}, ranking, own, ...fields);
}

/** Converts the form's choice of whose names a ranking shows into the numbers that the service stores. */
export function sanitizeCustomRanking(values: CustomRankingValues): CustomRankingValues {
  const kept = RULES.map((rule) => {
    if (!values[NAMES[rule]]) return [rule, -1];
    const bound = Number(values[`${rule}__lowerThan`]) || 0;
    return [rule, values[`${rule}__criteria`] === 'todos' || bound <= 0 ? -2 : bound];
  });
  return { ...values, ...Object.fromEntries(kept) };
}

/** Translation key of the error if a ranking lacks something that it needs. */
export function missingIn({ ranking_type, group_ids, track_ids, round_ids }: CustomRankingValues) {
  const countsNothing = !track_ids.length && !round_ids.length;
  if (ranking_type === 'group' && !group_ids.length)
    return 'vyx.admin.AchievementForm.missingGroupFilterWarning';
  if (ranking_type === 'group' && countsNothing)
    return 'vyx.admin.AchievementForm.missingAtLeastTrackOrRoundFilterWarning';
  return countsNothing && !group_ids.length
    ? 'vyx.admin.AchievementForm.missingAtLeastOneFilterWarning'
    : undefined;
}
