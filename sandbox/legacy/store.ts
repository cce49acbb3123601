import type { LanguageId } from '../../src/core/translation/languages';
import type { Call, Family } from '../kit/family';
import { type LegacyValue, legacyDocument } from '../kit/legacyDocument';
import {
  AVATAR_CATEGORIES,
  AVATAR_ITEMS,
  type AvatarItem,
  avatarCategory,
  colorOf,
  companionsOf,
  ITEM_PATH,
  nameIn,
} from '../world/avatarCatalogue';
import { avatarGender } from '../world/avatars';
import type { Instance } from '../world/instance';
import { type Account, accountOf, ownRecord } from '../world/people';
import { findEnvironment } from '../world/standings';
import { hasComposedAvatars, mayWear, type Product } from '../world/store';

interface Customer {
  instance: Instance;
  account: Account;
  language: LanguageId;
}

/** What the store says of stock and purchases, whatever it sells. */
function supplyOf({ instance, account }: Customer, id: number) {
  const left = instance.shop.stock[id];
  return {
    canPurchase: left !== 0,
    quantityInStock: left,
    totalOfUnitsPurchasedByTheUser: account.purchases.filter(({ item_id }) => item_id === id).length,
  };
}

export function avatarItemElement(customer: Customer, item: AvatarItem) {
  const { account, language } = customer;
  return {
    id: item.id,
    name: nameIn(item.names, language),
    category: item.category,
    category_id: item.category,
    price: item.price,
    purchased: mayWear(account, item),
    using: account.avatar?.items.some(({ id }) => id === item.id) ?? false,
    enableColor: item.color !== undefined,
    defaultColor: colorOf(item),
    key: item.key,
    itemPath: ITEM_PATH,
    level: avatarCategory(item.category).level,
    positionY: 0,
    ...supplyOf(customer, item.id),
    ...companionsOf(item, language),
  };
}

function productElement(customer: Customer, { id, name, key, price }: Product) {
  const supply = supplyOf(customer, id);
  return {
    id,
    name,
    category: 'produtos',
    category_id: 'produtos',
    price,
    purchased: supply.totalOfUnitsPurchasedByTheUser > 0,
    using: false,
    enableColor: false,
    defaultColor: '',
    key,
    itemPath: `{origin}/files/${customer.instance.customer_id}/produtos/`,
    level: 0,
    positionY: 0,
    ...supply,
  };
}

const PRODUCTS: Record<LanguageId, string> = {
  'pt-BR': 'Produtos',
  'en-US': 'Products',
  'es-ES': 'Productos',
};

function getStoreItems(call: Call) {
  const { instance, query } = call;
  const person = ownRecord(call, query.get('userId'));
  const account = accountOf(instance, person);
  const customer = { instance, account, language: person.language_id };
  const gender = account.avatar?.gender ?? avatarGender(person.gender?.toLowerCase());
  const environment = findEnvironment(instance, query.get('competitionId') ?? '');
  const sold = AVATAR_ITEMS.filter(
    ({ price, genders }) => price && genders.includes(gender) && hasComposedAvatars(instance, environment),
  );
  const tabs: LegacyValue[] = AVATAR_CATEGORIES.map(({ id, names }) => ({
    id,
    name: nameIn(names, customer.language),
    ITEM: sold
      .filter(({ category }) => category === id)
      .map((item) => avatarItemElement(customer, item) as LegacyValue),
  })).filter(({ ITEM }) => ITEM.length > 0);
  const ITEM = instance.shop.products.map((product) => productElement(customer, product) as LegacyValue);
  if (ITEM.length > 0) tabs.push({ id: 'produtos', name: PRODUCTS[customer.language], ITEM });
  return legacyDocument({ CATEGORY: tabs });
}

/** What people can spend their coins on. */
export const store: Family = { people: { 'GET /ws/getStoreItems.aspx': getStoreItems } };
