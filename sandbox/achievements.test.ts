/*
 * Checks how achievements, purchases and clothes change a learner's account in a sandbox. `setUp`
 * creates a new sandbox for each test and swaps in the achievements that the test needs. The tests
 * then act through `signIn`, a request to the app or a direct call, and read the outcome from the
 * same instance object. Because that object is live, `held` and the account show changes without
 * being fetched again.
 */
import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { demoAchievement } from './seed/achievements';
import { takeOff } from './world/avatars';
import { wardrobeItem } from './world/storeItems';

/** Replaces the company's achievements. */
function setUp(...criteria: [id: number, criteria_id: string, value: string][]) {
  const sandbox = createSandbox();
  const instance = sandbox.world.instances[0]!;
  instance.achievements = criteria.map(([id, criteria_id, value]) =>
    demoAchievement(id, 201, { name: String(id), description: '', criteria_id, value }),
  );
  /** Ids of the achievements that Ana has reached. */
  const held = () =>
    instance.achievements
      .filter(({ user_achievements }) => user_achievements.some(({ user_id }) => user_id === 101))
      .map(({ achievement_id }) => achievement_id);
  return { ...sandbox, instance, held };
}

test('a learner’s fourteenth sign-in earns its achievement, and further ones that depend on it', () => {
  const { instance, held, signIn } = setUp(
    [1, 'total_acessos_sistema', '14'],
    [2, 'conquista_desbloqueada', ''],
    [3, 'conquista_desbloqueada', ''],
  );
  // `to` is both an id and, minus one, a position in the list, so the ids given to `setUp` must
  // count up from 1.
  const lead = (to: number, ...from: number[]) => {
    instance.achievements[to - 1]!.settings.achievement_pre_requisite = {
      conditions: [
        {
          achievement_pre_requisite_id: to,
          achievement_pre_requisite_condition_details: from.map((achievement_id) => ({ achievement_id })),
        },
      ],
    };
  };
  lead(2, 1);
  // No achievement here has the id 99, so achievement 3 stays out of reach after 1 is earned: one
  // fulfilled prerequisite out of two is not enough.
  lead(3, 1, 99);
  signIn('aurora', 'ana');
  // The seed data must leave Ana two sign-ins short of 14, otherwise this check or the next one
  // fails.
  expect(held()).toEqual([]);
  signIn('aurora', 'ana');
  expect(held()).toEqual([1, 2]);
});

test('a product given by an achievement doesn’t count as the first purchase; a bought one costs coins and can be refunded', async () => {
  const { instance, signIn, ...sandbox } = setUp();
  const ana = instance.accounts.find(({ user_id }) => user_id === 101)!;
  const { coins } = ana;
  // Adds the item without a purchase record, which is how the test stands in for a gift.
  ana.owned_items.push(9001);
  const ask = (login: string, method: string, path: string, form?: Record<string, string>) =>
    sandbox.app.request(path, {
      method,
      headers: { authorization: `Bearer ${signIn('aurora', login).access_token}` },
      body: form && new URLSearchParams(form),
    });
  await ask('ana', 'POST', '/ws/SetAvatarItems.aspx?returnFormat=json', {
    customerId: 'aurora',
    userId: '101',
    competitionId: '201',
    itemId: '9001',
    using: 'true',
  });
  // Ana had the item already, yet using it still costs 60 coins and records the purchase that the
  // refund has to name.
  expect(ana.coins).toBe(coins - 60);
  const id = ana.purchases.at(-1)!.user_purchased_store_item_id;
  const refund = `/api/aurora/users/101/items/store/9001?userPurchasedStoreItemId=${id}`;
  expect((await ask('marina', 'DELETE', refund)).status).toBe(204);
  // The refund restores the earlier balance, and the item remains because Ana owned it before she
  // paid.
  expect(ana).toMatchObject({ coins, owned_items: expect.arrayContaining([9001]) });
});

test('a person whose clothes are taken away wears the first ones again', () => {
  const { instance } = setUp();
  const ana = instance.accounts.find(({ user_id }) => user_id === 101)!;
  ana.avatar!.items = [
    { id: 201, color: '' },
    { id: 611, color: '' },
    { id: 710, color: '' },
  ];
  // Only 611 is taken off, but 710 goes as well and 601 comes in its place, while 201 stays.
  takeOff(ana, wardrobeItem(instance, 611));
  expect(ana.avatar!.items.map(({ id }) => id)).toEqual([201, 601]);
});
