import type { PermissionId } from './permissionEditorCommands';
import type { CompetitionSettingId } from './settingIds';

export const MENU_GROUPS = {
  TOP_MENU: 'top_menu',
  LEFT_MENU: 'left_menu',
  BOTTOM_MENU_APP: 'bottom_menu_app',
} as const;

export type MenuGroupId = (typeof MENU_GROUPS)[keyof typeof MENU_GROUPS];

/** For some menu items, the environment's setting that must be on. All other items always show. */
export const MENU_ITEM_SETTINGS: Record<string, CompetitionSettingId> = {
  ranking: 'enable_ranking',
  store_items: 'enable_orvane_store',
  blog: 'enable_blog',
  best_practice_channel: 'enable_best_practices_channel',
  complementary_material: 'show_custom_menu',
  achievement: 'enable_achievements',
  direct_channel: 'enable_direct_channel',
  profile: 'enable_my_profile_view',
};

/**
 * For some menu items, the permission that an administrator needs to see the item. All other items are for
 * everybody.
 */
export const MENU_ITEM_RIGHTS: Record<string, PermissionId> = {
  trial_send_invitations: 'UserManagement',
};
