import { mayOpen } from '~/core/addresses/addresses';
import type { MenuItem } from '~/core/environment/menu';
import type { Place } from '../places';

export type ChoiceList = 'tracks' | 'environments';

interface MenuEntry {
  /** Translation key of the entry's text. */
  label: string;
  icon: string;
  /** Target of a press: a page, a list, the item's own address or the help. */
  opens: { place: Place } | { list: ChoiceList } | 'ownAddress' | 'help';
  /** The entry is current if the page's address contains this text. */
  baseRoute?: string;
  /** Id of the entry's button in the bottom bar. */
  navbarFooterId?: string;
}

/** Entries for the items of an environment's menus, by the items' ids. */
const MENU_ENTRIES: Record<string, MenuEntry> = {
  mission: {
    label: 'vyx.ui.missions',
    icon: 'custom-mission-outline',
    opens: { place: 'modules' },
    baseRoute: '/track',
    navbarFooterId: 'NavbarFooter__track',
  },
  ranking: {
    label: 'vyx.ui.leaderboard',
    icon: 'custom-leaderboard-outline',
    opens: { place: 'ranking' },
    baseRoute: '/leaderboard',
    navbarFooterId: 'NavbarFooter__leaderboard',
  },
  store_items: {
    label: 'vyx.ui.store',
    icon: 'custom-store-outline',
    opens: { place: 'store' },
    baseRoute: '/store',
    navbarFooterId: 'NavbarFooter__store',
  },
  achievement: {
    label: 'vyx.ui.achievements',
    icon: 'custom-achievement-outline',
    opens: { place: 'achievements' },
    baseRoute: '/achievements',
    navbarFooterId: 'NavbarFooter__achievements',
  },
  profile: {
    label: 'vyx.ui.profile',
    icon: 'custom-profile-outline',
    opens: { place: 'home' },
    baseRoute: '/home',
    navbarFooterId: 'NavbarFooter__home',
  },
  blog: { label: 'vyx.track.blog', icon: 'book-open', opens: { place: 'blog' }, baseRoute: '/blog' },
  best_practice_channel: {
    label: 'vyx.track.Best.Practices.Channel',
    icon: 'book-open',
    opens: { place: 'bestPractices' },
    baseRoute: '/bestpracticeschannel',
  },
  direct_channel: {
    label: 'vyx.track.directchannel',
    icon: 'comments',
    opens: { place: 'directChannel' },
    baseRoute: '/directchannel',
  },
  track: { label: 'vyx.leade.track', icon: 'map', opens: { list: 'tracks' } },
  complementary_material: { label: 'vyx.ui.materials', icon: 'book', opens: { place: 'materials' } },
  avatar: { label: 'vyx.ui.avatar', icon: 'user', opens: { place: 'avatar' } },
  trial_send_invitations: {
    label: 'vyx.ui.SendInvitations',
    icon: 'user-plus',
    opens: { place: 'invitations' },
    baseRoute: '/invitations',
  },
  help: { label: 'vyx.ui.help', icon: 'question-circle', opens: 'help' },
  competition: { label: 'vyx.ui.competitions', icon: 'map', opens: { list: 'environments' } },
  custom_menu_item_1: { label: 'vyx.ui.customButton1', icon: 'external-link-alt', opens: 'ownAddress' },
  custom_menu_item_2: { label: 'vyx.ui.customButton2', icon: 'external-link-alt', opens: 'ownAddress' },
  custom_menu_item_3: { label: 'vyx.ui.customButton3', icon: 'external-link-alt', opens: 'ownAddress' },
};

export type OfferedItem = MenuItem & { entry: MenuEntry };

const leadsSomewhere = ({ opens }: MenuEntry, { attributes: { externalLinkUrl } }: MenuItem) =>
  opens !== 'ownAddress' || (Boolean(externalLinkUrl) && mayOpen(externalLinkUrl!));

export const entryOf = (menuItemId: string): MenuEntry | undefined => MENU_ENTRIES[menuItemId];

/**
 * Adds text, icon and target to each menu item. Leaves out unknown items and links without a usable address.
 */
export const offeredItems = (items: MenuItem[]): OfferedItem[] =>
  items.flatMap((item) => {
    const entry = MENU_ENTRIES[item.menu_item_id];
    return entry && leadsSomewhere(entry, item) ? [{ ...item, entry }] : [];
  });

/** An item of the fixed menus, which appear in environments without a menu of their own. */
export const fixedItem = (menu_item_id: string): MenuItem => ({
  menu_group_id: 'bottom_menu_app',
  menu_item_id,
  menu_item_name: '',
  status: true,
  attributes: {},
});
