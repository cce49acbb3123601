/*
 * Lists the rows with which an administrator sets up the game features of an environment: avatars,
 * achievements, store, coins and rankings. Rows are plain data with a position in `at`, and the
 * smaller lists are spread into `gamificationRows` at their place, so that the positions ascend.
 * Every row after the main switch names `GAME` among its conditions, and some also name a switch
 * of their own part. Three fields also change others through `write`: the avatar select, the coins
 * switch and the rankings switch. They do so only for one chosen value, and nothing here undoes
 * these changes when people choose another value.
 */
import type { UseFormReturn } from 'react-hook-form';
import { Mascots } from '../company/Mascots';
import type { PlacedRow } from './arrangement';
import { rankingsSeenBy } from './cleaning';
import { editorLink } from './EditorLinkButton';
import type { EnvironmentValues } from './environments';
import { partRow, sectionRow, switchRow, within } from './rows';

/**
 * Name of the main switch, and at the same time the condition that the rows below it refer to. It
 * has to match the key in `EnvironmentValues`, which `newEnvironment` sets as well, so keep the
 * spelling: with another one, the conditions would look at a field that the switch doesn't change.
 */
const GAME = 'enable_gamification_itens__enabled';

/** Values that the fields for rankings get when people switch on rankings that nobody has seen yet. */
const RANKING_DEFAULTS: Partial<EnvironmentValues> = {
  enable_user_ranking_position__enabled: true,
  count_partial_score_in_rankings__enabled: true,
  show_user_only_rounds_in_group_ranking_list__enabled: false,
  display_max_environment_score__enabled: false,
  display_decimal_numbers_in_the_ranking__enabled: false,
  show_top_round_ranking__enabled: false,
  display_rule_link_on_ranking_screen__enabled: false,
  show_name_in_ranking_above_score__checked: true,
  show_name_in_ranking_above_score__criteria: 'todos',
  use_tiebreaker_criteria_group_ranking: true,
  consider_new_player_score_in_group_ranking__enabled: false,
  consider_new_player_score_in_individual_ranking__enabled: false,
  consider_new_player_score_in_personalized_ranking__enabled: false,
  enable_group_ranking__enabled: true,
  enable_ranking_only_to_manager__enabled: false,
  enable_ranking_group_filter__enabled: true,
  consider_inactive_users_score_in_ranking_group__enabled: false,
  show_group_name_in_ranking_above_score__checked: false,
  enable_user_ranking__enabled: true,
  enable_user_ranking_only_to_manager__enabled: false,
  ranking_id: 1,
  ranking_user_group_list_mode__value: 'standard',
  tiebreaker_criteria_group_ranking: 'lowest_response_time',
  visualization_of_ranking_participants_type_id: 'all_participants_of_the_competition',
  display_top_users_on_ranking: 10,
  show_group_name_in_ranking_above_score__criteria: 'todos',
  group_ranking_display_rule: 'total',
};

type Form = UseFormReturn<EnvironmentValues>;

/**
 * Sets several fields of the open form at once. This changes only the form, not the stored
 * environment. `setValue` gets no options, so react-hook-form neither validates these fields nor
 * marks them as changed by the user because of these calls.
 */
const write = (form: Form, values: Partial<EnvironmentValues>) => {
  for (const [name, value] of Object.entries(values)) form.setValue(name as 'name', value as string);
};

/**
 * The conditions get narrower from row to row: the select needs the game features and the avatar
 * switch, and the mascots also need the value 'mascote'. With 'foto' chosen, for example, the
 * select's conditions are met but those of the mascots are not. Choosing 'ludico' sets the store
 * switch, whose row is at [9, 2]; going back to 'foto' leaves the store on.
 */
const avatarRows: PlacedRow[] = [
  partRow('resources', [7, 1], 'vyx.admin.CompetitionFormV2.AvatarSection', GAME),
  switchRow('resources', [7, 2], {
    name: 'avatar_type__enabled',
    customClass: 'Avatar_Type',
    label: 'vyx.admin.CompetitionFormV2.AvatarType',
    help: 'vyx.admin.CompetitionFormV2.AvatarTypeHelp',
    within: [GAME],
  }),
  {
    at: [7, 3],
    element: {
      tab: 'resources',
      type: 'Select',
      name: 'avatar_type__value',
      customClass: 'Avatar_Type__Select',
      label: 'vyx.admin.CompetitionFormV2.AvatarTypeValue',
      options: [
        { value: 'foto', label: 'vyx.admin.CompetitionFormV2.AvatarType.Photograph' },
        { value: 'ludico', label: 'vyx.admin.CompetitionFormV2.AvatarType.Ludic' },
        { value: 'mascote', label: 'vyx.admin.CompetitionFormV2.AvatarType.Mascote' },
      ],
      prerequisites: within(GAME, 'avatar_type__enabled'),
      // Learners buy the parts of a "ludico" avatar in the store, so choosing that avatar also switches on
      // the store.
      onChange: (value, form) => value === 'ludico' && write(form, { enable_orvane_store__enabled: true }),
    },
  },
  {
    at: [7, 4],
    element: {
      tab: 'resources',
      component: Mascots,
      prerequisites: [
        ...within(GAME, 'avatar_type__enabled'),
        { field: 'avatar_type__value', value: 'mascote' },
      ],
    },
  },
  switchRow('resources', [7, 6], {
    name: 'force_avatar__enabled',
    label: 'vyx.admin.CompetitionFormV2.AvatarMandatory',
    help: 'vyx.admin.CompetitionFormV2.AvatarMandatoryHelp',
    within: [GAME, 'avatar_type__enabled'],
  }),
];

/**
 * The switch for users' coins and the percentage both depend on the game features and on
 * `enable_coins__enabled`. The percentage ranges from 0 to 100, both included, and `tooLarge`
 * names the text for a number such as 120. The placeholder '100' is no value: new environments get
 * their 100 from `newEnvironment` or `classicEnvironment`.
 */
const coinRows: PlacedRow[] = [
  partRow('resources', [10, 1], 'vyx.admin.CompetitionFormV2.CoinsSection', GAME),
  switchRow('resources', [10, 2], {
    name: 'enable_coins__enabled',
    label: 'vyx.admin.CompetitionFormV2.CoinsEnable',
    help: 'vyx.admin.CompetitionFormV2.CoinsEnableHelp',
    within: [GAME],
    // Switching coins on also switches on users' coins, which people can then switch off on their
    // own in the next row. Switching coins off writes nothing, so a later switch-on sets users'
    // coins to `true` again, even if they had been off.
    onChange: (value, form) => value === true && write(form, { enable_user_coins__enabled: true }),
  }),
  switchRow('resources', [10, 3], {
    name: 'enable_user_coins__enabled',
    label: 'vyx.admin.CompetitionFormV2.EnableUserCoins',
    help: 'vyx.admin.CompetitionFormV2.EnableUserCoinsHelp',
    within: [GAME, 'enable_coins__enabled'],
  }),
  {
    at: [10, 4],
    element: {
      tab: 'resources',
      type: 'InputNumber',
      name: 'percentage_coins',
      label: 'vyx.admin.CompetitionFormV2.PercentageCoins',
      help: 'vyx.admin.CompetitionFormV2.PercentageCoinsHelp',
      placeholder: '100',
      min: 0,
      max: 100,
      tooLarge: 'vyx.admin.CompetitionFormV2.ValueOverOneHundred',
      prerequisites: within(GAME, 'enable_coins__enabled'),
    },
  },
];

/** Fields for points, coins, avatars, achievements and rankings. */
export const gamificationRows: PlacedRow[] = [
  sectionRow([6, 1], 'vyx.admin.CompetitionFormV2.GamificationSection'),
  switchRow('resources', [6, 2], {
    name: GAME,
    label: 'vyx.admin.CompetitionFormV2.EnableGamification',
  }),
  ...avatarRows,
  partRow('resources', [8, 1], 'vyx.admin.CompetitionFormV2.AchievementsSection', GAME),
  switchRow('resources', [8, 2], {
    name: 'enable_achievements__enabled',
    customClass: 'CompetitionFormV2__InputWithButton',
    label: 'vyx.admin.CompetitionFormV2.EnableAchievementsEnabled',
    help: 'vyx.admin.CompetitionFormV2.EnableAchievementsEnabledHelp',
    within: [GAME],
  }),
  {
    at: [8, 3],
    element: {
      tab: 'resources',
      prerequisites: within(GAME),
      ...editorLink({
        label: 'vyx.admin.CompetitionFormV2.ManageAchievements',
        command: 'achievement/all',
        event: 'Recursos - Gerenciar Conquistas',
        needs: 'enable_achievements__enabled',
      }),
    },
  },
  partRow('resources', [9, 1], 'vyx.admin.CompetitionFormV2.StoreItemsSection', GAME),
  switchRow('resources', [9, 2], {
    name: 'enable_orvane_store__enabled',
    customClass: 'CompetitionFormV2__InputWithButton',
    label: 'vyx.admin.CompetitionFormV2.AvatarEnableItensStore',
    help: 'vyx.admin.CompetitionFormV2.AvatarEnableItensStoreHelp',
    within: [GAME],
  }),
  {
    at: [9, 3],
    element: {
      tab: 'resources',
      prerequisites: within(GAME),
      ...editorLink({
        label: 'vyx.admin.CompetitionFormV2.ManageStoreItems',
        command: 'ItemStoreManagement',
        event: 'Recursos - Gerenciar loja de itens',
        needs: 'enable_orvane_store__enabled',
      }),
    },
  },
  ...coinRows,
  partRow('resources', [11, 1], 'vyx.admin.CompetitionFormV2.RankingSection', GAME),
  switchRow('resources', [11, 2], {
    name: 'enable_ranking__enabled',
    customClass: 'CompetitionFormV2__InputWithButton',
    label: 'vyx.admin.CompetitionFormV2.RankingEnable',
    help: 'vyx.admin.CompetitionFormV2.RankingEnableHelp',
    within: [GAME],
    // Writes the defaults only if all three conditions hold, because they replace whatever the
    // fields contain: a `display_top_users_on_ranking` of 25 would become 10. If rankings are on
    // in `stored`, switching them off and on again therefore keeps the administrator's settings. A
    // missing stored value counts as off. As long as the conditions hold, each switch-on
    // overwrites the fields again, including edits made in between.
    onChange: (value, form, { stored }) =>
      value === true &&
      !stored.enable_ranking__enabled &&
      !rankingsSeenBy(form.getValues()) &&
      write(form, RANKING_DEFAULTS),
  }),
  {
    at: [11, 3],
    element: {
      tab: 'resources',
      prerequisites: within(GAME),
      ...editorLink({
        label: 'vyx.admin.CompetitionFormV2.ManageRanking',
        command: 'ranking/edit',
        event: 'Recursos - Gerenciar Ranking',
        needs: 'enable_ranking__enabled',
      }),
    },
  },
];
