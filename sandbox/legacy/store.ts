/*
 * Answers the store request with the items on offer, grouped by the store's tabs and described for
 * one person. The handler gathers instance, environment, account and language into one customer
 * object, filters the offered items and turns each into an element. That builder is exported and
 * accepts items without a place in the store too. Products get fixed values for the avatar fields,
 * while other items take them from the wardrobe.
 */
import { sortBy } from 'es-toolkit';
import type { LanguageId } from '../../src/core/translation/languages';
import type { Call, Family } from '../kit/family';
import { type LegacyValue, legacyDocument } from '../kit/legacyDocument';
import { avatarCategory, colorOf, companionsOf } from '../world/avatarCatalogue';
import { avatarGender } from '../world/avatars';
import type { Environment } from '../world/environments';
import type { Instance } from '../world/instance';
import { type Account, accountOf, ownRecord } from '../world/people';
import { findEnvironment } from '../world/standings';
import { hasComposedAvatars, offeredItems, type StorePlace, supplyOf } from '../world/store';
import { folderOf, itemName, PRODUCTS, type StoreItem, textIn, wardrobeItem } from '../world/storeItems';

/**
 * What an element depends on besides the item and its place. It is built once for a request and
 * shared by all items.
 */
interface Customer {
  instance: Instance;
  environment: Environment;
  account: Account;
  language: LanguageId;
}

/** Extra fields of an avatar item. People can choose a colour if the item has a default one. */
function avatarPart({ instance, account, language }: Customer, { item_id }: StoreItem) {
  // `enableColor` tests for undefined, while an item with a path sends an empty default colour
  // even if it has one. A person without an avatar gets `using: false`. The companions' fields are
  // spread last and would replace fields of the same name.
  const item = wardrobeItem(instance, item_id);
  return {
    purchased: account.owned_items.includes(item_id),
    using: account.avatar?.items.some(({ id }) => id === item_id) ?? false,
    enableColor: item.color !== undefined,
    defaultColor: item.path ? '' : colorOf(item),
    level: avatarCategory(item.category).level,
    ...companionsOf(item, language),
  };
}

/**
 * Describes an item as the store's page expects it. `place` is missing for items that the store doesn't sell.
 */
export function itemElement(customer: Customer, item: StoreItem, place?: StorePlace) {
  const { instance, environment, account, language } = customer;
  // Without a place there is no supply to look up, so price and purchases are 0.
  const { left, bought, isAtLimit } = place
    ? supplyOf(instance, environment, place, account)
    : { left: undefined, bought: 0, isAtLimit: false };
  // `canPurchase` turns false for a stock of exactly 0 or when the person has reached the limit.
  // With 3 left and the limit not reached it is true. Avatar fields are read only for items that
  // aren't products, since avatarPart looks the item up in the wardrobe.
  return {
    id: item.item_id,
    name: itemName(item, language),
    category: item.category_id,
    category_id: item.category_id,
    price: place?.price ?? 0,
    key: item.key,
    itemPath: folderOf(item),
    positionY: 0,
    canPurchase: left !== 0 && !isAtLimit,
    quantityInStock: left,
    totalOfUnitsPurchasedByTheUser: bought,
    ...(item.category_id === PRODUCTS
      ? { purchased: bought > 0, using: false, enableColor: false, defaultColor: '', level: 0 }
      : avatarPart(customer, item)),
  };
}

function getStoreItems(call: Call) {
  const { instance, query } = call;
  const person = ownRecord(call, query.get('userId'));
  const account = accountOf(instance, person);
  // The gender of the existing avatar wins. The one in the person's record is used only if there
  // is no avatar yet.
  const gender = account.avatar?.gender ?? avatarGender(person.gender?.toLowerCase());
  const environment = findEnvironment(instance, query.get('competitionId') ?? '');
  const customer = { instance, environment, account, language: person.language_id };
  // Products are tested first, so they skip the wardrobe lookup and are offered to everybody.
  // Other items need composed avatars to be in use and must fit the person's gender.
  const offered = offeredItems(instance, environment).filter(
    ({ item }) =>
      item.category_id === PRODUCTS ||
      (hasComposedAvatars(instance, environment) &&
        wardrobeItem(instance, item.item_id).genders.includes(gender)),
  );
  // Tabs follow their `order` value, while items within a tab keep the order of the offer. An item
  // whose tab id matches none of the tabs doesn't appear.
  const tabs = sortBy(environment.store.tabs, ['order']).map(({ avatar_store_tab_id: id, languages }) => ({
    id,
    name: textIn(languages, person.language_id),
    ITEM: offered
      .filter(({ place }) => place.avatar_store_tab_id === id)
      .map(({ place, item }) => itemElement(customer, item, place) as LegacyValue),
  }));
  // Tabs are dropped after the items were filtered, so a tab that holds only items for another
  // gender disappears as well.
  return legacyDocument({ CATEGORY: tabs.filter(({ ITEM }) => ITEM.length > 0) });
}

export const store: Family = { people: { 'GET /ws/getStoreItems.aspx': getStoreItems } };
