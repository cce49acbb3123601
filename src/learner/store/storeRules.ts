import { isTrue } from '~/core/legacy';
import { isProduct, type StoreItem } from './storeItems';

const CLOTHES = 'roupa';

export type ItemWish = 'wear' | 'takeOff' | 'buy';

type Wish =
  | { wish: ItemWish; item: StoreItem; coins: number }
  /** to a partner's catalogue, which may take no less than a certain amount */
  | { wish: 'transfer'; amount: number; least?: number; coins: number };

/** What a press on an item is for. */
export function wishFor(item: StoreItem): ItemWish {
  if (isProduct(item) || !isTrue(item.purchased)) return 'buy';
  return isTrue(item.using) ? 'takeOff' : 'wear';
}

/** Whether items are left, but the person has had as many as one person may. */
const isAtLimit = ({ quantityInStock: stock, totalOfUnitsPurchasedByTheUser: bought }: StoreItem) =>
  stock !== '0' && Number(bought) > 0;

/** Why the learner cannot have their wish, as the key of a text; nothing when they can. */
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
