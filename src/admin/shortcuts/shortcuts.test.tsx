/*
 * Opens the page of a track as two administrators and reads the shortcuts from the document. The
 * first test checks that the buttons follow the rights, the second that a press puts the page's
 * ids into the address and stores the page to return to. Both use a small table of screens instead
 * of the real one.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

// Only these three screens exist here, so they bound the shortcuts that can be expected. Vitest
// moves this call above the imports, which is why `row` is defined inside the factory.
vi.mock('../screens', () => {
  const row = (title: string) => ({ title, load: async () => ({ default: () => null }) });
  return {
    views: {},
    screens: {
      'user/edit': row('vyx.admin.editorNavBar.EditUser'),
      'competition/edit': row('vyx.admin.editorNavBar.editCompetition'),
      'round/add': row('vyx.admin.editorNavBar.NewMission'),
    },
  };
});

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Waits for a module's button, so that the track is there before a test goes on. The shortcuts may
 * come later still, hence the `waitFor` in the tests.
 */
async function openTrackAs(login: string) {
  const user = openAdministration(world, login, '#/competition/201/track/20101');
  await screen.findByRole('button', { name: /Da flor ao fruto/ });
  return user;
}
/**
 * Sorted and in lower case, so that the expected names depend neither on the buttons' places on
 * the page nor on capitals.
 */
const shortcuts = () =>
  Array.from(document.querySelectorAll<HTMLElement>('.EditorShortcutButton'), ({ title }) =>
    title.toLowerCase(),
  ).sort();

test('a page offers shortcuts only to screens that the administrator may open', async () => {
  await openTrackAs('paulo');
  await waitFor(() => expect(shortcuts()).toEqual(['editar usuário']));
});

test('a shortcut passes the page’s ids to its screen, and remembers the page', async () => {
  const user = await openTrackAs('marina');
  await waitFor(() => expect(shortcuts()).toEqual(['editar ambiente', 'editar usuário', 'novo módulo']));
  await user.click(document.querySelector('#step1_Training-plus')!);
  // The ids stand in the order of the row's `reads`. This shortcut has no `tabFor`, and its
  // undefined `activeTab` leaves no trace in the address.
  expect(window.location.hash).toBe(
    '#/competition/201/track/20101?editor=round/add&competitionId=201&trackId=20101&order=6&origin=shortcut',
  );
  expect(localStorage.getItem('redirectTo')).toBe('/competition/201/track/20101');
});
