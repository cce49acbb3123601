import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { selectIsLoggedIn } from '~/core/store/auth';
import { openScreens } from '../../tests/openScreens';
import { setOnline, startWorld } from '../../tests/world';
import { Competition } from './Competition';
// Pages fetch their section; here it is at hand.
import './track/Track';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(async () => {
  setOnline(true);
  await world.close();
});

function open(address: string) {
  const routes = [
    { path: '/competition/:competitionId', element: <Competition /> },
    { path: '/competition/:competitionId/track/:trackId', element: <Competition main="track" /> },
    { path: '/loginform', element: <h1>Entrar</h1> },
  ];
  return openScreens({ world, routes, addresses: [address] });
}

const panelOf = (environment: string) => screen.findByRole('region', { name: environment });

test('another environment in the address brings the learner’s standing there', async () => {
  const { router } = await open('/competition/201');
  const before = await panelOf('Do grão à xícara');
  await within(before).findByText('1008');

  await router.navigate('/competition/202');
  const after = await panelOf('Atendimento que acolhe');
  await within(after).findByText('333');
  expect(screen.queryByText('1008')).toBeNull();
});

test.each(['GET /api/*/competitions/201/settings', 'GET /ws/getTrack.aspx'])(
  'one more try brings all that failed together with %s',
  async (on) => {
    world.sandbox.faults.add({ on, status: 500 });
    world.sandbox.faults.add({ on: 'GET /api/*/users/*/competitions/201', status: 500 });
    const { user } = await open('/competition/201/track/20101');
    await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
    await within(await panelOf('Do grão à xícara')).findByText('1008');
    await screen.findByRole('button', { name: /Da flor ao fruto/ });
  },
);

test('the user menu changes the language, but not without a network, and signs out', async () => {
  const { user, router } = await open('/competition/201');
  const openMenu = async () => user.click(await screen.findByRole('button', { name: /Seu menu|Your menu/ }));
  const choose = async (name: string) => user.click(await screen.findByRole('menuitem', { name }));
  const english = () => screen.findByRole('menuitemradio', { name: 'English' });

  await openMenu();
  await choose('Alterar idioma');
  const choice = await english();
  setOnline(false);
  await user.click(choice);
  await waitFor(() => expect(world.store.getState().ui.notifications[0]?.message).toBe('Network is needed!'));

  setOnline(true);
  await openMenu();
  await choose('Alterar idioma');
  await user.click(await english());
  await openMenu();
  await choose('Sign out');
  await screen.findByRole('heading', { name: 'Entrar' });
  expect(selectIsLoggedIn(world.store.getState())).toBe(false);
  expect(router.state.location.pathname).toBe('/loginform');
});
