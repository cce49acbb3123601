import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => {
  vi.restoreAllMocks();
  return world.close();
});

test.each(['integrations/zoom/users', 'infos/platforms'])(
  'the provider’s window closes again, and people hear why, when %s fails',
  async (path) => {
    const close = vi.fn();
    vi.spyOn(window, 'open').mockReturnValue({ close } as unknown as Window);
    const user = openAdministration(world, 'marina', '#/menu?editor=integrate/zoom/add');
    const authorize = await screen.findByRole('button', { name: 'Autorizar' });
    world.sandbox.faults.add({ on: `GET /api/*/${path}`, status: 500 });
    await user.click(authorize);
    await waitFor(() => expect(close).toHaveBeenCalled());
    await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
    expect(screen.queryByText(/janela que se abriu/)).toBeNull();
  },
);

test('people hear that their browser has kept the provider’s window from opening', async () => {
  vi.spyOn(window, 'open').mockReturnValue(null);
  const user = openAdministration(world, 'marina', '#/menu?editor=integrate/zoom/add');
  await user.click(await screen.findByRole('button', { name: 'Autorizar' }));
  await screen.findByText(/Permita pop-ups/);
  expect(screen.queryByText(/janela que se abriu/)).toBeNull();
});
