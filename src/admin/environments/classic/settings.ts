/*
 * Builds the settings tab of the classic editor from a fixed list of headings and fields.
 * Conditions work in two ways: prerequisites tie a field to the value of another field in the
 * form, while useProps names a hook that works out extra properties, such as disabled, from the
 * form or the store. When the form asks for its elements, settingElementsOf goes through the list
 * and puts in the help texts that the service has sent for the environment's settings.
 */
import { useWatch } from 'react-hook-form';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { selectResults } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import type { EnvironmentValues } from '../environments';
import type { ClassicElement } from './tabs';

/** Disables a setting that has no effect while only managers see the ranking, and explains why. */
const useManagersOnly = (
  name: 'enable_user_ranking_only_to_manager__enabled' | 'enable_ranking_only_to_manager__enabled',
  why: string,
) => {
  // No control is passed, so useWatch takes the form from the surrounding context and works only
  // inside a form provider. The comparison with true keeps the field enabled while the switch has
  // no value yet.
  const disabled = useWatch<EnvironmentValues>({ name }) === true;
  // The help key is left out when the field is enabled. An undefined help could otherwise take the
  // place of the field's own text when the properties are merged.
  return disabled ? { disabled, help: why } : { disabled };
};
/**
 * Binds the switch and the reason, because useProps is given a hook by reference and the list has
 * no place for arguments. The hook may only run while a component renders, so it must not be
 * called in the list itself.
 */
const useOnlyManagersSeeUsers = () =>
  useManagersOnly(
    'enable_user_ranking_only_to_manager__enabled',
    'vyx.admin.CompetitionForm.HelperEnableUserRankingDisable',
  );
/**
 * The id of the group switch doesn't mention groups: enable_ranking_only_to_manager governs the
 * group ranking, and enable_user_ranking_only_to_manager the individual one. Swapping them would
 * disable the wrong field.
 */
const useOnlyManagersSeeGroups = () =>
  useManagersOnly(
    'enable_ranking_only_to_manager__enabled',
    'vyx.admin.CompetitionForm.HelperEnableGroupRankingDisable',
  );

/** Disables the switch for learners' profiles in the environment if the company doesn't use profiles. */
const useHasProfiles = () => ({
  disabled: !useAppSelector((state) => selectInstanceSettingEnabled(state, 'enable_my_profile_view')),
});

/**
 * Created once when the module loads and shared by all later calls, so entries must be copied and
 * not changed. The three settings for new players' scores follow one pattern: a switch, then a
 * required number of at least 1 that depends on it. The link to the rules pairs a switch with an
 * address in the same way, though its address isn't marked as required.
 */
const settingElements: ClassicElement[] = [
  { tab: 'settings', heading: 'vyx.admin.CompetitionForm.TabSettingsAvatarDisplay' },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'force_avatar__enabled',
    label: 'vyx.admin.CompetitionForm.ForceAvatarEnabled',
  },
  { tab: 'settings', heading: 'vyx.admin.CompetitionForm.TabSettingsRankingDisplay' },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'enable_user_ranking__enabled',
    label: 'vyx.admin.CompetitionForm.EnableUserRankingEnabled',
    useProps: useOnlyManagersSeeUsers,
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'enable_user_ranking_only_to_manager__enabled',
    label: 'vyx.admin.CompetitionForm.EnableuserRankingOnlyToManagerEnabled',
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'enable_group_ranking__enabled',
    label: 'vyx.admin.CompetitionForm.EnableGroupRankingEnabled',
    useProps: useOnlyManagersSeeGroups,
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'enable_ranking_only_to_manager__enabled',
    label: 'vyx.admin.CompetitionForm.EnableRankingGroupOnlyToManagerEnabled',
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'enable_ranking_group_filter__enabled',
    label: 'vyx.admin.CompetitionForm.EnableRankingGroupFilterEnabled',
  },
  { tab: 'settings', heading: 'vyx.admin.CompetitionForm.TabSettingsRanking' },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'count_partial_score_in_rankings__enabled',
    label: 'vyx.admin.CompetitionForm.CountPartialScoreInRankings',
    help: 'vyx.admin.CompetitionForm.ShowAccountPartialScoreRankings',
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'show_top_round_ranking__enabled',
    label: 'vyx.admin.CompetitionForm.ShowTopRoundRankingEnabled',
    help: 'vyx.admin.CompetitionForm.ShowTopRoundRankingEnabledHelper',
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'show_user_only_rounds_in_group_ranking_list__enabled',
    label: 'vyx.admin.CompetitionForm.ShowUserOnlyRoundsInGroupRankingListEnabled',
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'display_rule_link_on_ranking_screen__enabled',
    label: 'vyx.admin.CompetitionForm.DisplayRuleLinkOnRankingScreenEnabled',
  },
  {
    tab: 'settings',
    type: 'InputAddress',
    name: 'display_rule_link_on_ranking_screen__value',
    label: 'vyx.admin.CompetitionForm.DisplayRuleLinkOnRankingScreenValue',
    prerequisites: [{ field: 'display_rule_link_on_ranking_screen__enabled', value: true }],
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'consider_new_player_score_in_individual_ranking__enabled',
    label: 'vyx.admin.CompetitionForm.ConsiderNewPlayerScoreIndividualRanking',
  },
  {
    tab: 'settings',
    type: 'InputNumber',
    name: 'consider_new_player_score_in_individual_ranking__value',
    label: 'vyx.admin.CompetitionForm.ConsiderNewPlayerScoreDays',
    min: 1,
    required: true,
    prerequisites: [{ field: 'consider_new_player_score_in_individual_ranking__enabled', value: true }],
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'consider_new_player_score_in_group_ranking__enabled',
    label: 'vyx.admin.CompetitionForm.ConsiderNewPlayerScoreGroupRanking',
  },
  {
    tab: 'settings',
    type: 'InputNumber',
    name: 'consider_new_player_score_in_group_ranking__value',
    label: 'vyx.admin.CompetitionForm.ConsiderNewPlayerScoreDays',
    min: 1,
    required: true,
    prerequisites: [{ field: 'consider_new_player_score_in_group_ranking__enabled', value: true }],
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'consider_new_player_score_in_personalized_ranking__enabled',
    label: 'vyx.admin.CompetitionForm.ConsiderNewPlayerScorePersonalizedRanking',
  },
  {
    tab: 'settings',
    type: 'InputNumber',
    name: 'consider_new_player_score_in_personalized_ranking__value',
    label: 'vyx.admin.CompetitionForm.ConsiderNewPlayerScoreDays',
    min: 1,
    required: true,
    prerequisites: [{ field: 'consider_new_player_score_in_personalized_ranking__enabled', value: true }],
  },
  { tab: 'settings', heading: 'vyx.admin.CompetitionForm.TabSettingsTrack' },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'default_track_as_last_answered__enabled',
    label: 'vyx.admin.CompetitionForm.DefaultTrackAsLastAnsweredEnabled',
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'show_grouped_tracks__enabled',
    label: 'vyx.admin.CompetitionForm.ShowGroupedTracks',
    help: 'vyx.admin.CompetitionForm.ShowGroupedTracksHelp',
  },
  { tab: 'settings', heading: 'vyx.admin.CompetitionForm.TabSettingsAttempts' },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'reopen_attempts_when_mission_structure_is_changed__enabled',
    label: 'vyx.admin.CompetitionForm.ReopenAttemptsWhenMissionStructureIsChanged',
    help: 'vyx.admin.CompetitionForm.ReopenAttempts',
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'reopen_attempts_when_activity_content_is_changes__enabled',
    label: 'vyx.admin.CompetitionForm.ReopenAttemptsActivity',
    help: 'vyx.admin.CompetitionForm.ReopenAttempts',
  },
  { tab: 'settings', heading: 'vyx.admin.CompetitionForm.TabSettingsOther' },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'show_help_on_first_access__enabled',
    label: 'vyx.admin.CompetitionForm.ShowHelpOnFirstAccessEnabled',
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'enable_offline_activity__enabled',
    label: 'vyx.admin.CompetitionForm.EnableOfflineActivityEnabled',
    help: 'vyx.admin.CompetitionForm.EnableOfflineActivityEnabledHelp',
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'enable_posts_by_competition_on_direct_channel__enabled',
    label: 'vyx.admin.CompetitionForm.EnablePostsByCompetitionOnDirectChannel',
    help: 'vyx.admin.CompetitionForm.EnablePostsByCompetitionOnDirectChannelHelp',
  },
  {
    tab: 'settings',
    type: 'Checkbox',
    name: 'enable_viewing_my_profile_in_environment__enabled',
    label: 'vyx.admin.CompetitionForm.EnableViewingMyProfileInEnvironment',
    help: 'vyx.admin.CompetitionForm.EnableViewingMyProfileInEnvironmentHelp',
    useProps: useHasProfiles,
  },
];

/** The switches of an environment. A help text from the service replaces the built-in one. */
export function settingElementsOf(state: StoreState): ClassicElement[] {
  // Read on each call, so help texts that arrive after the module has loaded still get in.
  const settings = selectResults(state, 'competitionSettings__inEditor');
  return settingElements.map((element) => {
    // Headings have no type and no name, so they pass through unchanged before the name is read
    // below.
    if (!('type' in element)) return element;
    // Both fields of a setting lead to the same id. For example,
    // display_rule_link_on_ranking_screen__enabled and display_rule_link_on_ranking_screen__value
    // both become display_rule_link_on_ranking_screen, so a help text from the service appears on
    // both. The pattern is tied to the end of the name, so the rest of the id stays whole.
    const id = element.name.replace(/__(enabled|value)$/, '');
    // A setting that the service hasn't sent gives undefined here instead of an error.
    const help = settings.find(({ settingId }) => settingId === id)?.help;
    // A missing or empty help text keeps the built-in one. Otherwise the copy differs only in its
    // help and still has its prerequisites and its useProps hook.
    return help ? ({ ...element, help } as ClassicElement) : element;
  });
}
