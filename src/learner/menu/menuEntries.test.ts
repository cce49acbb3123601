/*
 * Passes menu items one at a time through the filter that decides what menus offer, and checks
 * whether each is kept or dropped.
 */
import { expect, test } from 'vitest';
import type { MenuItem } from '~/core/environment/menu';
import { offeredItems } from './menuEntries';

const item = (menu_item_id: string, externalLinkUrl?: string): MenuItem => ({
  menu_group_id: 'left_menu',
  menu_item_id,
  menu_item_name: '',
  status: true,
  attributes: { externalLinkUrl },
});

// For the custom items the address decides: the same id is kept with a web address and dropped
// with a script address.
test.each<[string, MenuItem, boolean]>([
  ['a screen', item('blog'), true],
  ['a list to choose from', item('competition'), true],
  ['an address of the web', item('custom_menu_item_1', 'https://example.com'), true],
  ['an address that would run something', item('custom_menu_item_1', 'javascript:alert(1)'), false],
  ['no address at all', item('custom_menu_item_2'), false],
  ['an unknown item', item('fax'), false],
])('menus offer %s: %o, %s', (_, menuItem, isOffered) => {
  expect(offeredItems([menuItem])).toHaveLength(isOffered ? 1 : 0);
});
