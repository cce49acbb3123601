/*
 * Tests how the Zoom authorisation screen behaves when something goes wrong, with `window.open`
 * mocked so that no real window appears. In each case the text about the opened window must be
 * absent at the end.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => {
  // Puts the real `window.open` back, so that one test's mock can't reach the next.
  vi.restoreAllMocks();
  return world.close();
});

test.each(['integrations/zoom/users', 'infos/platforms'])(
  'if %s fails, the provider’s window closes and the administrator reads why',
  async (path) => {
    const close = vi.fn();
    vi.spyOn(window, 'open').mockReturnValue({ close } as unknown as Window);
    const user = openAdministration(world, 'marina', '#/menu?editor=integrate/zoom/add');
    const authorize = await screen.findByRole('button', { name: 'Autorizar' });
    // The fault is added after the button has appeared, so it affects the requests made from the
    // click onwards and not the earlier loading of the screen.
    world.sandbox.faults.add({ on: `GET /api/*/${path}`, status: 500 });
    await user.click(authorize);
    await waitFor(() => expect(close).toHaveBeenCalled());
    await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
    expect(screen.queryByText(/janela que se abriu/)).toBeNull();
  },
);

test('the administrator reads that the browser has blocked the provider’s window', async () => {
  // Browsers return `null` from `window.open` when they block a pop-up.
  vi.spyOn(window, 'open').mockReturnValue(null);
  const user = openAdministration(world, 'marina', '#/menu?editor=integrate/zoom/add');
  await user.click(await screen.findByRole('button', { name: 'Autorizar' }));
  await screen.findByText(/Permita pop-ups/);
  expect(screen.queryByText(/janela que se abriu/)).toBeNull();
});
