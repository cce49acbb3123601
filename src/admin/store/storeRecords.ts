import { defineLoad } from '~/core/requests/defineLoad';
import { defineEntityShape } from '~/core/store/entities';
import { MAX_TAKE } from '~/data/listConstants';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';
import type { LanguageText } from '../kit/languageTexts';

type Id = string | number;

export interface StoreTab {
  avatar_store_tab_id: number;
  /** name in the administrator's language */
  name: string;
  languages: LanguageText[];
  order: number;
  can_be_deleted: boolean;
}

/** An item with its price and stock in one environment. */
export interface StoreTabItem {
  item_id: number;
  name: string;
  thumb_url: string;
  image_url: string | null;
  /** name of the item's picture files, without an ending such as "_thumb.png" */
  key: string;
  labels: { key: string; languages: LanguageText[] };
  /** "produtos" for a real product, else the part of the avatar that the item changes */
  category_id: string;
  available_in_id: string;
  /** true for items of the platform, which can't be changed */
  is_standard_system_item: boolean;
  /** price that learners pay */
  coins: number;
  price: number | null;
  /** whether learners see the item */
  status: boolean;
  /** number of items, including sold ones; null if unlimited */
  quantity_in_stock: number | null;
  max_amount_per_user: number | null;
  send_email_to_the_admin_after_purchase: boolean;
  total_of_purchases: number;
}

export interface StorePurchase {
  user_purchased_store_item_id: number;
  item_id: number;
  user: { user_id: number; name: string; login: string; gender: string | null };
  item: { item_id: number; thumb_url: string; category: { category_id: string } };
  purchase_date: string;
  last_update_date?: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    storeTabs: ListBody<StoreTab>;
    storeTabItems: ListBody<StoreTabItem>;
    storeItem: ResultBody<{ item_id: number; store_tab_items?: { competition_id: number }[] }>;
    /** null if the item is no longer in this tab */
    competitionStoreItem: ResultBody<Partial<StoreTabItem> | null>;
    storeItemCategories: ListBody<{ category_id: string; name: string }>;
    storeItemPurchases: ListBody<StorePurchase>;
  }
}

export const PRODUCTS = 'produtos';

const WHOLE_LIST = { skip: 0, take: MAX_TAKE };

export const tabsPath = (customerId: Id, competitionId: Id) =>
  `/${customerId}/competitions/${competitionId}/store/tabs`;

export const itemsPath = (customerId: Id, competitionId: Id, tabId: Id) =>
  `${tabsPath(customerId, competitionId)}/${tabId}/items`;

export const loadStoreTabs = defineLoad({
  entity: 'storeTabs',
  request: (customerId: Id, competitionId: Id) => ({
    url: tabsPath(customerId, competitionId),
    params: WHOLE_LIST,
    shouldCamelizeKeys: false,
  }),
});

export const loadStoreTabItems = defineLoad({
  entity: 'storeTabItems',
  request: (customerId: Id, competitionId: Id, tabId: Id) => ({
    url: itemsPath(customerId, competitionId, tabId),
    // Despite `status`, the service also returns items that learners don't see.
    params: { status: 'active', ...WHOLE_LIST },
    shouldCamelizeKeys: false,
  }),
});

/** Loads the values of an item that all environments share, and the list of environments that sell it. */
export const loadStoreItem = defineRecordLoad('storeItem', 'items/store');

defineEntityShape('competitionStoreItem', {
  read: (body) => ({ result: (body as { result?: object }).result ?? null }),
});

export const loadCompetitionStoreItem = defineLoad({
  entity: 'competitionStoreItem',
  request: (customerId: Id, competitionId: Id, tabId: Id, itemId: Id) => ({
    url: `${itemsPath(customerId, competitionId, tabId)}/${itemId}`,
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

export const loadStoreItemCategories = defineLoad({
  entity: 'storeItemCategories',
  request: (customerId: Id) => ({ url: `/${customerId}/items/store/categories`, shouldCamelizeKeys: false }),
});

export const loadStoreItemPurchases = defineLoad({
  entity: 'storeItemPurchases',
  request: (customerId: Id, competitionId: Id, itemId: Id) => ({
    url: `/${customerId}/competitions/${competitionId}/store/items/${itemId}/purchases`,
    params: WHOLE_LIST,
    shouldCamelizeKeys: false,
  }),
});
