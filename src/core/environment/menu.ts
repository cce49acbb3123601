import { createSelector } from '@reduxjs/toolkit';
import { sortBy } from 'es-toolkit';
import { MENU_GROUPS, MENU_ITEM_RIGHTS, MENU_ITEM_SETTINGS, type MenuGroupId } from '~/data/menus';
import type { CompetitionSettingId, InstanceSettingId } from '~/data/settingIds';
import { defineLoad } from '../requests/defineLoad';
import {
  type SettingsMap,
  selectCompetitionSettingEnabled,
  selectCompetitionSettings,
  selectInstanceSettingEnabled,
  selectInstanceSettings,
} from '../settings';
import { clearEntity, selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** An item in one of an environment's menus. */
export interface CompetitionMenuItem {
  menu_group_id: MenuGroupId;
  menu_item_id: string;
  menu_item_name: string;
  /** whether the item is shown */
  status: boolean;
  attributes: { key: string; value: string }[] | null;
}

/** Values by name, such as `order`, `type`, `url`, `color` and `externalLinkUrl`. */
type MenuItemAttributes = Record<string, string | undefined>;

export type MenuItem = Omit<CompetitionMenuItem, 'attributes'> & { attributes: MenuItemAttributes };

declare module '../store/entityBodies' {
  interface EntityBodies {
    competitionMenuItems: ListBody<CompetitionMenuItem>;
  }
}

/**
 * Requests the items' names in Portuguese. Screens do not show these names, but translations of their own.
 */
const params = { languageId: 'pt-BR' };

export const loadCompetitionMenuItems = defineLoad({
  entity: 'competitionMenuItems',
  request: (customerId: Id, competitionId: Id) => ({
    url: `/${customerId}/competitions/${competitionId}/menu/items`,
    isPersistent: true,
    params,
    shouldCamelizeKeys: false,
  }),
});

export const clearCompetitionMenuItems = () => clearEntity('competitionMenuItems');

/** Items without a valid order come last. */
function placeOf({ attributes }: MenuItem): number {
  const place = Number.parseFloat(attributes.order ?? '');
  return Number.isNaN(place) ? Number.POSITIVE_INFINITY : place;
}

/** The active items of all menus, sorted. */
export const selectMenuItems = createSelector(
  [(state: StoreState) => selectResults(state, 'competitionMenuItems')],
  (items): MenuItem[] => {
    const active = items.filter(({ status }) => status);
    const readable = active.map((item) => ({
      ...item,
      attributes: Object.fromEntries((item.attributes ?? []).map(({ key, value }) => [key, value])),
    }));
    return sortBy(readable, [placeOf]);
  },
);

type Settings = SettingsMap<CompetitionSettingId | InstanceSettingId>;

/**
 * Returns the setting that switches an environment's store on. With `enable_new_environment_screen`, this is
 * the environment's own setting; without it, the company's setting comes first.
 */
function storeSettingOf(ofEnvironment: Settings, ofInstance: Settings) {
  const [own, shared] = [ofEnvironment.enable_orvane_store, ofInstance.enable_orvane_store];
  return ofInstance.enable_new_environment_screen?.enabled ? own : (shared ?? own);
}

/**
 * Whether a feature with a setting is available: switched on in the environment or in the company. Missing
 * settings count as off.
 */
const selectIsOffered = createSelector(
  [(state: StoreState) => selectCompetitionSettings(state), selectInstanceSettings],
  (ofEnvironment, ofInstance: Settings) =>
    (settingId: CompetitionSettingId): boolean =>
      settingId === 'enable_orvane_store'
        ? storeSettingOf(ofEnvironment, ofInstance)?.enabled === true
        : Boolean(ofEnvironment[settingId]?.enabled || ofInstance[settingId]?.enabled),
);

export const selectHasStore = (state: StoreState) => selectIsOffered(state)('enable_orvane_store');
/** Whether the store was switched off on purpose. A missing setting does not count as off. */
export const selectIsStoreOff = (state: StoreState) =>
  storeSettingOf(selectCompetitionSettings(state), selectInstanceSettings(state))?.enabled === false;

/** The items of one menu that are available and that the person has the right to use. */
const selectMenuItemsOfGroup = createSelector(
  [
    selectMenuItems,
    selectIsOffered,
    (state: StoreState) => selectResults(state, 'userPermissions'),
    (_: StoreState, groupId: MenuGroupId) => groupId,
    (_: StoreState, __: MenuGroupId, settingByItemId: Record<string, CompetitionSettingId>) =>
      settingByItemId,
  ],
  (items, isOffered, permissions, groupId, settingByItemId) =>
    items.filter(({ menu_group_id, menu_item_id }) => {
      const settingId = settingByItemId[menu_item_id];
      const right = MENU_ITEM_RIGHTS[menu_item_id];
      return (
        menu_group_id === groupId &&
        (!settingId || isOffered(settingId)) &&
        (!right || permissions.some(({ permissionId }) => permissionId === right))
      );
    }),
);

const menu = (groupId: MenuGroupId) => (state: StoreState) =>
  selectMenuItemsOfGroup(state, groupId, MENU_ITEM_SETTINGS);

export const selectTopMenuItems = menu(MENU_GROUPS.TOP_MENU);
export const selectLeftMenuItems = menu(MENU_GROUPS.LEFT_MENU);
export const selectBottomAppMenuItems = menu(MENU_GROUPS.BOTTOM_MENU_APP);

/** Whether the environment is meant to have its own menus; its items are loaded only then. */
export const selectIsCustomMenuWanted = (state: StoreState): boolean =>
  selectCompetitionSettingEnabled(state, 'enable_competition_menu_management');

/**
 * Whether the environment has its own menus instead of the standard ones. Until items are stored, learners
 * keep the standard menus.
 */
export const selectCustomMenuEnabled = (state: StoreState): boolean =>
  selectIsCustomMenuWanted(state) && selectResults(state, 'competitionMenuItems').length > 0;

/**
 * Whether to show the standard menu of tracks. Menus that the environment defines itself list the tracks
 * already, and the new environment screen has no such menu.
 */
export const selectShowsClassicTrackMenu = (state: StoreState) =>
  !selectInstanceSettingEnabled(state, 'enable_new_environment_screen') && !selectCustomMenuEnabled(state);
