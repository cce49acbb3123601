import { selectBottomAppMenuItems, selectCustomMenuEnabled } from '~/core/environment/menu';
import { selectCompetitionSetting, selectInstanceSettingEnabled } from '~/core/settings';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { fixedItem, type OfferedItem, offeredItems } from './menuEntries';

const isOn = (state: StoreState, settingId: string) =>
  selectCompetitionSetting(state, settingId)?.enabled === true;

const showsRanking = (state: StoreState) =>
  isOn(state, 'enable_group_ranking') || isOn(state, 'enable_user_ranking');

/** On the new environment screen each environment decides about its store, before it the company. */
const showsStore = (state: StoreState) =>
  selectInstanceSettingEnabled(state, 'enable_new_environment_screen')
    ? isOn(state, 'enable_orvane_store')
    : selectInstanceSettingEnabled(state, 'enable_orvane_store') === true;

const NOTHING: OfferedItem[] = [];

/** What a phone's bar offers: the environment's own menu, or the places that every environment has. */
export function useBottomBarItems(): OfferedItem[] {
  const hasOwnMenu = useAppSelector(selectCustomMenuEnabled);
  const ownItems = useAppSelector(selectBottomAppMenuItems);
  const hasRanking = useAppSelector(showsRanking);
  const hasStore = useAppSelector(showsStore);
  const fixedIds = ['profile', 'mission', hasRanking && 'ranking', 'achievement', hasStore && 'store_items'];
  const fixedItems = fixedIds.filter((id) => id !== false).map(fixedItem);
  const items = offeredItems(hasOwnMenu ? ownItems : fixedItems);
  // One place alone is the one where the learner is.
  return items.length > 1 ? items : NOTHING;
}
