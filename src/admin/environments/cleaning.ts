import { mapValues } from 'es-toolkit';
import { selectInstanceSettingEnabled } from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import type { EnvironmentValues } from './environments';
import { nameRuleOf } from './rankingNames';

type Switch = Extract<
  keyof EnvironmentValues,
  `${string}__enabled` | `${string}__checked` | 'use_tiebreaker_criteria_group_ranking'
>;

/** Switches that have no effect without gamification. */
export const PARTS_OF_GAME: Switch[] = [
  'avatar_type__enabled',
  'force_avatar__enabled',
  'enable_user_points__enabled',
  'allow_score_for_late_answer__enabled',
  'allow_partial_score__enabled',
  'enable_coins__enabled',
  'enable_user_coins__enabled',
  'enable_orvane_store__enabled',
  'enable_achievements__enabled',
  'enable_ranking__enabled',
];

/**
 * Each switch with those that have no effect without it, and are switched off with it. The order matters,
 * because a switch may in turn switch off later ones.
 */
const DEPENDING: [on: Switch, depending: Switch[]][] = [
  ['enable_gamification_itens__enabled', PARTS_OF_GAME],
  [
    'enable_ranking__enabled',
    [
      'enable_user_ranking_position__enabled',
      'count_partial_score_in_rankings__enabled',
      'show_user_only_rounds_in_group_ranking_list__enabled',
      'display_max_environment_score__enabled',
      'display_decimal_numbers_in_the_ranking__enabled',
      'show_top_round_ranking__enabled',
      'display_rule_link_on_ranking_screen__enabled',
      'show_name_in_ranking_above_score__checked',
      'use_tiebreaker_criteria_group_ranking',
      'enable_group_ranking__enabled',
      'enable_ranking_only_to_manager__enabled',
      'enable_ranking_group_filter__enabled',
      'consider_inactive_users_score_in_ranking_group__enabled',
      'show_group_name_in_ranking_above_score__checked',
      'consider_new_player_score_in_group_ranking__enabled',
      'enable_user_ranking__enabled',
      'enable_user_ranking_only_to_manager__enabled',
      'consider_new_player_score_in_individual_ranking__enabled',
      'consider_new_player_score_in_personalized_ranking__enabled',
    ],
  ],
  ['enable_coins__enabled', ['enable_user_coins__enabled']],
  ['allow_late_answer__enabled', ['allow_score_for_late_answer__enabled']],
  ['enable_blog__enabled', ['enable_upload_image_and_comments_in_blog__enabled']],
];

/**
 * Switches off what depends on a switch that is off. A switch without a value changes nothing: environments
 * from the classic editor lack some switches. While gamification is off, rankings are always off.
 */
function switchOffDepending(values: EnvironmentValues): EnvironmentValues {
  const settled = { ...values };
  if (settled.enable_gamification_itens__enabled === false) settled.enable_ranking__enabled = false;
  for (const [on, depending] of DEPENDING) {
    if (settled[on] !== false) continue;
    for (const name of depending) if (settled[name]) settled[name] = false;
  }
  return settled;
}

/** A ranking that only managers may see must not be shown to everybody. */
const rankingViewers = (values: Partial<EnvironmentValues>) => ({
  enable_user_ranking__enabled:
    values.enable_user_ranking__enabled && !values.enable_user_ranking_only_to_manager__enabled,
  enable_group_ranking__enabled:
    values.enable_group_ranking__enabled && !values.enable_ranking_only_to_manager__enabled,
});

/** Returns who sees any of an environment's rankings, or undefined for nobody. */
export function rankingsSeenBy(values: Partial<EnvironmentValues>): 'everybody' | 'managers' | undefined {
  const { enable_user_ranking__enabled, enable_group_ranking__enabled } = rankingViewers(values);
  if (enable_user_ranking__enabled || enable_group_ranking__enabled) return 'everybody';
  const { enable_user_ranking_only_to_manager__enabled, enable_ranking_only_to_manager__enabled } = values;
  return enable_user_ranking_only_to_manager__enabled || enable_ranking_only_to_manager__enabled
    ? 'managers'
    : undefined;
}

/** The number of people that a ranking shows; empty if it shows everybody. */
function shownPlaces(values: EnvironmentValues) {
  const showsAll =
    values.visualization_of_ranking_participants_type_id === 'all_participants_of_the_competition';
  const neighbours = values.number_of_participantes_displayed_below_and_above_current_user;
  return {
    display_top_users_on_ranking: showsAll ? null : values.display_top_users_on_ranking || null,
    number_of_participantes_displayed_below_and_above_current_user: showsAll ? null : neighbours,
  };
}

/** Corrections that every editor of environments needs before a save. */
function settleRankings(values: EnvironmentValues): EnvironmentValues {
  return {
    ...values,
    ...rankingViewers(values),
    ...shownPlaces(values),
    ...(values.use_tiebreaker_criteria_group_ranking === false && {
      tiebreaker_criteria_group_ranking: 'none',
    }),
    show_name_in_ranking_above_score: nameRuleOf(values, 'show_name_in_ranking_above_score'),
    show_group_name_in_ranking_above_score: nameRuleOf(
      values,
      'show_group_name_in_ranking_above_score',
      true,
    ),
  };
}

/**
 * An environment can let people view their profile only while the company's setting `enable_my_profile_view`
 * is on.
 */
const profileInEnvironment = (values: EnvironmentValues, state: StoreState) => ({
  enable_viewing_my_profile_in_environment__enabled:
    values.enable_viewing_my_profile_in_environment__enabled &&
    selectInstanceSettingEnabled(state, 'enable_my_profile_view') === true,
});

const LEVEL_KEYS = {
  group_label: 'vyx.admin.CompetitionForm.InitialValueGroup',
  parent_group_label: 'vyx.admin.CompetitionForm.InitialValueCompetition',
} as const;

/**
 * The environment's own words for "group" and "parent group". Some environments have stored a translation key
 * there by mistake. The environment's name then replaces the key.
 */
const levelNames = (values: EnvironmentValues) =>
  mapValues(LEVEL_KEYS, (key, field) => (values[field] === key ? values.name : values[field]));

/**
 * Corrections before each save from `EnvironmentForm` and `EnvironmentFormV2`, the two editors for a whole
 * environment.
 */
const settleEnvironment = (values: EnvironmentValues, state: StoreState): EnvironmentValues => ({
  ...values,
  ...levelNames(values),
  ...profileInEnvironment(values, state),
});

/**
 * Prepares values from `EnvironmentFormV2` for a save. How many neighbours a ranking shows above and below a
 * learner stays unchanged, because that editor has no field for the number.
 */
export function sanitizeCompetition(values: EnvironmentValues, state: StoreState): EnvironmentValues {
  const neighbours = values.number_of_participantes_displayed_below_and_above_current_user ?? null;
  return {
    ...settleRankings(switchOffDepending(settleEnvironment(values, state))),
    number_of_participantes_displayed_below_and_above_current_user: neighbours,
  };
}

/**
 * Prepares values from `EnvironmentForm`, the classic editor, for a save. Its switches don't affect each
 * other, and a lowest score of 0 shows every group's name.
 */
export function sanitizeClassicCompetition(values: EnvironmentValues, state: StoreState): EnvironmentValues {
  const settled = settleRankings(settleEnvironment(values, state));
  return {
    ...settled,
    show_group_name_in_ranking_above_score: nameRuleOf(values, 'show_group_name_in_ranking_above_score'),
  };
}

/**
 * Prepares values from the editor of an environment's rankings for a save. Its switches don't affect each
 * other.
 */
export function sanitizeCompetitionForRankingForm(values: EnvironmentValues): EnvironmentValues {
  const { use_tiebreaker_criteria_group_ranking: isUsed, tiebreaker_criteria_group_ranking: chosen } = values;
  const isChosen = !isUsed || (chosen && chosen !== 'none');
  return settleRankings(
    isChosen ? values : { ...values, tiebreaker_criteria_group_ranking: 'who_answered_first' },
  );
}
