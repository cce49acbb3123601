import type { CustomGroupRanking } from '~/core/environment/customRankings';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';

/** A ranking of the company's own making, whole. */
export interface CustomRankingRecord extends CustomGroupRanking {
  /** false for one that was deleted */
  status: boolean;
  /** place among those of the environment */
  order: number;
  /** whether people's names are shown, whatever its own name says; the same for groups */
  hide_name_of_participants_in_ranking: boolean;
  hide_group_name_in_ranking: boolean;
  /** -1 for no names, -2 for all, otherwise for people with that many points */
  show_name_in_ranking_above_score: number;
  show_group_name_in_ranking_above_score: number;
  show_score_as_percentage: boolean;
  /** whose people are ranked */
  group_ids: { group_id: number }[];
  /** what counts: all modules of these tracks, and these modules */
  track_ids: { track_id: number }[];
  round_ids: { round_id: number }[];
  /** the environment, in lists */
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

/** How the editor asks for a rule about names. */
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
  const order = ranking.order >= 0 ? ranking.order : 1;
  return Object.assign({}, ranking, { order }, ...fields);
}

/** The ranking with its rules about names as they are kept. */
export function sanitizeCustomRanking(values: CustomRankingValues): CustomRankingValues {
  const kept = RULES.map((rule) => {
    if (!values[NAMES[rule]]) return [rule, -1];
    const bound = Number(values[`${rule}__lowerThan`]) || 0;
    return [rule, values[`${rule}__criteria`] === 'todos' || bound <= 0 ? -2 : bound];
  });
  return { ...values, ...Object.fromEntries(kept) };
}

/** Key of what a ranking cannot do without. */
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
