import { expect, onTestFinished, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { avatarWithout } from './refund';
import type { StorePurchase } from './storeRecords';

// There is no canvas to draw on.
vi.mock('~/learner/avatar/drawAvatar', () => ({ avatarAsPng: () => '' }));
vi.mock('~/learner/avatar/itemPictures', () => ({ loadLayers: async () => [] }));

test('the helmet goes with the spacesuit that brought it', async () => {
  const { store, sandbox, signIn, close } = await startWorld();
  onTestFinished(close);
  signIn('aurora', 'marina');
  const ana = sandbox.world.instances[0]!.accounts.find(({ user_id }) => user_id === 101)!;
  ana.avatar!.items = [201, 101, 611, 710].map((id) => ({ id, color: '' }));
  const purchase = {
    item_id: 611,
    user: { user_id: 101, gender: 'f' },
    item: { category: { category_id: 'roupa' } },
  } as StorePurchase;
  const undressed = await store.dispatch(avatarWithout('201', purchase));
  const ids = undressed?.xmlData.split(';').map((entry) => entry.split('=')[0]);
  expect(ids?.filter(Boolean).toSorted()).toEqual(['101', '201', '601']);
});
