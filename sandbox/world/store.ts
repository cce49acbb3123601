import { refuse } from '../kit/refusal';
import { type AvatarItem, avatarItem } from './avatarCatalogue';
import type { Environment } from './environments';
import type { Instance } from './instance';
import type { Account } from './people';

/** A real thing that a company gives for coins. */
export interface Product {
  id: number;
  name: string;
  /** its picture's name */
  key: string;
  price: number;
}

/** What a company's people can spend their coins on beside the priced items of the avatars. */
export interface Shop {
  products: Product[];
  /** units left, by the item's id; what is not here never runs out */
  stock: Record<number, number>;
}

/** Where photos stand for people there is nothing to dress. */
export function hasComposedAvatars({ settings }: Instance, environment: Environment): boolean {
  const [type] = [environment.settings, settings]
    .map((list) => list.find(({ setting_id }) => setting_id === 'avatar_type'))
    .filter((setting) => setting?.enabled && setting.value);
  return !type || type.value === 'ludico';
}

interface Customer {
  instance: Pick<Instance, 'shop'>;
  account: Account;
  now: Date;
}

export const findProduct = ({ shop }: Pick<Instance, 'shop'>, itemId: string | undefined) =>
  shop.products.find(({ id }) => String(id) === itemId);

/** What costs nothing is everybody's; what comes with another item goes wherever that one does. */
export const mayWear = (account: Account, { id, price }: AvatarItem) =>
  !price || account.owned_items.includes(id);

/** Takes what something costs, and one from the stock. */
function pay({ instance, account, now }: Customer, id: number, name: string, price: number) {
  const { stock } = instance.shop;
  if (stock[id] === 0) throw refuse(400, 'Este item está esgotado.');
  if (account.coins < price) throw refuse(400, 'Faltam moedas para este item.');
  account.coins -= price;
  if (stock[id] !== undefined) stock[id] -= 1;
  account.purchases.push({ item_id: id, item_label: name, purchase_date: now.toISOString() });
}

/** Buys an item for the avatar, unless it is theirs already. */
export function buyItem(customer: Customer, itemId: string) {
  const item = avatarItem(itemId);
  if (mayWear(customer.account, item)) return;
  pay(customer, item.id, item.names[0], item.price!);
  customer.account.owned_items.push(item.id);
}

/** Products are paid each time. */
export const buyProduct = (customer: Customer, { id, name, price }: Product) =>
  pay(customer, id, name, price);
