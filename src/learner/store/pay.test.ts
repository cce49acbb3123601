import { expect, test } from 'vitest';
import { RequestError } from '~/core/http/sendRequest';
import type { AppThunk } from '~/core/store/store';
import { startWorld } from '../../../tests/world';
import { pay } from './pay';

test('an item paid for with a lost answer is not paid again, also after earning more coins', async () => {
  const { store, sandbox, signIn, close } = await startWorld();
  signIn('aurora', 'ana');
  const account = sandbox.world.instances[0]!.accounts.find(({ user_id }) => user_id === 101)!;
  const itemId = 9002;
  const isIt = ({ item_id }: { item_id?: number }) => item_id === itemId;
  const count = account.purchases.filter(isIt).length;
  const buy: AppThunk<Promise<never>> = async () => {
    account.coins -= 120;
    account.purchases.push({
      item_id: itemId,
      item_label: '',
      purchase_date: '2026-06-01T12:00:00Z',
      competition_id: 201,
    });
    sandbox.faults.add({ on: 'GET /api/aurora/users/101/related', status: 503 });
    throw new RequestError();
  };
  const item = { itemId: String(itemId), competitionId: '201', count };
  await expect(store.dispatch(pay('item', buy, item))).rejects.toThrow();
  account.coins += 500;
  await store.dispatch(pay('item', buy, item));
  expect(account.purchases.filter(isIt)).toHaveLength(count + 1);
  await close();
});

test('an item counts as unpaid though another device has spent coins meanwhile', async () => {
  const { store, sandbox, signIn, close } = await startWorld();
  signIn('aurora', 'ana');
  const account = sandbox.world.instances[0]!.accounts.find(({ user_id }) => user_id === 101)!;
  const buy: AppThunk<Promise<never>> = async () => {
    account.coins -= 60;
    throw new RequestError();
  };
  const item = { itemId: '9002', competitionId: '201', count: 5 };
  await expect(store.dispatch(pay('item', buy, item))).rejects.toThrow();
  await close();
});
