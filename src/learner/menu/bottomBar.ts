import { uniqBy } from 'es-toolkit';
import {
  selectBottomAppMenuItems,
  selectCustomMenuEnabled,
  selectHasStore,
  selectTopMenuItems,
} from '~/core/environment/menu';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { fixedItem, type OfferedItem, offeredItems } from './menuEntries';

const showsRanking = (state: StoreState) =>
  selectCompetitionSettingEnabled(state, 'enable_group_ranking') ||
  selectCompetitionSettingEnabled(state, 'enable_user_ranking');

/** What a phone's bar offers: the environment's own menu, or the places that every environment has. */
export function useBottomBarItems(): OfferedItem[] {
  const hasOwnMenu = useAppSelector(selectCustomMenuEnabled);
  const barItems = useAppSelector(selectBottomAppMenuItems);
  const headerItems = useAppSelector(selectTopMenuItems);
  const hasRanking = useAppSelector(showsRanking);
  const hasStore = useAppSelector(selectHasStore);
  const fixedIds = ['profile', 'mission', hasRanking && 'ranking', 'achievement', hasStore && 'store_items'];
  const fixedItems = fixedIds.filter((id) => id !== false).map(fixedItem);
  // A phone's header has no room for a menu, so what stands only there comes last here.
  const ownItems = uniqBy([...barItems, ...headerItems], ({ menu_item_id }) => menu_item_id);
  const items = offeredItems(hasOwnMenu ? ownItems : fixedItems);
  // The modules alone are where the learner is.
  return items.some(({ menu_item_id }) => menu_item_id !== 'mission') ? items : [];
}
