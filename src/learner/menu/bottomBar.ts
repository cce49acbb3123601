import { uniqBy } from 'es-toolkit';
import { useParams } from 'react-router';
import {
  selectBottomAppMenuItems,
  selectCustomMenuEnabled,
  selectHasStore,
  selectTopMenuItems,
} from '~/core/environment/menu';
import { sameId } from '~/core/legacy';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { selectResults } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { fixedItem, type OfferedItem, offeredItems } from './menuEntries';

/** Whether the environment has any ranking, also one of groups or one that the company has made itself. */
export const hasAnyRanking = (state: StoreState, competitionId?: string) =>
  selectCompetitionSettingEnabled(state, 'enable_group_ranking') ||
  selectCompetitionSettingEnabled(state, 'enable_user_ranking') ||
  selectResults(state, 'customGroupRankings').some((custom) => sameId(custom.competition_id, competitionId));

/** Items of a phone's bottom bar: those of the environment's own menu, or a fixed list. */
export function useBottomBarItems(): OfferedItem[] {
  const { competitionId } = useParams();
  const hasOwnMenu = useAppSelector(selectCustomMenuEnabled);
  const barItems = useAppSelector(selectBottomAppMenuItems);
  const headerItems = useAppSelector(selectTopMenuItems);
  const hasRanking = useAppSelector((state) => hasAnyRanking(state, competitionId));
  const hasStore = useAppSelector(selectHasStore);
  const fixedIds = ['profile', 'mission', hasRanking && 'ranking', 'achievement', hasStore && 'store_items'];
  const fixedItems = fixedIds.filter((id) => id !== false).map(fixedItem);
  // A phone's header has no menu, so its items come last in the bottom bar.
  const ownItems = uniqBy([...barItems, ...headerItems], ({ menu_item_id }) => menu_item_id);
  const items = offeredItems(hasOwnMenu ? ownItems : fixedItems);
  // The learner is already at the modules, so a bar with only that item is useless.
  return items.some(({ menu_item_id }) => menu_item_id !== 'mission') ? items : [];
}
