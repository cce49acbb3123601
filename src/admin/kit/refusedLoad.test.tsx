/*
 * Checks that screens whose load is answered with 403 say that access is refused and offer no
 * retry button, for both an administrator's lists and editors and pages of an environment.
 */
import { screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

test.each([
  ['marina', '#/menu?editor=skill/all', 'GET /api/*/skills'],
  ['marina', '#/menu?editor=skill/edit&skillId=1', 'GET /api/*/skills/1'],
  ['ana', '#/competition/201/complementarymaterial', 'GET /api/*/complementarymaterials/*'],
  ['ana', '#/competition/201/round/2010105/0', 'GET /ws/getRound.aspx'],
])('%s reads at %s that access is refused, and is offered no other try', async (login, address, on) => {
  world.sandbox.faults.add({ on, status: 403, times: 9 });
  openAdministration(world, login, address);
  await screen.findByText('Você não tem permissão para ver isto.');
  // Checked after the message has appeared; while the page is loading, the button would be missing
  // anyway.
  expect(screen.queryByRole('button', { name: 'Tentar de novo' })).toBeNull();
});
