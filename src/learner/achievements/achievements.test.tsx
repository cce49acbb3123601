/*
 * Exercises the achievements page and the listener for new achievements against a simulated world
 * that has its own store, sign-in and web services. The listener's tests put answers straight into
 * the store with `tell` and then read the notices in the store or the texts on the screen. The
 * other tests let real loads run and add faults to the sandbox to make them fail. The tests share
 * only `world`, which is started before each one and closed after it.
 */
import { act, cleanup, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setEntity } from '~/core/store/entities';
import { loadCompetitionTracks, selectCompetitionTracksEntity } from '~/core/tracks/competitionTracks';
import { selectCompetitionTracks } from '~/core/tracks/selectors';
import { AchievementListener } from '~/shell/AchievementListener';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import type { StoreItem } from '../store/storeItems';
import { Achievements } from './Achievements';

// Replaces the confetti by a text, because the test environment has no canvas.
vi.mock('../celebration/Confetti', () => ({ Confetti: () => <p>Confete</p> }));

// Stands in for the purchase with a button that bears the item's name. A test can thus see which
// item is on offer and click it away to reach the next.
vi.mock('../store/ItemStoreBuy', () => ({
  ItemStoreBuy: ({ item, onClose }: { item: StoreItem; onClose: () => void }) => (
    <button type="button" onClick={onClose}>
      {item.name}
    </button>
  ),
}));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
// Undoes the fake clock and the stubbed width, which would otherwise last into the next test.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  return world.close();
});

test('after a failed load, a second try shows reached and other achievements', async () => {
  // Nothing removes this fault later, so the test relies on it being used up before the second
  // try.
  world.sandbox.faults.add({ on: 'GET /ws/getAchievements.aspx', status: 500 });
  const routes = [{ path: '/competition/:competitionId/achievements', element: <Achievements /> }];
  const { user } = await openScreens({ world, routes, addresses: ['/competition/201/achievements'] });
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));

  // This achievement is not reached yet. It must show first, or its absence after the switch would
  // prove nothing.
  await screen.findByText('Mão na terra');
  await user.click(screen.getByRole('switch', { name: 'Só as desbloqueadas' }));
  screen.getByText('Primeira saca');
  expect(screen.queryByText('Mão na terra')).toBeNull();
});

/**
 * `ACHIEVEMENT` may be a single object or a list, as both forms occur in answers. The async `act`
 * lets the listener's effects run before the test goes on.
 */
const tell = (entity: string, ACHIEVEMENT: unknown) =>
  act(async () => void world.store.dispatch(setEntity(entity, { ROOT: { ACHIEVEMENTS: { ACHIEVEMENT } } })));

test('each person gets one notice for an achievement, whichever answer contains it', async () => {
  const { store } = world;
  const notices = () => store.getState().ui.notifications.map(({ message }) => message);
  // The id equals the name, so telling the same name twice means the same achievement.
  const told = (name: string, notify = 'true') => ({ id: name, name, notify });

  const routes = [{ path: '/', element: <AchievementListener /> }];
  await openScreens({ world, routes, addresses: ['/'] });
  await tell('competitionRoundAnswer', told('Primeiro gole'));
  await expect.poll(notices).toEqual(['Primeiro gole']);
  // Of these three, the first was already told and the second asks for no notice, so only the
  // third adds one.
  await tell('competitionTracks', [told('Primeiro gole'), told('Quieta', 'false'), told('Primeira saca')]);
  expect(notices()).toEqual(['Primeiro gole', 'Primeira saca']);

  // Each achievement has its own confetti, and that of the first one is still falling.
  expect(screen.getAllByText('Confete')).toHaveLength(2);

  // Equal notices within a second count as one, so the clock moves on before the next person signs in.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 2000 });
  // The second person hears of the same achievement, so what was told must be remembered per
  // person. The expected list is also short again: the first person's two notices are gone.
  act(() => void world.signIn('aurora', 'davi'));
  await tell('competitionRoundAnswer', told('Primeiro gole'));
  await expect.poll(notices).toEqual(['Primeiro gole']);
});

test('on phones, a notice waits until the learner has left the module, also after a reload', async () => {
  vi.stubGlobal('innerWidth', 360);
  const { store } = world;
  const notices = () => store.getState().ui.notifications.map(({ message }) => message);
  const routes = [{ path: '*', element: <AchievementListener /> }];
  const open = () => openScreens({ world, routes, addresses: ['/competition/201/round/2010104'] });
  await open();
  await tell('competitionRoundAnswer', { id: '1', name: 'Primeiro gole', notify: 'true' });
  // `findByText` rejects only after the full 1.5 seconds, which gives a notice that is wrongly
  // shown late the time to appear.
  await expect(screen.findByText('Confete', undefined, { timeout: 1500 })).rejects.toThrow();
  expect(notices()).toEqual([]);
  // Unmounts the listener and then empties the entity, so that the later notice can't come from
  // the old answer.
  cleanup();
  act(() => void store.dispatch(setEntity('competitionRoundAnswer', {})));
  const { router } = await open();
  await act(() => router.navigate('/competition/201'));
  await expect.poll(notices).toEqual(['Primeiro gole']);
});

test('unlocked items are offered one by one and once each, but not during a module', async () => {
  const routes = [{ path: '*', element: <AchievementListener /> }];
  const { user, router } = await openScreens({
    world,
    routes,
    addresses: ['/competition/201/round/2010104'],
  });
  const bringing = (id: string, ...names: string[]) => {
    const items = names.map((name) => ({ id: name, name, category: 'chapeu', competitionId: '201' }));
    return {
      id,
      includeOnAvatar: 'true',
      AVATAR_ITEMS: { AVATAR_ITEM: items.length > 1 ? items : items[0] },
    };
  };
  const leave = async (name: string) => user.click(await screen.findByRole('button', { name }));

  await tell('competitionRoundAnswer', bringing('1', 'Coroa', 'Boné'));
  await expect(screen.findByRole('button', undefined, { timeout: 1500 })).rejects.toThrow();
  await act(() => router.navigate('/competition/201'));
  await leave('Coroa');
  // Repeats the first achievement while its second item is still waiting, and brings that item
  // once more with another achievement. "Boné" thus occurs three times in the two answers but must
  // be offered once.
  await tell('competitionTracks', [bringing('1', 'Coroa', 'Boné'), bringing('2', 'Boné', 'Gorro')]);
  await leave('Boné');
  await leave('Gorro');
  expect(screen.queryByRole('button')).toBeNull();
});

test('a list of tracks that the device has kept announces no achievements', async () => {
  const { store, sandbox } = world;
  const { userId } = world.signIn('aurora', 'ana');
  const { achievements } = sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
  achievements[0]!.user_achievements = [
    { user_id: userId, registration_date: '2026-03-02T12:00:00Z', is_announced: false },
  ];
  const load = () => store.dispatch(loadCompetitionTracks('aurora', userId, '201'));
  const news = () => selectCompetitionTracksEntity(store.getState()).ROOT?.ACHIEVEMENTS;
  await load();
  expect(news()).toBeDefined();

  sandbox.faults.add({ on: 'GET /ws/getTrack.aspx', status: 503 });
  await load();
  // The kept copy lacks the achievements, though the first load had them. The last check shows
  // that the tracks themselves are there, so the missing news is not just an empty entity.
  expect(news()).toBeUndefined();
  expect(selectCompetitionTracks(store.getState())).not.toEqual([]);
});
