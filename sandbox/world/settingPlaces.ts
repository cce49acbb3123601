/** Groups of settings, each with its position and the ids of its settings. */
type Groups = [group: string, order: number, ...settings: string[]][];

/** Groups of settings in the classic settings editor. */
const FIRST: Groups = [
  [
    'vyx.admin.settings.group.platformAccess',
    1,
    'block_access_on_weekend',
    'scheduled_lock',
    'url_to_redirect_after_leaving',
    'max_login_tries',
    'set_user_blocked_in_minutes',
    'default_password',
    'enable_strong_password',
    'force_password_change',
    'days_to_expired_passsword',
    'enable_two_factor_authentication',
  ],
  [
    'vyx.admin.settings.group.loginPage',
    2,
    'url_title',
    'custom_footer_show',
    'enable_display_password_button_on_login_page',
  ],
  [
    'vyx.admin.settings.group.autoRegister',
    3,
    'enable_auto_register_on_login_page',
    'redirect_to_url_after_auto_register',
    'enable_send_validation_fields_in_self_registration',
    'system_force_user_confirm_email_address',
    'enable_force_register_language',
  ],
  ['vyx.admin.settings.group.avatar', 4, 'avatar_type'],
  [
    'vyx.admin.settings.group.activity',
    5,
    'allow_late_answer',
    'allow_score_for_late_answer',
    'allow_partial_score',
    'allow_exempt_users_access_activities',
    'enable_water_mark',
    'enable_water_mark_material_complementary',
  ],
  ['vyx.admin.settings.group.track', 6, 'enable_alert_go_track', 'enable_briefly_mission_dates'],
  ['vyx.admin.settings.group.maxFileSize', 7, 'maximum_file_size', 'maximum_file_size_image'],
  [
    'vyx.admin.settings.group.notification',
    8,
    'show_system_notifications',
    'to_email_displayname',
    'to_email_address',
  ],
  [
    'vyx.admin.settings.group.general',
    9,
    'enable_expanded_view',
    'enable_progress_in_menu',
    'enable_search_bar',
    'enable_orvane_store',
    'enable_direct_channel',
    'enable_gesture_language',
  ],
  [
    'vyx.admin.settings.group.ranking',
    10,
    'enable_general_ranking',
    'enable_label_maxScore',
    'display_decimal_numbers_in_the_ranking',
    'consider_inactive_users_score_in_ranking_group',
    'enable_group_ranking_cache',
  ],
  [
    'vyx.admin.settings.group.myprofile',
    11,
    'enable_my_profile_view',
    'enable_my_profile_v2',
    'enable_profile_update',
    'enable_points_view',
    'enable_coins_view',
    'enable_skills_view',
    'enable_achievements_view',
    'enable_ranking_view',
    'enable_blog_preview',
    'enable_tab_track_view',
    'enable_tab_competition_view',
  ],
  [
    'vyx.admin.settings.group.UserRemoval',
    12,
    'allow_user_delete_their_account',
    'treatment_for_inative_users',
    'period_to_treate_inative_users',
  ],
  ['vyx.admin.settings.group.chatsuportV2', 13, 'support_chat_token', 'support_chat_token_riridoVid'],
];

/**
 * Groups of settings in the V2 settings editor, keyed by the number of the editor's tab: 1 general, 2
 * appearance, 3 security.
 */
const SECOND: Record<number, Groups> = {
  1: [
    ['vyx.admin.settings.group.avatar', 1, 'avatar_type'],
    [
      'vyx.admin.settings.group.UserProfileConfiguration',
      3,
      'enable_my_profile_view',
      'enable_profile_update',
      'enable_points_view',
      'enable_coins_view',
      'enable_achievements_view',
      'enable_ranking_view',
      'enable_general_ranking',
      'enable_blog_preview',
      'enable_tab_track_view',
      'enable_tab_competition_view',
      'enable_tab_user_history',
    ],
    [
      'vyx.admin.settings.group.ranking',
      4,
      'enable_label_maxScore',
      'display_decimal_numbers_in_the_ranking',
      'consider_inactive_users_score_in_ranking_group',
      'enable_group_ranking_cache',
    ],
    [
      'vyx.admin.settings.group.activity',
      5,
      'allow_late_answer',
      'allow_score_for_late_answer',
      'allow_partial_score',
      'allow_exempt_users_access_activities',
      'enable_water_mark',
      'enable_water_mark_material_complementary',
    ],
    ['vyx.admin.settings.group.track', 6, 'enable_alert_go_track', 'enable_briefly_mission_dates'],
    ['vyx.admin.settings.group.maxFileSize', 7, 'maximum_file_size', 'maximum_file_size_image'],
    ['vyx.admin.settings.group.notification', 8, 'to_email_displayname', 'to_email_address'],
    ['vyx.admin.settings.group.accessibility', 9, 'enable_gesture_language'],
    ['vyx.admin.settings.group.chatsuportV2', 10, 'support_chat_token', 'support_chat_token_riridoVid'],
    ['vyx.admin.settings.group.general', 11, 'enable_orvane_store', 'enable_direct_channel'],
  ],
  2: [['vyx.admin.settings.group.general', 2, 'url_title', 'custom_footer_show']],
  3: [
    [
      'vyx.admin.settings.group.platformAccess',
      1,
      'block_access_on_weekend',
      'scheduled_lock',
      'url_to_redirect_after_leaving',
    ],
    [
      'vyx.admin.settings.group.Authentication',
      2,
      'max_login_tries',
      'set_user_blocked_in_minutes',
      'enable_two_factor_authentication',
    ],
    [
      'vyx.admin.settings.group.PasswordPolicies',
      3,
      'default_password',
      'enable_strong_password',
      'force_password_change',
      'days_to_expired_passsword',
    ],
    [
      'vyx.admin.settings.group.loginPage',
      4,
      'enable_display_password_button_on_login_page',
      'enable_forgot_my_password_button_on_login_page',
      'enable_button_change_customer_on_login_page',
    ],
    [
      'vyx.admin.settings.group.autoRegister',
      5,
      'enable_auto_register_on_login_page',
      'redirect_to_url_after_auto_register',
      'enable_send_validation_fields_in_self_registration',
      'system_force_user_confirm_email_address',
      'enable_force_register_language',
    ],
    [
      'vyx.admin.settings.group.UserRemoval',
      6,
      'allow_user_delete_their_account',
      'treatment_for_inative_users',
      'period_to_treate_inative_users',
    ],
  ],
};

/**
 * Lists the id of each setting with its place in an editor. `placeOf` creates the place from the setting's
 * group and its position in the group.
 */
const placed = <Place extends object>(
  groups: Groups,
  placeOf: (group: string, groupOrder: number, order: number) => Place,
) =>
  groups.flatMap(([group, groupOrder, ...settings]) =>
    settings.map((id, index): [string, Place] => [id, placeOf(group, groupOrder, index + 1)]),
  );

/**
 * Built once when the module loads, so later lookups don't search the lists. The position in a
 * group comes from the order of the ids in the list and starts at 1: `scheduled_lock` gets
 * `group_order` 1 and `order` 2. Moving an id within `FIRST` therefore changes its place and that
 * of its neighbours. An id listed twice would keep only its last place.
 */
const first = new Map(placed(FIRST, (group, group_order, order) => ({ group, group_order, order })));
/**
 * `Object.entries` gives the tab as text, so it is turned back into a number. The tab is needed
 * beside the group, because the general group occurs in tab 1 with position 11 and in tab 2 with
 * position 2. The field names differ from those in `first`, so `placeOfSetting` can merge both
 * places without overwriting: `max_login_tries` has `order` 4 there, and here `tab_config` 3,
 * `order_group_config` 2 and `order_config` 1. A setting in one editor, such as
 * `enable_tab_user_history`, gets only that editor's fields, and an unknown id gives an empty
 * object. Ids must match exactly, including upper and lower case.
 */
const second = new Map(
  Object.entries(SECOND).flatMap(([tab, groups]) =>
    placed(groups, (group_config, order_group_config, order_config) => ({
      tab_config: Number(tab),
      group_config,
      order_group_config,
      order_config,
    })),
  ),
);

/** Position of a setting in both settings editors. */
export const placeOfSetting = (id: string) => ({ ...first.get(id), ...second.get(id) });
