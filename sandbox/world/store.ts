import type { LanguageText } from '../../src/admin/kit/languageTexts';
import { refuse } from '../kit/refusal';
import type { AvatarItem } from './avatarCatalogue';
import { type Environment, memberOf } from './environments';
import type { Instance } from './instance';
import { type Account, accountOf, type Person } from './people';
import { reachOf } from './reach';
import { hasRight } from './rights';
import { findStoreItem, itemName, PRODUCTS, type StoreItem } from './storeItems';
import { nextId, sendMail, type World } from './world';

/** An environment's store, where people spend coins. */
export interface Store {
  tabs: StoreTab[];
  items: StorePlace[];
}

export interface StoreTab {
  avatar_store_tab_id: number;
  languages: LanguageText[];
  order: number;
  can_be_deleted: boolean;
}

/** An item in the store of an environment. */
export interface StorePlace {
  item_id: number;
  avatar_store_tab_id: number;
  price: number;
  /** Shown to learners. */
  status: boolean;
  /** Stock before any sale; null for unlimited. */
  quantity_in_stock: number | null;
  /** Null for unlimited. */
  max_amount_per_user: number | null;
  send_email_to_the_admin_after_purchase: boolean;
}

/** Old purchases lack the environment and the price. */
export interface Purchase {
  user_purchased_store_item_id?: number;
  item_id?: number;
  item_label: string;
  purchase_date: string;
  competition_id?: number;
  price?: number;
}

/** Whether people have avatars to dress. Environments may use photos instead. */
export function hasComposedAvatars({ settings }: Instance, environment: Environment): boolean {
  const [type] = [environment.settings, settings]
    .map((list) => list.find(({ setting_id }) => setting_id === 'avatar_type'))
    .filter((setting) => setting?.enabled && setting.value);
  return !type || type.value === 'ludico';
}

/** Items that aren't `isEarned` are free for everybody. */
export const mayWear = (account: Account, { id, isEarned }: AvatarItem) =>
  !isEarned || account.owned_items.includes(id);

const isOf =
  ({ record }: Environment, itemId: number) =>
  ({ competition_id, item_id }: Purchase) =>
    item_id === itemId && competition_id === record.competition_id;

/**
 * An environment's sales of an item, with the buyers' accounts. Leaves out buyers who have been deleted for
 * good.
 */
export const salesOf = (instance: Instance, environment: Environment, itemId: number) =>
  instance.accounts.flatMap((account) =>
    account.purchases.filter(isOf(environment, itemId)).map((purchase) => ({ account, purchase })),
  );

/** Number of times that an environment has sold an item, also to people who have been deleted since. */
export const countSold = (instance: Instance, environment: Environment, itemId: number) =>
  salesOf(instance, environment, itemId).length +
  instance.purchases_of_deleted_people.filter(isOf(environment, itemId)).length;

/** Remaining stock of an item, and how many of them the person has bought. */
export function supplyOf(instance: Instance, environment: Environment, place: StorePlace, account: Account) {
  const { item_id, quantity_in_stock: stock, max_amount_per_user: most } = place;
  const left = stock === null ? undefined : Math.max(0, stock - countSold(instance, environment, item_id));
  const bought = account.purchases.filter(isOf(environment, item_id)).length;
  return { left, bought, isAtLimit: most !== null && bought >= most };
}

/** Items that learners can buy. Items for achievements only are left out. */
export const offeredItems = (instance: Instance, environment: Environment) =>
  environment.store.items
    .filter(({ status }) => status)
    .map((place) => ({ place, item: findStoreItem(instance, place.item_id) }))
    .filter(({ item }) => item.available_in_id !== 'conquista');

export const mayRefund = (instance: Instance, asking: Person, { groups }: Person) =>
  hasRight(instance, asking, 'ItemStoreManagement') &&
  reachOf(instance, asking, 'ItemStoreManagement')(groups);

interface Buying {
  world: World;
  instance: Instance;
  person: Person;
  environment: Environment;
  now: Date;
}

function tellAdministrators({ world, instance, person, now }: Buying, item: StoreItem) {
  const text = `${person.name} comprou ${itemName(item)} na loja.`;
  for (const one of instance.people) {
    if (one.email && hasRight(instance, one, 'ItemStoreManagement')) {
      sendMail(world, { to: one.email, subject: 'Nova compra na loja', text }, now);
    }
  }
}

/** Buys an item. Avatar items are paid once; products are paid each time. */
export function buy(buying: Buying, itemId: string) {
  const { world, instance, person, environment, now } = buying;
  const account = accountOf(instance, person);
  const item = findStoreItem(instance, itemId);
  const { item_id, category_id } = item;
  if (category_id !== PRODUCTS && account.owned_items.includes(item_id)) return;
  // Only members may buy, because each environment has its own prices.
  if (!memberOf(environment, person)) throw refuse(403, 'Você não participa deste ambiente.');
  const place = offeredItems(instance, environment).find((offer) => offer.item === item)?.place;
  if (!place) throw refuse(400, 'Este item não está à venda.');
  const { left, isAtLimit } = supplyOf(instance, environment, place, account);
  if (left === 0) throw refuse(400, 'Este item está esgotado.');
  if (isAtLimit) throw refuse(400, 'Você já comprou este item o número máximo de vezes.');
  if (account.coins < place.price) throw refuse(400, 'Faltam moedas para este item.');
  account.coins -= place.price;
  account.purchases.push({
    user_purchased_store_item_id: nextId(world),
    item_id,
    item_label: itemName(item),
    purchase_date: now.toISOString(),
    competition_id: environment.record.competition_id,
    price: place.price,
  });
  if (category_id !== PRODUCTS) account.owned_items.push(item_id);
  if (place.send_email_to_the_admin_after_purchase) tellAdministrators(buying, item);
}
