import type { MenuItem } from '../world/environments';

/** A menu item of an environment. The attributes hold its appearance and target. */
export const menuItem = (
  menu_group_id: MenuItem['menu_group_id'],
  menu_item_id: string,
  menu_item_name: string,
  attributes: Record<string, string>,
): MenuItem => ({
  menu_group_id,
  menu_item_id,
  menu_item_name,
  status: true,
  attributes: Object.entries({ type: 'none', ...attributes }).map(([key, value]) => ({ key, value })),
});
