import { act, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setEntity } from '~/core/store/entities';
import { AchievementListener } from '~/shell/AchievementListener';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import type { StoreItem } from '../store/storeItems';
import { Achievements } from './Achievements';

// There is no canvas to draw on.
vi.mock('../celebration/Confetti', () => ({ Confetti: () => <p>Confete</p> }));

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
afterEach(() => {
  vi.useRealTimers();
  return world.close();
});

test('the page tells what is reached and what is still to be, after a second try', async () => {
  world.sandbox.faults.add({ on: 'GET /ws/getAchievements.aspx', status: 500 });
  const routes = [{ path: '/competition/:competitionId/achievements', element: <Achievements /> }];
  const { user } = await openScreens({ world, routes, addresses: ['/competition/201/achievements'] });
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));

  await screen.findByText('Mão na terra');
  await user.click(screen.getByRole('switch', { name: 'Só as desbloqueadas' }));
  screen.getByText('Primeira saca');
  expect(screen.queryByText('Mão na terra')).toBeNull();
});

const tell = (entity: string, ACHIEVEMENT: unknown) =>
  act(async () => void world.store.dispatch(setEntity(entity, { ROOT: { ACHIEVEMENTS: { ACHIEVEMENT } } })));

test('what is reached is told once to each person, wherever the service tells of it', async () => {
  const { store } = world;
  const notices = () => store.getState().ui.notifications.map(({ message }) => message);
  const told = (name: string, notify = 'true') => ({ id: name, name, notify });

  const routes = [{ path: '/', element: <AchievementListener /> }];
  await openScreens({ world, routes, addresses: ['/'] });
  await tell('competitionRoundAnswer', told('Primeiro gole'));
  await expect.poll(notices).toEqual(['Primeiro gole']);
  await tell('competitionTracks', [told('Primeiro gole'), told('Quieta', 'false'), told('Primeira saca')]);
  expect(notices()).toEqual(['Primeiro gole', 'Primeira saca']);

  screen.getByText('Confete');

  // Equal notices of one second are one.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 2000 });
  act(() => void world.signIn('aurora', 'davi'));
  await tell('competitionRoundAnswer', told('Primeiro gole'));
  await expect.poll(notices).toEqual(['Primeiro gole', 'Primeira saca', 'Primeiro gole']);
});

test('unlocked items are offered one after the other, those that come meanwhile at the end', async () => {
  const routes = [{ path: '/', element: <AchievementListener /> }];
  const { user } = await openScreens({ world, routes, addresses: ['/'] });
  const bringing = (id: string, ...names: string[]) => {
    const items = names.map((name) => ({ id: name, name, category: 'chapeu', competitionId: '201' }));
    return {
      id,
      includeOnAvatar: 'true',
      AVATAR_ITEMS: { AVATAR_ITEM: items.length > 1 ? items : items[0] },
    };
  };
  await tell('competitionRoundAnswer', bringing('1', 'Coroa', 'Boné'));
  await user.click(await screen.findByRole('button', { name: 'Coroa' }));
  await tell('competitionTracks', bringing('2', 'Gorro'));
  await user.click(await screen.findByRole('button', { name: 'Boné' }));
  await user.click(await screen.findByRole('button', { name: 'Gorro' }));
  expect(screen.queryByRole('button')).toBeNull();
});
