/*
 * Builds the appearance tab of the classic editor as one fixed list, in which a heading is an
 * entry of its own and its fields follow it. The pictures and the menu link are shared with the V2
 * editor, and the pictures get classic texts from NAMES on the way in. Field names join a
 * setting's id to __enabled for its switch or __value for its content, so one setting can fill two
 * fields. The avatar shows how they depend on each other: the choice of type needs the avatar
 * switch to be on, and the mascots need the type to be mascote.
 */
import { Mascots } from '../../company/Mascots';
import { menuLink, pictureElements } from '../pictures';
import type { ClassicElement } from './tabs';

/** Labels and help texts of this classic editor, for fields that it shares with the V2 editor. */
const NAMES: Record<string, { label: string; help?: string }> = {
  competition_logo_url: {
    label: 'vyx.admin.CompetitionForm.Logo',
    help: 'vyx.admin.CompetitionForm.LogoHelp',
  },
  competition_theme__value: { label: 'vyx.admin.CompetitionForm.CompetitionThemeValue' },
  competition_background_url: {
    label: 'vyx.admin.CompetitionForm.Background',
    help: 'vyx.admin.CompetitionForm.BackgroundHelp',
  },
  competition_thumbnail_url: {
    label: 'vyx.admin.CompetitionForm.CompetitionThumbnailLabel',
    help: 'vyx.admin.CompetitionForm.CompetitionThumbnailHelp',
  },
  activity_player_background_url: {
    label: 'vyx.admin.CompetitionForm.ActivityBackground',
    help: 'vyx.admin.CompetitionForm.ActivityBackgroundHelp',
  },
};
/**
 * The classic texts are spread last, so they replace the shared ones: competition_logo_url ends up
 * with the classic label and help. A picture that NAMES doesn't list keeps its shared texts, as
 * does an element without a name, because spreading undefined or false adds nothing. The theme has
 * only a label in NAMES, so a help text on the shared element would remain. Each element is
 * copied, since changing it in place would also change the V2 editor, which uses the same
 * pictureElements.
 */
const pictures = pictureElements.map(
  (element) => ({ ...element, ...('name' in element && NAMES[element.name]) }) as ClassicElement,
);

/** Fields for the pictures and the menu of an environment. */
export const appearanceElements: ClassicElement[] = [
  { tab: 'appearance', heading: 'vyx.admin.CompetitionForm.TabAppearenceCompetition' },
  ...pictures,
  { tab: 'appearance', heading: 'vyx.admin.CompetitionForm.TabAppearenceMenu' },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'enable_competition_menu_management__enabled',
    label: 'vyx.admin.CompetitionForm.MenuManagementLabel',
  },
  menuLink('vyx.admin.CompetitionForm.ManageMenuLabel'),
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'show_side_menu__enabled',
    label: 'vyx.admin.CompetitionForm.ShowSideMenuLabel',
    help: 'vyx.admin.CompetitionForm.ShowSideMenuHelp',
  },
  { tab: 'appearance', heading: 'vyx.admin.CompetitionForm.TabAppearenceActivity' },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'allow_title_in_activity__enabled',
    label: 'vyx.admin.CompetitionForm.AllowTitleInActivityEnabled',
  },
  { tab: 'appearance', heading: 'vyx.admin.CompetitionForm.TabAppearenceAvatar' },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'avatar_type__enabled',
    label: 'vyx.admin.CompetitionForm.AvatarType',
  },
  {
    tab: 'appearance',
    type: 'Select',
    name: 'avatar_type__value',
    label: 'vyx.admin.CompetitionForm.AvatarTypeValue',
    options: [
      { value: 'ludico', label: 'vyx.admin.CompetitionForm.AvatarType.Ludic' },
      { value: 'foto', label: 'vyx.admin.CompetitionForm.AvatarType.Photograph' },
      { value: 'nenhum', label: 'vyx.admin.CompetitionForm.AvatarType.None' },
      { value: 'mascote', label: 'vyx.admin.CompetitionForm.AvatarType.Mascote' },
    ],
    prerequisites: [{ field: 'avatar_type__enabled', value: true }],
  },
  {
    tab: 'appearance',
    component: Mascots,
    prerequisites: [{ field: 'avatar_type__value', value: 'mascote' }],
  },
  { tab: 'appearance', heading: 'vyx.admin.CompetitionForm.TabAppearenceUserScores' },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'enable_user_ranking_position__enabled',
    label: 'vyx.admin.CompetitionForm.EnableUserRankingPosition',
    help: 'vyx.admin.CompetitionForm.EnableUserRankingPositionHelp',
  },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'enable_user_points__enabled',
    label: 'vyx.admin.CompetitionForm.EnableUserPoints',
    help: 'vyx.admin.CompetitionForm.EnableUserScoresHelp',
  },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'enable_user_coins__enabled',
    label: 'vyx.admin.CompetitionForm.EnableUserCoins',
    help: 'vyx.admin.CompetitionForm.EnableUserCoinsHelp',
  },
  { tab: 'appearance', heading: 'vyx.admin.CompetitionForm.TabAppearenceBlog' },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'enable_blog__enabled',
    label: 'vyx.admin.CompetitionForm.EnableBlogEnabled',
  },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'enable_upload_image_and_comments_in_blog__enabled',
    label: 'vyx.admin.CompetitionForm.EnableUploadImageInBlog',
  },
  { tab: 'appearance', heading: 'vyx.admin.CompetitionForm.TabAppearenceOthers' },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'enable_classic_track_menu__enabled',
    label: 'vyx.admin.CompetitionForm.EnableClassicTrackMenu',
  },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'enable_best_practices_channel__enabled',
    label: 'vyx.admin.CompetitionForm.EnableBestPracticesChannelEnabled',
  },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'show_custom_menu__enabled',
    label: 'vyx.admin.CompetitionForm.ShowCustomMenuEnabled',
  },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'enable_achievements__enabled',
    label: 'vyx.admin.CompetitionForm.EnableAchievementsEnabled',
  },
  {
    tab: 'appearance',
    type: 'Select',
    name: 'ranking_user_group_list_mode__value',
    label: 'vyx.admin.CompetitionForm.RankingUserGroupListMode',
    options: [
      { value: 'standard', label: 'vyx.admin.CompetitionForm.RankingUserGroupListModeStandard' },
      { value: 'custom', label: 'vyx.admin.CompetitionForm.RankingUserGroupListModeCustom' },
    ],
    help: 'vyx.admin.CompetitionForm.RankingUserGroupListModeHelp',
  },
  {
    tab: 'appearance',
    type: 'Checkbox',
    name: 'enable_parent_group__enabled',
    label: 'vyx.admin.CompetitionForm.EnableParentGroup',
  },
];
