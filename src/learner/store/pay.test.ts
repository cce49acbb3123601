/*
 * Checks how pay and transfer behave after a response was lost, by changing the simulated account
 * directly between two attempts. The send functions passed in play the service: they take coins,
 * record purchases or throw a RequestError. A purchase is recognised by the item's own count, a
 * transfer by the exact number of missing coins, and the tests set up balances that would mislead
 * a simpler comparison.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { RequestError } from '~/core/http/sendRequest';
import type { AppThunk } from '~/core/store/store';
import { startWorld } from '../../../tests/world';
import { MaybeTransferred, pay, transfer } from './pay';

test('an item whose purchase lost its response isn’t paid again, also after earning more coins', async () => {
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
    // The request for the coins fails too, so the check after the lost response can't settle the
    // payment and it stays unconfirmed.
    sandbox.faults.add({ on: 'GET /api/aurora/users/101/related', status: 503 });
    throw new RequestError();
  };
  const item = { itemId: String(itemId), competitionId: '201', count };
  await expect(store.dispatch(pay(item, buy))).rejects.toThrow();
  // The balance is now 380 above its start (-120 + 500), so coins alone would suggest that nothing
  // was paid. The item's count has risen by one, which proves the purchase, and buy isn't run
  // again.
  account.coins += 500;
  await store.dispatch(pay(item, buy));
  expect(account.purchases.filter(isIt)).toHaveLength(count + 1);
  await close();
});

test('an item counts as unpaid though another device has spent coins meanwhile', async () => {
  const { store, sandbox, signIn, close } = await startWorld();
  signIn('aurora', 'ana');
  const account = sandbox.world.instances[0]!.accounts.find(({ user_id }) => user_id === 101)!;
  const buy: AppThunk<Promise<never>> = async () => {
    // Coins disappear but no purchase is recorded. isBoughtSince then gives false, which ??
    // doesn't replace by the comparison of coins, so the payment counts as failed and pay rejects.
    account.coins -= 60;
    throw new RequestError();
  };
  const item = { itemId: '9002', competitionId: '201', count: 5 };
  await expect(store.dispatch(pay(item, buy))).rejects.toThrow();
  await close();
});

// None of the cases ends exactly 100 coins below the start: they end at -100 + 100 = 0, at 0 and
// at -120. The balance therefore proves nothing, and the learner has to decide.
test.each([
  ['arrived, while as many coins were earned', { hasArrived: true, change: 100 }],
  ['did not arrive', { hasArrived: false, change: 0 }],
  ['did not arrive, while an item was bought', { hasArrived: false, change: -120 }],
])(
  'another transfer waits for the learner’s decision if the last one’s response was lost and it %s',
  async (_, { hasArrived, change }) => {
    const { store, sandbox, signIn, close } = await startWorld();
    // Registered at once, so that the world is also closed if an assertion fails.
    onTestFinished(close);
    signIn('aurora', 'ana');
    const account = sandbox.world.instances[0]!.accounts.find(({ user_id }) => user_id === 101)!;
    const send = vi.fn(async () => {
      account.coins -= 100;
    });
    const lose = async () => {
      if (hasArrived) await send();
      sandbox.faults.add({ on: 'GET /api/aurora/users/101/related', status: 503 });
      throw new RequestError();
    };
    await expect(store.dispatch(transfer(100, lose, false))).rejects.toThrow();
    account.coins += change;
    // A purchase neither waits for the transfer nor makes it forgotten.
    await store.dispatch(pay({ itemId: '9002', competitionId: '201', count: 0 }, async () => undefined));
    // In the first case lose has already called send, which would make the check for no further
    // call fail.
    send.mockClear();
    await expect(store.dispatch(transfer(100, send, false))).rejects.toThrow(MaybeTransferred);
    expect(send).not.toHaveBeenCalled();
    // With isSure, the unconfirmed transfer is forgotten first, so the same amount that was just
    // held back is now sent, once.
    await store.dispatch(transfer(100, send, true));
    expect(send).toHaveBeenCalledOnce();
  },
);
