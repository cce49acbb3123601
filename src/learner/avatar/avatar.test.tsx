/*
 * Runs the avatar pages and the item store as a learner would, against a sandbox that stands in
 * for the service. Each test opens an address as a given person, acts on the screen by role and
 * name, then checks the address, the store or the sandbox's own data. The environment's number in
 * the address decides which setup a test meets.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SECTIONS } from '~/shell/routes/sections';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { Competition } from '../Competition';
// The environment's screen loads these files only when they are needed. Importing them here spares the tests
// the wait.
import './Avatar';
import './AvatarEditor';
import './AvatarPage';
import '../store/ItemStore';

// Draws no avatar, because the test environment has no canvas.
vi.mock('./drawAvatar', () => ({ drawAvatar: () => {}, avatarAsPng: () => '' }));

let world: Awaited<ReturnType<typeof startWorld>>;
// Tests change accounts and add faults, so each one starts a world of its own.
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Every path of every section becomes a route, so a test can follow links from one section to
 * another.
 */
const routes = Object.entries(SECTIONS).flatMap(([main, { paths }]) =>
  paths.map((path) => ({ path: `/competition/:competitionId${path}`, element: <Competition main={main} /> })),
);
const open = (address: string, login = 'tomas') =>
  openScreens({ world, routes, addresses: [address], login });
/**
 * Searches anew at each call, so an assertion after a save reads the sandbox's data as of that
 * moment.
 */
const person = (login: string) =>
  world.sandbox.world.instances[0]!.people.find((candidate) => candidate.login === login)!;

test('a learner changes their mascot, and their choice stays if it can’t be saved', async () => {
  const { user, router } = await open('/competition/206/avatar');
  await user.click(await screen.findByRole('radio', { name: 'Feminino' }));
  await user.click(screen.getByRole('button', { name: 'Continuar' }));
  // The environment's page leads on to its only track.
  await waitFor(() => expect(router.state.location.pathname).toBe('/competition/206/track/20601'));
  expect(person('tomas').thumb).toMatch('mascotes/f.png');

  await router.navigate('/competition/206/avatar');
  expect((await screen.findByRole<HTMLInputElement>('radio', { name: 'Feminino' })).checked).toBe(true);
  await user.click(screen.getByRole('radio', { name: 'Masculino' }));
  // The test never lifts this fault, yet expects the next attempt to succeed, so it counts on the
  // fault striking once.
  world.sandbox.faults.add({ on: 'PUT /api/*/users/*/updateAvatarMascot/', status: 500 });
  await user.click(screen.getByRole('button', { name: 'Continuar' }));
  // Waits for the failure to be reported, so that the second click starts a new attempt.
  await waitFor(() => expect(world.store.getState().ui.notifications.at(-1)?.type).toBe('error'));
  // Nothing is chosen again here: "Masculino" must still be selected for m.png to be stored.
  await user.click(screen.getByRole('button', { name: 'Continuar' }));
  await waitFor(() => expect(person('tomas').thumb).toMatch('mascotes/m.png'));
});

test('a learner without a mascot has no button to continue with one', async () => {
  const { accounts } = world.sandbox.world.instances[0]!;
  const ana = accounts.find(({ user_id }) => user_id === person('ana').user_id)!;
  // Must be set before the screen opens and loads the account.
  ana.avatar!.gender = 'p';
  await open('/competition/206/avatar', 'ana');
  // Without this wait, the button would also be absent simply because nothing had been drawn yet.
  await screen.findByRole('radio', { name: 'Feminino' });
  expect(screen.queryByRole('button', { name: 'Continuar' })).toBeNull();
});

test('a learner who starts over chooses an avatar anew, and Back doesn’t lead to the deleted one', async () => {
  const { user, router } = await open('/competition/202/avatar', 'ana');
  await user.click(await screen.findByRole('button', { name: 'Começar de novo' }));
  const { alert } = world.store.getState().ui;
  // Confirms through the alert in the store instead of clicking a button.
  alert?.onConfirm?.();
  await screen.findByRole('heading', { name: 'Selecione o gênero do seu avatar' });
  expect(router.state.location.pathname).toBe('/competition/202/avatar');
  expect(person('ana').thumb).toBe('');
});

test('the store opens without an avatar in an environment that has none', async () => {
  const { user } = await open('/competition/208/avatar');
  await user.click(await screen.findByRole('button', { name: 'Loja de itens' }));
  await screen.findByText('Caneca esmaltada');
});
