/*
 * Mounts the terms dialog on its own and checks when it closes and when the terms count as
 * settled. The tests dispatch `loadUser` themselves after opening the page, because no dialog can
 * open before the person's record is in the store.
 */
import { screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { loadUser } from '~/core/user/user';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { AcceptanceTerm } from './AcceptanceTerm';
import { selectIsTermSettled } from './termAcceptance';

test('the terms of use stay open until the service has stored the acceptance, and don’t open again', async () => {
  const world = await startWorld();
  const caio = world.sandbox.world.instances[0]!.people.find(({ login }) => login === 'caio')!;
  // Kept for the last check: the save sends just the ids of the groups, and must leave the
  // person's groups as they were.
  const groups = caio.groups;
  const routes = [{ path: '/', element: <AcceptanceTerm /> }];
  const { user } = await openScreens({ world, routes, addresses: ['/'], login: 'caio' });
  await world.store.dispatch(loadUser('aurora', caio.user_id));

  world.sandbox.faults.add({ on: 'PUT /api/*/users/one/*', status: 500 });
  const accept = await screen.findByRole('button', { name: 'Aceito' });
  await user.click(accept);
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
  expect(caio.acceptance_term).toBe(false);
  await user.click(accept);
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect(caio).toMatchObject({ acceptance_term: true, name: 'Caio Nunes', groups });
  world.close();
});

test('a learner of a company without terms of use isn’t held up', async () => {
  const world = await startWorld();
  const aurora = world.sandbox.world.instances[0]!;
  // Has to be set before the terms are requested.
  aurora.acceptance_term = null;
  const caio = aurora.people.find(({ login }) => login === 'caio')!;
  await openScreens({
    world,
    routes: [{ path: '/', element: <AcceptanceTerm /> }],
    addresses: ['/'],
    login: 'caio',
  });
  // Without the person's record or a response about the terms, nothing is settled yet. The empty
  // response then settles it, although the person has accepted nothing.
  expect(selectIsTermSettled(world.store.getState())).toBe(false);
  await world.store.dispatch(loadUser('aurora', caio.user_id));
  await waitFor(() => expect(selectIsTermSettled(world.store.getState())).toBe(true));
  world.close();
});
