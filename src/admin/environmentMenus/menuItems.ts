import { mapValues, omitBy, sortBy } from 'es-toolkit';
import type { CompetitionMenuItem } from '~/core/environment/menu';
import { defineLoad } from '~/core/requests/defineLoad';
import { selectCompetitionSettingsFormValues, selectInstanceSettingEnabled } from '~/core/settings';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { MENU_GROUPS, MENU_ITEM_SETTINGS, type MenuGroupId } from '~/data/menus';
import { defaultMenuItems } from '../environments/environmentSaves';
import { isSame } from '../kit/form/isSame';

type Id = string | number;

/** A menu entry that administrators can add to any of the menus. */
interface CatalogueItem {
  competition_menu_item_id: string;
  name: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    competitionMenuItems__inEditor: ListBody<CompetitionMenuItem>;
    competitionMenuItemCatalogue: ListBody<CatalogueItem>;
  }
}

/** The service names menu entries in this language. `useItemName` translates them. */
const params = { languageId: 'pt-BR' };

export const itemsRequest = (customerId: Id, competitionId: Id) => ({
  url: `/${customerId}/competitions/${competitionId}/menu/items`,
  params,
});

export const loadEditedMenuItems = defineLoad({
  entity: 'competitionMenuItems__inEditor',
  request: (customerId: Id, competitionId: Id) => ({
    ...itemsRequest(customerId, competitionId),
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

export const loadMenuItemCatalogue = defineLoad({
  entity: 'competitionMenuItemCatalogue',
  request: (customerId: Id) => ({
    url: `/${customerId}/competitions/menu/items`,
    params,
    shouldCamelizeKeys: false,
  }),
});

/** Look, place and address of a menu entry. The service stores all values as texts. */
export type ItemAttributes = Record<string, string>;

/** A menu entry in the form. */
export interface EditedItem {
  menu_item_id: string;
  name: string;
  /** whether the menu shows the entry */
  status: boolean;
  /** true for entries chosen since the form was opened */
  isNewChoice?: boolean;
  attributes: ItemAttributes;
}

/** Attributes of a new menu entry, and defaults for attributes that are not stored. */
const START_ATTRIBUTES: ItemAttributes = {
  type: 'none',
  url: '',
  width: '100',
  height: '100',
  color: '333333',
  colorText: 'FFFFFF',
  gradient1: 'FFFFFF',
  gradient2: '333333',
  gradientText: '999999',
  openExternalLinkOnNewTab: 'true',
  externalLinkUrl: '',
};

/**
 * The company's own entries lead to an address that it chooses. Learners don't see them without an address.
 */
export const isOwnEntry = ({ menu_item_id }: EditedItem) => menu_item_id.includes('custom_menu_item');

/** Entries without a place come last, as in the learners' menus. */
const placeOf = ({ attributes }: EditedItem) => {
  const place = Number.parseFloat(attributes.order ?? '');
  return Number.isNaN(place) ? Number.POSITIVE_INFINITY : place;
};

/**
 * Default `type` of menu entries: "theme" shows a picture from the theme, "none" only the text. Companies
 * with the V2 environment screens start with "none".
 */
export const plainType = (state: StoreState) =>
  selectInstanceSettingEnabled(state, 'enable_new_environment_screen') ? 'none' : 'theme';

/** Menu entries that lead nowhere until their setting in `MENU_ITEM_SETTINGS` is on. */
const NEED_SETTING = ['direct_channel', 'blog', 'complementary_material'];

/** The setting that an entry needs, if it is off in the environment. */
export function missingSettingOf(menu_item_id: string, state: StoreState): string | undefined {
  if (!NEED_SETTING.includes(menu_item_id)) return;
  const settingId = MENU_ITEM_SETTINGS[menu_item_id];
  const isOn = selectCompetitionSettingsFormValues(state)[`${settingId}__enabled`] === true;
  return isOn ? undefined : settingId;
}

const APP_DEFAULTS = 5;

/**
 * The stored entries of an environment's menus. If none are stored, the usual ones, of which those whose
 * setting is off are not chosen: choosing them switches the setting on.
 */
function storedItems(state: StoreState): CompetitionMenuItem[] {
  const stored = selectResults(state, 'competitionMenuItems__inEditor');
  if (stored.length > 0) return stored;
  const usual = defaultMenuItems(plainType(state));
  const ofApp = usual.filter(({ menu_group_id }) => menu_group_id === MENU_GROUPS.BOTTOM_MENU_APP);
  return usual
    .filter((item) => !ofApp.includes(item) || ofApp.indexOf(item) < APP_DEFAULTS)
    .map((item) => ({ ...item, status: !missingSettingOf(item.menu_item_id, state) }));
}

/** The entries of one menu, followed by those that could be added to it. */
export function itemsOfMenu(state: StoreState, group: MenuGroupId): EditedItem[] {
  const catalogue = selectResults(state, 'competitionMenuItemCatalogue');
  const nameOf = (id: string) =>
    catalogue.find(({ competition_menu_item_id }) => competition_menu_item_id === id)?.name;
  const own = storedItems(state).filter(({ menu_group_id }) => menu_group_id === group);
  const others = catalogue.filter((entry) =>
    own.every(({ menu_item_id }) => menu_item_id !== entry.competition_menu_item_id),
  );
  return [
    ...own.map(({ menu_item_id, menu_item_name, status, attributes }) => ({
      menu_item_id,
      name: menu_item_name || nameOf(menu_item_id) || menu_item_id,
      status: status === true,
      attributes: Object.fromEntries((attributes ?? []).map(({ key, value }) => [key, String(value ?? '')])),
    })),
    ...others.map(({ competition_menu_item_id, name }) => ({
      menu_item_id: competition_menu_item_id,
      name,
      status: false,
      attributes: {},
    })),
  ].map((item, place) => {
    const isNew = Object.keys(item.attributes).length === 0;
    return isNew ? { ...item, attributes: { ...START_ATTRIBUTES, order: String(place + 1) } } : item;
  });
}

export const inOrder = (items: EditedItem[]) => sortBy(items, [placeOf]);

const recordOf = (item: EditedItem, menu_group_id: MenuGroupId) => ({
  id: item.menu_item_id,
  label: item.name,
  name: item.name,
  parentId: null,
  order: placeOf(item),
  competition_menu_item_id: item.menu_item_id,
  menu_item_id: item.menu_item_id,
  menu_item_name: item.name,
  menu_group_id,
  status: item.status,
  attributes: Object.entries(item.attributes).map(([key, value]) => ({ key, value })),
});

export type MenuValues = Record<MenuGroupId, EditedItem[]>;

/** The entries of all menus, as the service stores them. Unchanged menus keep their stored entries. */
export function itemsToStore(menus: MenuValues, state: StoreState): object[] {
  const changed = Object.values(MENU_GROUPS).filter(
    (group) => !isSame(menus[group], itemsOfMenu(state, group)),
  );
  return [
    ...storedItems(state).filter(({ menu_group_id }) => !changed.includes(menu_group_id)),
    ...changed.flatMap((group) => menus[group].map((item) => recordOf(item, group))),
  ];
}

/** Attributes that the dialog for a menu entry shows, with defaults for those that are not stored. */
export const shownAttributes = (attributes: ItemAttributes): ItemAttributes => ({
  ...START_ATTRIBUTES,
  type: 'theme',
  ...omitBy(mapValues(attributes, String), (value) => value === ''),
});
