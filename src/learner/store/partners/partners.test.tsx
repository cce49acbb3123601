import { screen, waitFor, within } from '@testing-library/react';
import { Outlet } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { loadUserRelated } from '~/core/environment/userRelated';
import { loadUser } from '~/core/user/user';
import { GlobalAlert } from '~/shell/theme/GlobalAlert';
import { openScreens } from '../../../../tests/openScreens';
import { startWorld } from '../../../../tests/world';
import { ItemStoreBalance } from './ItemStoreBalance';
import { PointsCatalogue } from './PointsCatalogue';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => {
  vi.restoreAllMocks();
  return world.close();
});

const withAlerts = (
  <>
    <Outlet />
    <GlobalAlert />
  </>
);
const children = [
  { path: '/competition/:competitionId/store', element: <ItemStoreBalance canTransferCoins minCoins={50} /> },
  { path: '/competition/:competitionId/store/conquistePontos', element: <PointsCatalogue /> },
  { path: '*', element: <h1>Adiante</h1> },
];

async function open(...addresses: string[]) {
  const visit = await openScreens({ world, routes: [{ element: withAlerts, children }], addresses });
  await Promise.all([
    world.store.dispatch(loadUser('aurora', 101)),
    world.store.dispatch(loadUserRelated('aurora', 101, 201)),
  ]);
  return visit;
}

const press = async (name: string) => (await screen.findByRole('button', { name })).click();
const aurora = () => world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
const ana = () => aurora().accounts.find(({ user_id }) => user_id === 101)!;

test('coins become credits of the partner once it knows who somebody is', async () => {
  const { user } = await open('/competition/201/store');
  await press('Recompensas');
  await user.type(await screen.findByRole('textbox', { name: 'Seu CPF' }), '52998224725');
  await press('Confirmar');

  await press('Transferir moedas');
  await user.type(await screen.findByRole('spinbutton'), '100');
  const transfer = async () => {
    await press('Transferir');
    within(await screen.findByRole('alertdialog'))
      .getByRole('button', { name: 'Confirmar' })
      .click();
  };
  const told = () => world.store.getState().ui.notifications.map(({ message }) => message);
  const credits = 'POST /api/*/integrations/giftpremium/credits';
  world.sandbox.faults.add({ on: credits, status: 500 });
  await transfer();
  await waitFor(() => expect(told()).toEqual(['Salvo com sucesso!', 'Falha ao enviar moedas!']));

  // The coins go, but the network is down before anybody hears of it. Trying again takes none of the others.
  world.sandbox.faults.add({ on: credits, lose: true });
  world.sandbox.faults.add({ on: 'GET /api/*/users/101/related', drop: true, times: 99 });
  await transfer();
  await waitFor(() => expect(told()).toHaveLength(3));
  await transfer();
  await waitFor(() => expect(world.store.getState().ui.isSubmitting).toBe(false));
  world.sandbox.faults.clear();
  await transfer();
  await screen.findByText('Transferência realizada com sucesso!');
  expect(ana().coins).toBe(240);
  expect(aurora().partner_members).toMatchObject([{ user_id: 101, credits: 100 }]);
});

test('the points catalogue opens at an address of its own, and closing it leads back', async () => {
  Object.assign(aurora().people[0]!, { document: '529.982.247-25' });
  const opened = { location: { replace: vi.fn() }, close: vi.fn() };
  vi.spyOn(window, 'open').mockReturnValue(opened as unknown as Window);
  const { router, user } = await open('/competition/202', '/competition/202/store/conquistePontos');
  await press('Acessar catálogo');
  await waitFor(() => expect(opened.location.replace).toHaveBeenCalled());
  expect(opened.location.replace.mock.lastCall?.[0]).toMatch(/outside\/catalogue\/[\w-]+$/);
  await user.keyboard('{Escape}');
  expect(router.state.location.pathname).toBe('/competition/202');
});
