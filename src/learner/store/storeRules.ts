import { isTrue } from '~/core/legacy';
import { isProduct, type StoreItem } from './storeItems';

const CLOTHES = 'roupa';

export type ItemWish = 'wear' | 'takeOff' | 'buy';

type Wish =
  | { wish: ItemWish; item: StoreItem; coins: number }
  /** Sends coins to a partner. `least` is the smallest amount that the partner accepts. */
  | { wish: 'transfer'; amount: number; least?: number; coins: number };

/** The action that a press on an item starts. */
export function wishFor(item: StoreItem): ItemWish {
  if (isProduct(item) || !isTrue(item.purchased)) return 'buy';
  return isTrue(item.using) ? 'takeOff' : 'wear';
}

/**
 * Whether the learner already has as many of the item as one person may buy. With a stock of 0, the item is
 * sold out instead.
 */
const isAtLimit = ({ quantityInStock: stock, totalOfUnitsPurchasedByTheUser: bought }: StoreItem) =>
  stock !== '0' && Number(bought) > 0;

/** Translation key of the reason why the action is impossible; undefined if it is possible. */
export function refusalOf(asked: Wish): string | undefined {
  const { coins } = asked;
  if (asked.wish === 'transfer') {
    const { amount, least = 0 } = asked;
    const isAllowed = Number.isInteger(amount) && amount >= Math.max(1, least) && amount <= coins;
    return isAllowed ? undefined : 'vyx.store.transfer.outoflimit';
  }
  const { wish, item } = asked;
  // Clothes can be replaced, but not removed.
  if (wish === 'takeOff') return item.category === CLOTHES ? 'vyx.store.itemcannotberemoved' : undefined;
  if (wish === 'wear') return;
  if (coins < Number(item.price)) return 'vyx.store.noenoughcoins';
  if (item.canPurchase === 'false') return isAtLimit(item) ? 'vyx.store.limitreached' : 'vyx.store.noInStock';
}
