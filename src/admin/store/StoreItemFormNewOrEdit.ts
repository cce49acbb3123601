import { memoize } from 'es-toolkit';
import { selectResult, selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { randomString } from '~/core/texts/texts';
import { recordEditor } from '../kit/editors/recordEditor';
import type { LanguageText } from '../kit/languageTexts';
import { itemElements } from './itemElements';
import { placeStoreItem } from './placeStoreItem';
import {
  itemsPath,
  loadCompetitionStoreItem,
  loadStoreItem,
  loadStoreItemCategories,
  loadStoreTabItems,
  loadStoreTabs,
  PRODUCTS,
  type StoreTabItem,
} from './storeRecords';

export interface StoreItemValues {
  item_id?: number;
  labels: { key?: string; languages: LanguageText[] };
  itemType: 'avatar' | typeof PRODUCTS;
  category_id: string | null;
  available_in_id: string;
  thumb_url: string | null;
  image_url: string | null;
  /** name of the item's picture files, without an ending such as "_thumb.png" */
  key: string;
  is_standard_system_item: boolean;
  /** number of other environments that sell the item */
  otherUses: number;
  // The following values belong to this environment only.
  tabId: number | null;
  coins: number | null;
  quantity_in_stock: number | null;
  max_amount_per_user: number | null;
  status: boolean;
  send_email_to_the_admin_after_purchase: boolean;
  total_of_purchases: number;
}

type Address = Record<string, string>;

/** The environment, tab and id of a stored item. New items have no place yet. */
const placeIn = ({ competitionId = '', tabId = '', storeItemId = '', storeItemAction }: Address) =>
  storeItemId && storeItemAction !== 'new' ? ([competitionId, tabId, storeItemId] as const) : undefined;

/**
 * The item with this environment's price and stock. An item that was saved but not placed in a tab has
 * neither.
 */
function placedItem(state: StoreState, id: number): Partial<StoreTabItem> {
  const row = selectResults(state, 'storeTabItems').find(({ item_id }) => item_id === id);
  return { ...row, ...selectResult(state, 'competitionStoreItem') };
}

/** Number of other environments that sell the loaded item. */
const countStoreItemUseInOtherCompetitions = (state: StoreState, competitionId: string) =>
  (selectResult(state, 'storeItem')?.store_tab_items ?? []).filter(
    ({ competition_id }) => String(competition_id) !== competitionId,
  ).length;

/**
 * Names for items that were stored without one. An item keeps its name while the page is open, because the
 * form reads the item again before each save.
 */
const newKey = memoize((_id?: number) => String(Date.now()));
const newLabelKey = memoize((_id?: number) => `item_${randomString(20)}`);

function read(
  { item_id }: { item_id: number },
  state: StoreState,
  { tabId, competitionId = '' }: Address,
): StoreItemValues {
  const item = placedItem(state, item_id);
  const isProduct = item.category_id === PRODUCTS;
  return {
    item_id,
    labels: { languages: [], ...item.labels, key: item.labels?.key || newLabelKey(item_id) },
    itemType: isProduct ? PRODUCTS : 'avatar',
    category_id: isProduct ? null : (item.category_id ?? null),
    available_in_id: item.available_in_id ?? 'todos',
    thumb_url: item.thumb_url ?? null,
    image_url: item.image_url ?? null,
    key: item.key?.replace(/\?.*/, '') || newKey(item_id),
    is_standard_system_item: item.is_standard_system_item ?? false,
    otherUses: countStoreItemUseInOtherCompetitions(state, competitionId),
    tabId: Number(tabId),
    coins: item.price ?? item.coins ?? 0,
    quantity_in_stock: item.quantity_in_stock ?? null,
    max_amount_per_user: item.max_amount_per_user ?? null,
    status: item.status !== false,
    send_email_to_the_admin_after_purchase: item.send_email_to_the_admin_after_purchase !== false,
    total_of_purchases: item.total_of_purchases ?? 0,
  };
}

const isProduct = ({ itemType }: StoreItemValues) => itemType === PRODUCTS;
const notice = (item: StoreItemValues) => isProduct(item) && item.send_email_to_the_admin_after_purchase;

/** An item is saved for the whole company first, and then placed in a tab of the environment's store. */
export default recordEditor({
  form: 'editorStoreItemForm',
  block: 'StoreItemFormNewOrEdit__Modal',
  entity: 'storeItem',
  load: loadStoreItem,
  // Another administrator may have moved the item to another tab or removed it from the store.
  find: (state) =>
    selectResult(state, 'competitionStoreItem') === null ? undefined : selectResult(state, 'storeItem'),
  param: 'storeItemId',
  path: 'items/store',
  id: 'item_id',
  parts: [
    {
      entity: 'storeTabItems',
      load(customerId, ids) {
        const place = placeIn(ids);
        return place && loadStoreTabItems(customerId, place[0], place[1]);
      },
    },
    {
      entity: 'competitionStoreItem',
      load(customerId, ids) {
        const place = placeIn(ids);
        return place && loadCompetitionStoreItem(customerId, ...place);
      },
    },
  ],
  needs: [
    { entity: 'storeItemCategories', load: (customerId) => loadStoreItemCategories(customerId) },
    {
      entity: 'storeTabs',
      load: (customerId, { competitionId = '' }) => loadStoreTabs(customerId, competitionId),
    },
  ],
  read,
  start: ({ tabId }): Partial<StoreItemValues> => ({
    labels: { key: `item_${randomString(20)}`, languages: [] },
    itemType: 'avatar',
    available_in_id: 'todos',
    key: String(Date.now()),
    is_standard_system_item: false,
    otherUses: 0,
    tabId: Number(tabId),
    coins: 10,
    quantity_in_stock: 10,
    max_amount_per_user: 1,
    status: true,
    send_email_to_the_admin_after_purchase: true,
    total_of_purchases: 0,
  }),
  tabs: {
    item: { label: 'vyx.admin.StoreItemForm.Item' },
    attributes: { label: 'vyx.admin.Attributes' },
  },
  elements: itemElements,
  send: (item) => ({
    ...(item.item_id && { item_id: item.item_id }),
    category_id: isProduct(item) ? PRODUCTS : item.category_id,
    available_in_id: item.available_in_id,
    thumb_url: item.thumb_url,
    ...(!isProduct(item) && { image_url: item.image_url }),
    file_name: item.key,
    is_standard_system_item: item.is_standard_system_item,
    label: { ...item.labels, languages: item.labels.languages.filter(({ text }) => text.trim()) },
    send_email_to_the_admin_after_purchase: notice(item),
  }),
  also(item, { customerId, address: { competitionId = '' } }) {
    const place = {
      customerId,
      competitionId: Number(competitionId),
      item_id: item.item_id,
      tabId: item.tabId,
      price: item.coins ?? 0,
      status: item.status,
      quantity_in_stock: isProduct(item) ? item.quantity_in_stock : null,
      max_amount_per_user: isProduct(item) ? item.max_amount_per_user : null,
      send_email_to_the_admin_after_purchase: notice(item),
    };
    return [
      placeStoreItem(`${itemsPath(customerId, competitionId, item.tabId ?? '')}/${item.item_id}`, place),
    ];
  },
  reload: ['competitionStoreItemsUser'],
});
