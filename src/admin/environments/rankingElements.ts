import { useWatch } from 'react-hook-form';
import { type FormElement, SMALL_SWITCH } from '../kit/form/elements';
import { editorLink } from './EditorLinkButton';
import type { EnvironmentValues } from './environments';

/**
 * Locks the switch that shows the group ranking to all users while the one for managers only is
 * on. It is the `useProps` of `enable_group_ranking__enabled`, but watches
 * `enable_ranking_only_to_manager__enabled`, so a press on the second switch updates the first at
 * once, before any save. The comparison with true means that a setting without a value leaves the
 * switch usable. Only `disabled` is returned: the value of the locked switch stays as it was. As a
 * hook that finds the form through context, it must be called during render below a form provider.
 */
const useGroupsAreForManagers = () => ({
  disabled: useWatch<EnvironmentValues>({ name: 'enable_ranking_only_to_manager__enabled' }) === true,
});
/**
 * Does the same for the individual ranking, as the `useProps` of `enable_user_ranking__enabled`.
 * The two pairs are independent, since each hook watches its own field. With
 * `enable_user_ranking_only_to_manager__enabled` true and
 * `enable_ranking_only_to_manager__enabled` false, the individual switch for all users is locked
 * and the group switch can still be pressed. Take care not to swap the two hooks, because the
 * watched names differ only by `user_`. Both constants have to stand above `rankingElements`,
 * whose entries read them as soon as the module loads.
 */
const usePeopleAreForManagers = () => ({
  disabled: useWatch<EnvironmentValues>({ name: 'enable_user_ranking_only_to_manager__enabled' }) === true,
});

/**
 * Opens the screen for custom rankings and takes its place in the list directly below the custom
 * section's heading. It has to be declared before `rankingElements`: the array is built while the
 * module loads, and reading a `const` before its declaration throws a ReferenceError. The link is
 * built once, which is enough because its label is a translation key and nothing in it depends on
 * the form. The type annotation makes it an ordinary form element, so it fits among the fields
 * although it stores no value of its own.
 */
const customRankingLink: FormElement<EnvironmentValues> = editorLink({
  label: 'vyx.admin.CompetitionFormV2.CustomRanking',
  command: 'customGroupRanking/all',
  event: 'Recursos - Gerenciar Ranking - Gerenciar ranking personalizado',
});

/** Fields for who appears in an environment's rankings, who sees them and which results count. */
export const rankingElements: FormElement<EnvironmentValues>[] = [
  {
    ...SMALL_SWITCH,
    name: 'count_partial_score_in_rankings__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingEnablePartialPoints',
    help: 'vyx.admin.CompetitionFormV2.RankingEnablePartialPointsHelp',
  },
  {
    ...SMALL_SWITCH,
    name: 'display_rule_link_on_ranking_screen__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingDisplayLinkRules',
    help: 'vyx.admin.CompetitionFormV2.RankingDisplayLinkRulesHelp',
  },
  {
    type: 'InputAddress',
    name: 'display_rule_link_on_ranking_screen__value',
    label: 'vyx.admin.CompetitionFormV2.RankingLinkRules',
    help: 'vyx.admin.CompetitionFormV2.RankingLinkRulesHelp',
    placeholder: 'vyx.admin.CompetitionFormV2.PlaceholderRankingLinkRules',
    maxLength: 100,
    prerequisites: [{ field: 'display_rule_link_on_ranking_screen__enabled', value: true }],
  },
  {
    type: 'Select',
    name: 'visualization_of_ranking_participants_type_id',
    label: 'vyx.admin.CompetitionFormV2.VisualizationOfRankingParticipantsTypeId',
    help: 'vyx.admin.CompetitionFormV2.VisualizationOfRankingParticipantsTypeIdHelp',
    options: [
      {
        value: 'all_participants_of_the_competition',
        label: 'vyx.admin.CompetitionFormV2.AllParticipantsOfTheCompetition',
      },
      {
        value: 'specified_number_of_participants_above_and_below_the_current_user',
        label: 'vyx.admin.CompetitionFormV2.SpecifiedNumberOfParticipantsAboveAndBelowTheCurrentUser',
      },
      { value: 'top_users_on_ranking', label: 'vyx.admin.CompetitionFormV2.TopUsersOnRanking' },
    ],
  },
  {
    type: 'InputNumber',
    name: 'display_top_users_on_ranking',
    label: 'vyx.admin.CompetitionFormV2.DisplayTopUsersOnRanking',
    min: 0,
    prerequisites: [
      { field: 'visualization_of_ranking_participants_type_id', value: 'top_users_on_ranking' },
    ],
  },
  {
    type: 'InputNumber',
    name: 'number_of_participantes_displayed_below_and_above_current_user',
    label: 'vyx.admin.CompetitionFormV2.NumberOfParticipantesDisplayedBelowAndAboveCurrentUser',
    help: 'vyx.admin.CompetitionFormV2.NumberOfParticipantesDisplayedBelowAndAboveCurrentUserHelp',
    min: 0,
    required: true,
    prerequisites: [
      {
        field: 'visualization_of_ranking_participants_type_id',
        value: 'specified_number_of_participants_above_and_below_the_current_user',
      },
    ],
  },
  {
    ...SMALL_SWITCH,
    name: 'show_name_in_ranking_above_score__checked',
    label: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreChecked',
    help: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreCheckedHelp',
  },
  {
    type: 'Select',
    name: 'ranking_id',
    label: 'vyx.admin.CompetitionFormV2.Ranking',
    options: [
      { value: 1, label: 'vyx.admin.CompetitionFormV2.Ranking.Todos' },
      { value: 2, label: 'vyx.admin.CompetitionFormV2.Ranking.Individual' },
      { value: 3, label: 'vyx.admin.CompetitionFormV2.Ranking.Grupos' },
    ],
    prerequisites: [{ field: 'show_name_in_ranking_above_score__checked', value: true }],
  },
  {
    type: 'Select',
    name: 'show_name_in_ranking_above_score__criteria',
    label: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreCriteria',
    help: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreCriteriaHelp',
    options: [
      { value: 'todos', label: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreCriteriaAll' },
      { value: 'parcial', label: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreCriteriaPartial' },
    ],
    prerequisites: [{ field: 'show_name_in_ranking_above_score__checked', value: true }],
  },
  {
    type: 'InputNumber',
    name: 'show_name_in_ranking_above_score__lowerThan',
    label: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreLowerThan',
    min: 0,
    required: true,
    prerequisites: [
      { field: 'show_name_in_ranking_above_score__checked', value: true },
      { field: 'show_name_in_ranking_above_score__criteria', value: 'parcial' },
    ],
  },
  {
    ...SMALL_SWITCH,
    name: 'show_top_round_ranking__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingDisplayTopModules',
    help: 'vyx.admin.CompetitionFormV2.RankingDisplayTopModulesHelp',
  },
  {
    ...SMALL_SWITCH,
    name: 'display_decimal_numbers_in_the_ranking__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingDisplayDecimal',
    help: 'vyx.admin.CompetitionFormV2.RankingDisplayDecimalHelp',
  },
  {
    ...SMALL_SWITCH,
    name: 'show_user_only_rounds_in_group_ranking_list__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingDisplayUserModules',
    help: 'vyx.admin.CompetitionFormV2.RankingDisplayUserModulesHelp',
  },
  {
    ...SMALL_SWITCH,
    name: 'enable_user_ranking_position__enabled',
    label: 'vyx.admin.CompetitionFormV2.EnableUserRankingPosition',
    help: 'vyx.admin.CompetitionFormV2.EnableUserRankingPositionHelp',
  },
  {
    ...SMALL_SWITCH,
    name: 'display_max_environment_score__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingDisplayMaxPointsProfileAndRanking',
    help: 'vyx.admin.CompetitionFormV2.RankingDisplayMaxPointsProfileAndRankingHelp',
  },
  {
    ...SMALL_SWITCH,
    name: 'use_tiebreaker_criteria_group_ranking',
    label: 'vyx.admin.CompetitionFormV2.UseTiebreakerCriteriaGroupRanking',
    help: 'vyx.admin.CompetitionFormV2.UseTiebreakerCriteriaGroupRankingHelp',
  },
  {
    type: 'Select',
    name: 'tiebreaker_criteria_group_ranking',
    customClass: 'Tiebreaker_Criteria_Group_Ranking',
    label: 'vyx.admin.CompetitionFormV2.TiebreakerCriteriaGroupRanking',
    help: 'vyx.admin.CompetitionFormV2.TiebreakerCriteriaGroupRankingHelp',
    options: [
      { value: 'who_answered_first', label: 'vyx.admin.CompetitionFormV2.whoAnsweredFirst' },
      { value: 'lowest_response_time', label: 'vyx.admin.CompetitionFormV2.LowestResponseTime' },
    ],
    prerequisites: [{ field: 'use_tiebreaker_criteria_group_ranking', value: true }],
  },
  { heading: 'vyx.admin.CompetitionFormV2.RankingGroupSection' },
  {
    ...SMALL_SWITCH,
    name: 'enable_group_ranking__enabled',
    label: 'vyx.admin.CompetitionFormV2.DisplayRankingGroupAllUsers',
    help: 'vyx.admin.CompetitionFormV2.DisplayRankingGroupAllUsersHelp',
    useProps: useGroupsAreForManagers,
  },
  {
    ...SMALL_SWITCH,
    name: 'enable_ranking_only_to_manager__enabled',
    label: 'vyx.admin.CompetitionFormV2.DisplayRankingGroupOnlyManagerProfile',
    help: 'vyx.admin.CompetitionFormV2.DisplayRankingGroupOnlyManagerProfileHelp',
  },
  {
    ...SMALL_SWITCH,
    name: 'enable_ranking_group_filter__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingGroupsEnableFilter',
    help: 'vyx.admin.CompetitionFormV2.RankingGroupsEnableFilterHelp',
  },
  {
    ...SMALL_SWITCH,
    name: 'show_group_name_in_ranking_above_score__checked',
    label: 'vyx.admin.CompetitionFormV2.ShowGroupNameInRankingAboveScore',
    help: 'vyx.admin.CompetitionFormV2.ShowGroupNameInRankingAboveScoreHelp',
  },
  {
    type: 'Select',
    name: 'show_group_name_in_ranking_above_score__criteria',
    customClass: 'ShowGroupNameInRankingAboveScoreCriteria__Select',
    label: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreCriteria',
    help: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreCriteriaHelp',
    options: [
      { value: 'todos', label: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreCriteriaAll' },
      { value: 'parcial', label: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreCriteriaPartial' },
    ],
    prerequisites: [{ field: 'show_group_name_in_ranking_above_score__checked', value: true }],
  },
  {
    type: 'InputNumber',
    name: 'show_group_name_in_ranking_above_score__lowerThan',
    label: 'vyx.admin.CompetitionFormV2.ShowNameInRankingAboveScoreLowerThan',
    min: 0,
    prerequisites: [
      { field: 'show_group_name_in_ranking_above_score__checked', value: true },
      { field: 'show_group_name_in_ranking_above_score__criteria', value: 'parcial' },
    ],
  },
  {
    type: 'Select',
    name: 'ranking_user_group_list_mode__value',
    label: 'vyx.admin.CompetitionFormV2.RankingUserGroupListMode',
    help: 'vyx.admin.CompetitionFormV2.RankingUserGroupListModeHelp',
    options: [
      {
        value: 'standard',
        label: 'vyx.admin.CompetitionFormV2.DisplayRankingGroupOnlyManagerProfile_WithIcon',
      },
      {
        value: 'custom',
        label: 'vyx.admin.CompetitionFormV2.DisplayRankingGroupOnlyManagerProfile_WithPoints',
      },
    ],
  },
  {
    ...SMALL_SWITCH,
    name: 'consider_new_player_score_in_group_ranking__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingGroupsDisplayNewUsersWithNumberDays',
    help: 'vyx.admin.CompetitionFormV2.RankingGroupsDisplayNewUsersWithNumberDaysHelp',
  },
  {
    type: 'InputNumber',
    name: 'consider_new_player_score_in_group_ranking__value',
    label: 'vyx.admin.CompetitionFormV2.Days',
    required: true,
    prerequisites: [{ field: 'consider_new_player_score_in_group_ranking__enabled', value: true }],
  },
  {
    type: 'Select',
    name: 'group_ranking_display_rule',
    customClass: 'CustomInputSelectRankingSettings',
    label: 'vyx.admin.CompetitionFormV2.GroupRankingDisplayRuleNew',
    help: 'vyx.admin.CompetitionFormV2.GroupRankingDisplayRuleNewHelp',
    options: [
      { value: 'total', label: 'vyx.admin.CompetitionFormV2.GroupRankingDisplayRuleTotal' },
      { value: 'parcial', label: 'vyx.admin.CompetitionFormV2.GroupRankingDisplayRuleParcial' },
      { value: 'restrito', label: 'vyx.admin.CompetitionFormV2.GroupRankingDisplayRuleRestricted' },
      { value: 'sem_visualizacao', label: 'vyx.admin.CompetitionFormV2.GroupRankingDisplayNoPreview' },
      { value: 'restrito_sem_estrutura_adjacente', label: 'vyx.admin.CompetitionFormV2.OnlyUserGroups' },
    ],
  },
  { heading: 'vyx.admin.CompetitionFormV2.RankingIndividualSection' },
  {
    ...SMALL_SWITCH,
    name: 'enable_user_ranking__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingIndividualDisplayForAllUsers',
    help: 'vyx.admin.CompetitionFormV2.RankingIndividualDisplayForAllUsersHelp',
    useProps: usePeopleAreForManagers,
  },
  {
    ...SMALL_SWITCH,
    name: 'enable_user_ranking_only_to_manager__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingIndividualDisplayOnlyManagerProfile',
    help: 'vyx.admin.CompetitionFormV2.RankingIndividualDisplayOnlyManagerProfileHelp',
  },
  {
    ...SMALL_SWITCH,
    name: 'consider_new_player_score_in_individual_ranking__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingIndividualDisplayNewUsersWithNumberDays',
    help: 'vyx.admin.CompetitionFormV2.RankingIndividualDisplayNewUsersWithNumberDaysHelp',
  },
  {
    type: 'InputNumber',
    name: 'consider_new_player_score_in_individual_ranking__value',
    label: 'vyx.admin.CompetitionFormV2.Days',
    required: true,
    min: 1,
    prerequisites: [{ field: 'consider_new_player_score_in_individual_ranking__enabled', value: true }],
  },
  { heading: 'vyx.admin.CompetitionFormV2.RankingCustomSection' },
  customRankingLink,
  {
    ...SMALL_SWITCH,
    name: 'consider_new_player_score_in_personalized_ranking__enabled',
    label: 'vyx.admin.CompetitionFormV2.RankingCustomDisplayNewUsersWithNumberDays',
    help: 'vyx.admin.CompetitionFormV2.RankingCustomDisplayNewUsersWithNumberDaysHelp',
  },
  {
    type: 'InputNumber',
    name: 'consider_new_player_score_in_personalized_ranking__value',
    label: 'vyx.admin.CompetitionFormV2.Days',
    required: true,
    min: 1,
    prerequisites: [{ field: 'consider_new_player_score_in_personalized_ranking__enabled', value: true }],
  },
];
