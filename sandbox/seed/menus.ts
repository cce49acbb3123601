import type { MenuItem } from '../world/environments';

/** An entry of one of an environment's menus; the attributes say how it looks and where it leads. */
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
