import { expect, test, vi } from 'vitest';
import type { MenuItem } from '~/core/environment/menu';
import { offeredItems } from './menuEntries';

const routes = vi.hoisted(() => ({ ROUTES: [] as { path: string }[] }));
vi.mock('~/shell/routes', () => routes);

const item = (menu_item_id: string, externalLinkUrl?: string): MenuItem => ({
  menu_group_id: 'left_menu',
  menu_item_id,
  menu_item_name: '',
  status: true,
  attributes: { externalLinkUrl },
});

test.each<[string, string[], MenuItem, boolean]>([
  ['a screen that is there', ['/competition/:competitionId/blog'], item('blog'), true],
  ['a screen that is not there yet', ['/competition/:competitionId'], item('blog'), false],
  ['a list to choose from', [], item('competition'), true],
  ['an address of the web', [], item('custom_menu_item_1', 'https://example.com'), true],
  ['an address that would run something', [], item('custom_menu_item_1', 'javascript:alert(1)'), false],
  ['no address at all', [], item('custom_menu_item_2'), false],
  ['an item that nobody knows', [], item('fax'), false],
])('menus offer %s: %s, %o, %s', (_, paths, menuItem, isOffered) => {
  routes.ROUTES = paths.map((path) => ({ path }));
  expect(offeredItems([menuItem])).toHaveLength(isOffered ? 1 : 0);
});
