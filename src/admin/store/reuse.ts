import { query } from '~/core/requests/queries';
import { reloadData } from '~/core/requests/reload';
import { tellSaved } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { saveAll } from '../kit/saveAll';
import { placeStoreItem } from './placeStoreItem';
import {
  itemsPath,
  loadStoreTabItems,
  loadStoreTabs,
  type StoreTab,
  type StoreTabItem,
} from './storeRecords';

interface Data<Row> {
  results?: Row[];
}

const itemsOf =
  (competitionId: string, tabId: string | number): AppThunk<Promise<StoreTabItem[]>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const request = loadStoreTabItems(customerId, competitionId, tabId).options();
    return (await dispatch(query<Data<StoreTabItem>>(request, { silent: true }))).results ?? [];
  };

/** Ids of all items in a store. */
const idsIn =
  (competitionId: string): AppThunk<Promise<Set<number>>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const request = loadStoreTabs(customerId, competitionId).options();
    const { results = [] } = await dispatch(query<Data<StoreTab>>(request, { silent: true }));
    const items = await Promise.all(
      results.map(({ avatar_store_tab_id }) => dispatch(itemsOf(competitionId, avatar_store_tab_id))),
    );
    return new Set(items.flat().map(({ item_id }) => item_id));
  };

/**
 * Finds the items in a tab of another environment's store that this environment's store doesn't sell yet.
 * Adding an item again would overwrite its price and stock.
 */
export const findReusable =
  (competitionId: string, from: string, tabId: string): AppThunk<Promise<StoreTabItem[]>> =>
  async (dispatch) => {
    const [items, own] = await Promise.all([dispatch(itemsOf(from, tabId)), dispatch(idsIn(competitionId))]);
    return items.filter(({ item_id }) => !own.has(item_id));
  };

/**
 * Copies items of another store into a tab, with their prices in that store. Items that another administrator
 * has added meanwhile are left out.
 */
export const reuseItems =
  (to: { competitionId: string; tabId: string }, items: StoreTabItem[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const url = itemsPath(customerId, to.competitionId, to.tabId);
    const own = await dispatch(idsIn(to.competitionId));
    const placings = items
      .filter(({ item_id }) => !own.has(item_id))
      .map((item) => {
        const place = {
          ...item,
          customerId,
          competitionId: Number(to.competitionId),
          tabId: Number(to.tabId),
          price: item.coins,
        };
        return placeStoreItem(`${url}/${item.item_id}`, place);
      });
    await dispatch(saveAll(placings));
    dispatch(reloadData('competitionStoreItemsUser'));
    await dispatch(tellSaved());
  };
