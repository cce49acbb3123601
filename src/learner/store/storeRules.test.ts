/*
 * These tests put the store's rules through two tables. The first runs an item through wishFor and
 * then asks refusalOf about the same wish, so each row checks the action and its refusal together.
 * The second asks refusalOf about transfers alone.
 */
import { expect, test } from 'vitest';
import type { StoreItem } from './storeItems';
import { refusalOf, wishFor } from './storeRules';

/**
 * The other items are spread from this one, so its price of 40 holds in each row. It lacks the
 * count of units bought, which is why it counts as sold out and not as over the limit.
 */
const hat = { category: 'chapeu', price: '40', purchased: 'false', using: 'false' } as StoreItem;
const owned = { ...hat, purchased: 'true' };
const worn = { ...owned, using: 'true' };
const mug = { ...hat, category: 'produtos' };

test.each([
  ['all coins buy what costs as much', hat, 40, 'buy', undefined],
  ['a coin less does not', hat, 39, 'buy', 'vyx.store.noenoughcoins'],
  [
    'nor is there anything to buy when it is sold out',
    { ...hat, canPurchase: 'false' },
    99,
    'buy',
    'vyx.store.noInStock',
  ],
  [
    'nor more than one person may have',
    { ...mug, canPurchase: 'false', quantityInStock: '5', totalOfUnitsPurchasedByTheUser: '3' },
    99,
    'buy',
    'vyx.store.limitreached',
  ],
  [
    'what is owned goes on for nothing, and when it is sold out',
    { ...owned, canPurchase: 'false' },
    0,
    'wear',
    undefined,
  ],
  ['and comes off', { ...worn, canPurchase: 'false' }, 0, 'takeOff', undefined],
  ['clothes stay on', { ...worn, category: 'roupa' }, 0, 'takeOff', 'vyx.store.itemcannotberemoved'],
  ['a product is bought again', { ...mug, purchased: 'true' }, 40, 'buy', undefined],
  ['and paid again', { ...mug, purchased: 'true' }, 39, 'buy', 'vyx.store.noenoughcoins'],
] as const)('%s', (_, item, coins, wish, refusal) => {
  expect(wishFor(item)).toBe(wish);
  expect(refusalOf({ wish, item, coins })).toBe(refusal);
});

// With no minimum or one of 0, at least 1 coin must be sent, so 1 passes and 0 fails. The upper
// bound is the balance itself: 340 passes, 341 fails.
test.each([
  [50, 50, true],
  [49, 50, false],
  [340, 50, true],
  [341, 50, false],
  [1, 0, true],
  [0, 0, false],
  [-5, 0, false],
  [1.5, 0, false],
  [1, undefined, true],
])('a transfer of %d out of 340 coins, with a minimum of %s, is allowed: %s', (amount, least, isAllowed) => {
  expect(refusalOf({ wish: 'transfer', amount, least, coins: 340 }) === undefined).toBe(isAllowed);
});
