/*
 * Tells two settings editors, the classic one and V2, which of the company's settings to show and
 * with which captions, inputs and conditions. Most entries start from a small preset that fixes
 * visibility and whether there is a value, then add their own texts and input details. Where the
 * editors differ, the properties ending in "Config" apply to V2, and without them V2 mostly uses
 * the shared ones. The final `satisfies` checks that the keys are known setting ids and that the
 * entries fit the interface, while keeping the exact keys in the object's type. The object is
 * plain data: the editors that read it do the showing, hiding and disabling.
 */
import type { InstanceSettingId } from './settingIds';

/**
 * Describes how administrators edit a setting of the company. Properties ending in "Config" are for the V2
 * settings editor. Texts are label keys.
 */
export interface InstanceSettingDescriptor {
  /** caption of the switch; the classic settings editor leaves out settings without a caption */
  label?: string;
  /** by default `label` */
  labelConfig?: string;
  /**
   * Explains the setting to the administrator. `to_email_address` shows both cases: this text is
   * for the classic editor, and its `helpConfig` replaces it in V2. Where `helpConfig` is missing,
   * as in `max_login_tries`, both editors share this one. Some settings, such as
   * `enable_direct_channel`, have neither and so offer no explanation.
   */
  help?: string;
  /** by default `help` */
  helpConfig?: string;
  /**
   * Label key of a heading that goes with the help. Only `enable_two_factor_authentication` has
   * one, and that entry also gives V2 a help text of its own through `helpConfig`.
   */
  helperTitle?: string;
  /**
   * Decides for both editors and is required, so each entry has to settle it; in practice the
   * presets below do. When it is true, `showInEditorConfig: false` can still take the setting out
   * of V2, as for `enable_search_bar`. A true value isn't enough for the classic editor, which
   * also needs a `label`: `enable_tab_user_history` is true here but has only a `labelConfig`, so
   * it appears in V2 alone.
   */
  showInEditor: boolean;
  /** false hides the setting in the V2 settings editor only */
  showInEditorConfig?: boolean;
  /** the setting has a value beside its switch */
  canEditValue: boolean;
  /** kind of input for the value; by default a select box if the setting has options, else a text field */
  type?:
    | 'InputAddress'
    | 'InputEmail'
    | 'InputHours'
    | 'InputNumber'
    | 'InputPassword'
    | 'Select'
    | 'ToggleSwitch';
  /**
   * The choices of a select box: `value` is the code that stands for the choice, `label` is the
   * label key of the text that people read. Even a code that looks like a text, such as `TOTP
   * Google Authenticator`, is not what gets displayed, so rewording belongs in the label. Having
   * options is enough to get a select box: `treatment_for_inative_users` names no `type`, while
   * `avatar_type` states `Select` explicitly with the same effect.
   */
  options?: { label: string; value: string }[];
  /** width of the value's input, in percent of the row */
  gridSize?: number;
  /**
   * Smallest number that the input takes. Each setting of type `InputNumber` states one: 0 for the
   * limits on days, login attempts and minutes, but 1 for `maximum_file_size` and
   * `maximum_file_size_image`, where 0 is therefore not a valid entry. There is no counterpart for
   * an upper limit.
   */
  min?: number;
  /**
   * settings that must be on before people can change this one; otherwise the classic settings editor
   * disables this setting, and the V2 one hides it
   */
  conditionToDisable?: InstanceSettingId[];
  /** further settings that must be on; otherwise the V2 settings editor hides this setting */
  conditionToDisableConfig?: InstanceSettingId[];
  /**
   * Style class for this setting's row, for cases where the usual layout doesn't do.
   * `Help--bottom` is shared by `block_access_on_weekend` and `enable_gesture_language`, while
   * `avatar_type` has a class to itself. The classes are plain strings, so the compiler doesn't
   * notice when a style sheet renames one.
   */
  customClass?: string;
  /**
   * Sample shown while the input is empty. Unlike the other texts it is written out and not a
   * label key: `scheduled_lock`, the only setting that has one, shows `0;0` to hint at two parts
   * separated by a semicolon.
   */
  placeholder?: string;
  /** false shows the value without a switch */
  showInput?: boolean;
}

/**
 * For settings that neither editor offers, though they keep an entry in the list. The entries
 * refer to this one object directly instead of spreading it, so a change made to it at run time
 * would show up in all of them. To bring such a setting into an editor, give it an object of its
 * own, built from one of the presets below, with a caption.
 */
const NEVER_SHOWN = { label: '', showInEditor: false, canEditValue: false };
/**
 * For settings that are just on or off. Entries spread it first and then add their own properties;
 * the order matters, because a later property wins over an earlier one of the same name. It holds
 * no caption, and the compiler doesn't ask for one since `label` is optional. An entry that
 * forgets it silently stays out of the classic editor.
 * `enable_forgot_my_password_button_on_login_page` has only a `labelConfig` and is thus a setting
 * for V2.
 */
const SWITCH = { showInEditor: true, canEditValue: false };
/**
 * For settings with a value beside the switch. Entries usually add a `type` and a `gridSize`;
 * without a `type`, the kind of input follows from the options, so `custom_footer_show` gets a
 * text field of 25 percent and `treatment_for_inative_users` a select box of 75 percent. With
 * `showInput: false`, as in `url_title`, the switch goes away and the value alone remains.
 */
const WITH_VALUE = { showInEditor: true, canEditValue: true };

/** For settings of the learner's profile view, which can be changed only while that view is enabled. */
const OF_PROFILE = {
  ...SWITCH,
  conditionToDisable: ['enable_my_profile_view'],
  conditionToDisableConfig: ['enable_my_profile_view'],
} satisfies InstanceSettingDescriptor;
/**
 * Conditions in V2 for the two ranking settings, `enable_general_ranking` and
 * `enable_ranking_view`, which appear there only while both of these are on. The profile view is
 * repeated here because `enable_ranking_view` spreads `OF_PROFILE` and then sets
 * `conditionToDisableConfig` again, which replaces the list instead of adding to it. In the
 * classic editor, `enable_ranking_view` depends on the profile view alone and
 * `enable_general_ranking` on nothing. The type annotation is needed: without it the array would
 * be `string[]`, which the final `satisfies` rejects.
 */
const RANKING_OF_PROFILE: InstanceSettingId[] = [
  'enable_my_profile_view',
  'enable_flag_to_show_ranking_on_my_profile',
];

/**
 * Describes the company's settings for both settings editors. Settings missing here are neither shown nor
 * changed.
 */
export const instanceSettingsDescriptors = {
  admin_email: NEVER_SHOWN,
  admin_email_2: NEVER_SHOWN,
  allow_exempt_users_access_activities: {
    ...SWITCH,
    label: 'vyx.admin.CompetitionFormV2.PointsTaskUserDispensed',
    help: 'vyx.admin.CompetitionFormV2.PointsTaskUserDispensedHelp',
  },
  allow_late_answer: {
    ...SWITCH,
    label: 'vyx.admin.CompetitionFormV2.PointsTaskOverdueAccess',
    help: 'vyx.admin.CompetitionFormV2.PointsTaskOverdueAccessHelp',
  },
  allow_partial_score: {
    ...SWITCH,
    label: 'vyx.admin.CompetitionFormV2.AllowPartialScore',
    help: 'vyx.admin.CompetitionFormV2.AllowPartialScoreHelp',
  },
  allow_score_for_late_answer: {
    ...SWITCH,
    label: 'vyx.admin.CompetitionFormV2.AllowScoreForLateAnswer',
    help: 'vyx.admin.CompetitionFormV2.AllowScoreForLateAnswerHelp',
  },
  avatar_type: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.instanceFormV2.AvatarType',
    help: 'vyx.admin.instanceSettings.AvatarTypeHelp',
    type: 'Select',
    gridSize: 100,
    options: [
      { value: 'foto', label: 'vyx.admin.instanceSettings.AvatarType.Photograph' },
      { value: 'ludico', label: 'vyx.admin.instanceSettings.AvatarType.Ludic' },
      { value: 'mascote', label: 'vyx.admin.instanceSettings.AvatarType.Mascote' },
    ],
    customClass: 'InstanceFormV2__avatar_type',
  },
  block_access_on_weekend: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableAccessPlatformOnWeekends',
    help: 'vyx.admin.instanceSettings.EnableAccessPlatformOnWeekendsHelp',
    type: 'ToggleSwitch',
    customClass: 'Help--bottom',
  },
  consider_inactive_users_score_in_ranking_group: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.ConsiderInactiveUsersScore',
    help: 'vyx.admin.instanceSettings.ConsiderInactiveUsersScoreHelp',
  },
  create_password_only_by_invitation: NEVER_SHOWN,
  custom_footer_show: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.instanceFormV2.CustomFooterShow',
    help: 'vyx.admin.instanceSettings.CustomFooterShowHelp',
    gridSize: 25,
  },
  days_to_expired_passsword: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.DaysToExpiredPasssword',
    labelConfig: 'vyx.admin.instanceSettings.DaysToRequirePasswordChange',
    help: 'vyx.admin.instanceSettings.DaysToRequirePasswordChangeHelp',
    type: 'InputNumber',
    gridSize: 10,
    min: 0,
  },
  default_password: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.instanceFormV2.DefaultPassword',
    help: 'vyx.admin.instanceSettings.instanceFormV2.DefaultPasswordHelp',
    type: 'InputPassword',
    gridSize: 75,
  },
  display_decimal_numbers_in_the_ranking: {
    ...SWITCH,
    label: 'vyx.admin.CompetitionFormV2.RankingDisplayDecimal',
    help: 'vyx.admin.CompetitionFormV2.RankingDisplayDecimalHelp',
  },
  enable_alert_go_track: {
    ...SWITCH,
    label: 'vyx.admin.CompetitionFormV2.EnableAlertGoTrack',
    help: 'vyx.admin.CompetitionFormV2.EnableAlertGoTrackHelp',
  },
  redirect_to_url_after_auto_register: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.RedirectToUrlAfterAutoRegister',
    labelConfig: 'vyx.admin.instanceSettings.RedirectToUrlAfterSelf-registration',
    help: 'vyx.admin.instanceSettings.RedirectToUrlAfterSelfRegistration.Help',
    type: 'InputAddress',
    gridSize: 70,
    conditionToDisableConfig: ['enable_auto_register_on_login_page'],
  },
  enable_auto_register_on_login_page: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.EnableSelfRegistrationOnloginPage',
    labelConfig: 'vyx.admin.instanceSettings.EnableUserAutoRegistrationTheLoginScreen',
    help: 'vyx.admin.instanceSettings.EnableUserAutoRegistrationTheLoginScreenHelp',
    type: 'InputAddress',
    gridSize: 70,
  },
  enable_briefly_mission_dates: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableBrieflyMissionDates',
  },
  enable_direct_channel: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableDirectChannel',
  },
  enable_display_password_button_on_login_page: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.instanceFormV2.EnableDisplayPasswordButtonOnLoginPage',
    help: 'vyx.admin.instanceSettings.instanceFormV2.EnableDisplayPasswordButtonOnLoginPageHelp',
  },
  enable_orvane_store: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableOrvaneStore',
  },
  enable_external_code_for_activity_screen: NEVER_SHOWN,
  enable_faq: NEVER_SHOWN,
  enable_force_register_language: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableForceRegisterLanguage',
  },
  enable_general_ranking: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableVisualizationGeneralRanking',
    help: 'vyx.admin.instanceSettings.EnableVisualizationGeneralRankingHelp',
    conditionToDisableConfig: RANKING_OF_PROFILE,
  },
  enable_label_maxScore: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableLabelMaxScore',
  },
  enable_mob_version: NEVER_SHOWN,
  enable_new_version_of_administrative_area: NEVER_SHOWN,
  enable_profile_update: {
    ...OF_PROFILE,
    label: 'vyx.admin.instanceSettings.EnableMyProfileUpdate',
    labelConfig: 'vyx.admin.instanceSettings.AllowUserEditRegistrationInformation',
    help: 'vyx.admin.instanceSettings.AllowUserEditRegistrationInformationHelp',
  },
  enable_qrcode_login: NEVER_SHOWN,
  enable_store_transfer: NEVER_SHOWN,
  enable_strong_password: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.instanceFormV2.EnableStrongPassword',
    help: 'vyx.admin.instanceSettings.instanceFormV2.EnableStrongPasswordHelp',
  },
  enable_user_invitation: NEVER_SHOWN,
  enable_water_mark: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.EnableWatermarkActivityPDF',
    help: 'vyx.admin.instanceSettings.EnableWaterMarkHelpV2',
    gridSize: 75,
  },
  enable_water_mark_material_complementary: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.EnablewatermarkSupplementaryMaterialPDF',
    help: 'vyx.admin.instanceSettings.EnableWaterMarkMaterialComplementaryHelpV2',
    gridSize: 75,
  },
  enable_group_ranking_cache: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.GroupRankingCache',
    help: 'vyx.admin.instanceSettings.EnableGroupRankingCacheHelp',
  },
  expire_inactive_session: NEVER_SHOWN,
  extenal_store: NEVER_SHOWN,
  force_fill_field_coins: NEVER_SHOWN,
  force_password_change: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.ForcePasswordChange',
    labelConfig: 'vyx.admin.instanceSettings.RequirePasswordChange',
    help: 'vyx.admin.instanceSettings.RequirePasswordChangeHelp',
  },
  invite_allowed_email_domain_list: NEVER_SHOWN,
  invite_host_domain: NEVER_SHOWN,
  max_login_tries: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.MaxLoginTries',
    labelConfig: 'vyx.admin.instanceSettings.MaxLimitLoginAttempts',
    help: 'vyx.admin.instanceSettings.MaxLimitLoginAttemptsHelp',
    type: 'InputNumber',
    gridSize: 10,
    min: 0,
  },
  randomize_rounds_by_matching_order: NEVER_SHOWN,
  redirect_to_url_after_first_login: NEVER_SHOWN,
  scheduled_lock: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.EnableAccessPlatformOnlyWithinDefinedPeriod',
    help: 'vyx.admin.instanceSettings.ScheduledLockHelpV2',
    type: 'InputHours',
    gridSize: 20,
    placeholder: '0;0',
  },
  set_user_blocked_in_minutes: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.SetUserBlockedInMinutes',
    labelConfig: 'vyx.admin.instanceSettings.MaximumMinutesLimitBlockingUser',
    help: 'vyx.admin.instanceSettings.MaximumMinutesLimitBlockingUserHelp',
    type: 'InputNumber',
    gridSize: 10,
    min: 0,
  },
  show_console: NEVER_SHOWN,
  show_round_datetime_in_track_screen: NEVER_SHOWN,
  show_system_notifications: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.ShowSystemNotifications',
    showInEditorConfig: false,
  },
  store_min_of_coins_to_transfer: NEVER_SHOWN,
  support_chat_token: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.SupportFreshDesk',
    help: 'vyx.admin.instanceSettings.SupportFreshDeskHelp',
    gridSize: 75,
  },
  support_chat_token_riridoVid: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.SupportChatTokenRiridoVid',
    labelConfig: 'vyx.admin.instanceSettings.FreshChat',
    help: 'vyx.admin.instanceSettings.FreshChatHelp',
    gridSize: 75,
  },
  system_content_url: NEVER_SHOWN,
  system_photo_maxsize: NEVER_SHOWN,
  system_photo_valid_extensions: NEVER_SHOWN,
  url_title: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.instanceFormV2.UrlTitle',
    gridSize: 25,
    showInput: false,
  },
  url_to_redirect_after_leaving: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.UrlToRedirectAfterLogoff',
    help: 'vyx.admin.instanceSettings.UrlToRedirectAfterLogoffHelp',
    type: 'InputAddress',
    gridSize: 75,
  },
  to_email_address: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.EmailAddress',
    help: 'vyx.admin.instanceSettings.EmailAddressHelp',
    helpConfig: 'vyx.admin.instanceSettings.EmailAddressHelpV2',
    type: 'InputEmail',
    gridSize: 70,
  },
  to_email_displayname: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.NamePlatform',
    help: 'vyx.admin.instanceSettings.NamePlatformHelp',
    gridSize: 70,
  },
  enable_expanded_view: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableExpandedView',
    showInEditorConfig: false,
  },
  treatment_for_inative_users: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.instanceFormV2.treatmentForInativeUsers',
    help: 'vyx.admin.instanceSettings.instanceFormV2.treatmentForInativeUsersHelp',
    gridSize: 75,
    options: [
      { value: 'delete', label: 'vyx.admin.instanceSettings.treatmentForInativeUsers.delete' },
      { value: 'hide', label: 'vyx.admin.instanceSettings.treatmentForInativeUsers.hide' },
    ],
  },
  period_to_treate_inative_users: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.instanceFormV2.periodToTreateInativeUsers',
    help: 'vyx.admin.instanceSettings.instanceFormV2.periodToTreateInativeUsersHelp',
    type: 'InputNumber',
    gridSize: 10,
    min: 0,
  },
  system_force_user_confirm_email_address: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableSystemForceUserConfirmEmailAddress',
    help: 'vyx.admin.instanceSettings.EnableSystemForceUserConfirmEmailAddressHelp',
  },
  allow_user_delete_their_account: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.AllowUserDeleteTheirAccount',
    labelConfig: 'vyx.admin.instanceSettings.instanceFormV2.AllowUserDeleteTheirAccount',
    help: 'vyx.admin.instanceSettings.instanceFormV2.AllowUserDeleteTheirAccountHelp',
  },
  enable_progress_in_menu: {
    ...SWITCH,
    label: 'enable.progress.in.menu',
    showInEditorConfig: false,
  },
  enable_two_factor_authentication: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.enableTwoFactorAuthentication',
    help: 'vyx.admin.instanceSettings.enableTwoFactorAuthenticationHelper',
    helpConfig: 'vyx.admin.instanceSettings.enableTwoFactorAuthenticationHelp',
    helperTitle: 'vyx.admin.instanceSettings.enableTwoFactorAuthenticationHelperTitle',
    gridSize: 100,
    options: [
      { value: 'OTP', label: 'vyx.admin.instanceSettings.enableTwoFactorAuthentication.OTP' },
      {
        value: 'TOTP Google Authenticator',
        label: 'vyx.admin.instanceSettings.enableTwoFactorAuthentication.TOTP',
      },
      {
        value: 'TOTP Microsoft Authenticator',
        label: 'vyx.admin.instanceSettings.enableTwoFactorAuthentication.TOTPMicrosoft',
      },
    ],
  },
  enable_send_validation_fields_in_self_registration: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.enableSendingValidationFieldsInSelfRegistration',
  },
  enable_my_profile_view: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableMyProfileView',
    labelConfig: 'vyx.admin.instanceSettings.ViewMyProfile',
    help: 'vyx.admin.instanceSettings.EnableMyProfileView.Help',
    helpConfig: 'vyx.admin.instanceSettings.EnableMyProfileView.HelpV2',
  },
  enable_ranking_view: {
    ...OF_PROFILE,
    label: 'vyx.admin.instanceSettings.EnableRankingView',
    labelConfig: 'vyx.admin.instanceSettings.EnablePositionView',
    help: 'vyx.admin.instanceSettings.EnablePositionViewHelp',
    conditionToDisableConfig: RANKING_OF_PROFILE,
  },
  enable_points_view: {
    ...OF_PROFILE,
    label: 'vyx.admin.instanceSettings.EnablePointsView',
    labelConfig: 'vyx.admin.instanceSettings.EnablePointsViewUser',
    help: 'vyx.admin.instanceSettings.EnablePointsViewUserHelp',
  },
  enable_coins_view: {
    ...OF_PROFILE,
    label: 'vyx.admin.instanceSettings.EnableCoinsView',
    labelConfig: 'vyx.admin.instanceSettings.EnableCoinsViewUser',
    help: 'vyx.admin.instanceSettings.EnableCoinsViewUserHelp',
  },
  enable_skills_view: {
    ...OF_PROFILE,
    label: 'vyx.admin.instanceSettings.EnableSkillsView',
    showInEditorConfig: false,
  },
  enable_achievements_view: {
    ...OF_PROFILE,
    label: 'vyx.admin.instanceSettings.EnableAchievementsView',
    labelConfig: 'vyx.admin.instanceSettings.EnableAchievementsViewing',
    help: 'vyx.admin.instanceSettings.EnableAchievementsViewingHelp',
  },
  enable_blog_preview: {
    ...OF_PROFILE,
    label: 'vyx.admin.instanceSettings.EnableBlogPreview',
    labelConfig: 'vyx.admin.instanceSettings.ViewBlog',
    help: 'vyx.admin.instanceSettings.ViewBlogHelp',
  },
  enable_tab_track_view: {
    ...OF_PROFILE,
    label: 'vyx.admin.instanceSettings.EnableTabTrackView',
    help: 'vyx.admin.instanceSettings.EnableTabTrackViewHelp',
  },
  enable_gesture_language: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableGestureLanguage',
    labelConfig: 'vyx.admin.instanceSettings.instanceFormV2.EnableGestureLanguage',
    help: 'vyx.admin.instanceSettings.EnableGestureLanguageHelp',
    customClass: 'Help--bottom',
  },
  enable_search_bar: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.SearchBar',
    showInEditorConfig: false,
  },
  enable_plugin_tab: NEVER_SHOWN,
  maximum_file_size: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.MaximumFileSize',
    labelConfig: 'vyx.admin.instanceSettings.MaximumFileSizeForMedia',
    help: 'vyx.admin.instanceSettings.MaximumFileSizeHelp',
    helpConfig: 'vyx.admin.instanceSettings.MaximumFileSizeHelpV2',
    type: 'InputNumber',
    gridSize: 5,
    min: 1,
  },
  maximum_file_size_image: {
    ...WITH_VALUE,
    label: 'vyx.admin.instanceSettings.MaximumFileSizeImage',
    labelConfig: 'vyx.admin.instanceSettings.MaximumFileSizeForImage',
    help: 'vyx.admin.instanceSettings.MaximumFileSizeForImageHelp',
    type: 'InputNumber',
    gridSize: 5,
    min: 1,
  },
  enable_my_profile_v2: {
    ...SWITCH,
    label: 'vyx.admin.instanceSettings.EnableMypProfileV2',
    showInEditorConfig: false,
  },
  enable_report_screen_v2: NEVER_SHOWN,
  enable_new_settings_screen: NEVER_SHOWN,
  enable_new_environment_screen: NEVER_SHOWN,
  enable_tab_competition_view: {
    ...OF_PROFILE,
    label: 'vyx.admin.instanceSettings.ShowEnvironmentsTab',
    help: 'vyx.admin.instanceSettings.ShowEnvironmentsTabHelp',
  },
  enable_forgot_my_password_button_on_login_page: {
    ...SWITCH,
    labelConfig: 'vyx.admin.instanceSettings.EnableForgotMyPasswordButtonOnLoginPage',
    helpConfig: 'vyx.admin.instanceSettings.EnableForgotMyPasswordButtonOnLoginPageHelp',
  },
  enable_button_change_customer_on_login_page: {
    ...SWITCH,
    labelConfig: 'vyx.admin.instanceSettings.EnableButtonChangeCustomerOnLoginPage',
    helpConfig: 'vyx.admin.instanceSettings.EnableButtonChangeCustomerOnLoginPageHelp',
  },
  enable_tab_user_history: {
    ...OF_PROFILE,
    labelConfig: 'vyx.admin.instanceSettings.ShowUsertHistoryTab',
    helpConfig: 'vyx.admin.instanceSettings.ShowUsertHistoryTabHelp',
  },
} satisfies Partial<Record<InstanceSettingId, InstanceSettingDescriptor>>;
