/*
 * Runs the refund thunks against a sandbox world in which one person is dressed in chosen items.
 * One test looks at the avatar that `avatarWithout` works out, the other at what the person still
 * wears after `refundPurchase`. Loading and drawing pictures are mocked, so only the item ids
 * matter.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { avatarWithout, refundPurchase } from './refund';
import type { StorePurchase } from './storeRecords';

// The test environment has no canvas.
vi.mock('~/learner/avatar/drawAvatar', () => ({ avatarAsPng: () => 'data:image/png;base64,AAAA' }));
vi.mock('~/learner/avatar/itemPictures', () => ({ loadAllLayers: async () => [] }));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'marina');
});
afterEach(() => world.close());

/** Dresses a person in some items, and returns one of their purchases. */
function wearing(ids: number[], item_id: number, category_id: string) {
  const ana = world.sandbox.world.instances[0]!.accounts.find(({ user_id }) => user_id === 101)!;
  ana.avatar!.items = ids.map((id) => ({ id, color: '' }));
  // Holds just the fields that these tests need, hence the cast. The second test relies on 77 not
  // being among the stored purchases.
  const purchase = {
    user_purchased_store_item_id: 77,
    item_id,
    user: { user_id: 101, gender: 'f' },
    item: { category: { category_id } },
  } as StorePurchase;
  // `worn` reads the avatar when called, so it shows the state after the refund.
  return { purchase, worn: () => ana.avatar!.items.map(({ id }) => id) };
}

test('refunding a spacesuit also takes away the helmet that came with it', async () => {
  const { purchase } = wearing([201, 101, 611, 710], 611, 'roupa');
  const undressed = await world.store.dispatch(avatarWithout('201', purchase));
  const ids = undressed?.xmlData.split(';').map((entry) => entry.split('=')[0]);
  // The clothes 611 and the helmet 710 are gone, and 601 comes from a new avatar, because nobody
  // can go without clothes.
  expect(ids?.filter(Boolean).toSorted()).toEqual(['101', '201', '601']);
});

test('refunding a first purchase twice leaves the item that was bought again', async () => {
  const { purchase, worn } = wearing([201, 101, 601, 708], 708, 'chapeu');
  await world.store.dispatch(refundPurchase('201', purchase));
  expect(worn()).toContain(708);
});
