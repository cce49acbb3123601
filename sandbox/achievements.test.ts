import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { demoAchievement } from './seed/achievements';
import { takeOff } from './world/avatars';
import { wardrobeItem } from './world/storeItems';

/** An environment's company, with achievements for one learner to reach. */
function setUp(...criteria: [id: number, criteria_id: string, value: string][]) {
  const sandbox = createSandbox();
  const instance = sandbox.world.instances[0]!;
  instance.achievements = criteria.map(([id, criteria_id, value]) =>
    demoAchievement(id, 201, { name: String(id), description: '', criteria_id, value }),
  );
  const held = () =>
    instance.achievements
      .filter(({ user_achievements }) => user_achievements.some(({ user_id }) => user_id === 101))
      .map(({ achievement_id }) => achievement_id);
  return { ...sandbox, instance, held };
}

test('somebody who signs in for the nth time reaches what is given for it, and what that leads to', () => {
  const { instance, held, signIn } = setUp(
    [1, 'total_acessos_sistema', '14'],
    [2, 'conquista_desbloqueada', ''],
    [3, 'conquista_desbloqueada', ''],
  );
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
  lead(3, 1, 99);
  signIn('aurora', 'ana');
  expect(held()).toEqual([]);
  signIn('aurora', 'ana');
  expect(held()).toEqual([1, 2]);
});

test('who loses their clothes has those that everybody begins with', () => {
  const { instance } = setUp();
  const ana = instance.accounts.find(({ user_id }) => user_id === 101)!;
  ana.avatar!.items = [
    { id: 201, color: '' },
    { id: 611, color: '' },
    { id: 710, color: '' },
  ];
  takeOff(ana, wardrobeItem(instance, 611));
  expect(ana.avatar!.items.map(({ id }) => id)).toEqual([201, 601]);
});
