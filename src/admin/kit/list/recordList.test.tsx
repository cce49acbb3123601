/*
 * Runs the administration screens against a simulated service to check what happens around changes
 * to listed records. Deleting or saving must also update other data in the store that shows the
 * same records, a deletion must count as done even if its response never arrives, and one bulk
 * action must appear only for people with the right to it. Each test starts its own world, which
 * is closed afterwards.
 */
import { cleanup, screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { selectIdentity } from '~/core/store/auth';
import { loadUserSkills, selectUserSkills } from '~/learner/home/skills';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

test('a deleted or saved record is updated at once in the list and on the page beneath', async () => {
  const { store } = world;
  // Reads the store anew at each call, so the `waitFor` checks below see later changes.
  const shown = () => selectUserSkills(store.getState()).map(({ name }) => name);
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/all');
  await screen.findByText('Degustação');
  // Fills the learner's skills, which are loaded apart from the administration's list. Without
  // them `shown` would have nothing to compare.
  await store.dispatch(loadUserSkills('aurora', selectIdentity(store.getState()).userId));
  const [first, second, ...others] = shown();
  expect(first).toBe('Degustação');

  // The third checkbox is that of the second skill, which must then disappear while the first
  // stays.
  const [, , box] = screen.getAllByRole('checkbox');
  await user.click(box!);
  await user.click(screen.getByTestId('SkillList__BtnDelete'));
  await user.click(within(await screen.findByRole('alertdialog')).getAllByRole('button')[1]!);
  await waitFor(() => expect(shown()).toEqual([first, ...others]));
  await waitFor(() => expect(screen.queryByText(second!)).toBeNull());

  await user.click(screen.getByText('Degustação'));
  const name = await screen.findByRole('textbox', { name: /^Nome/ });
  await user.click(name);
  await user.clear(name);
  await user.type(name, 'Prova');
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  // The renamed skill keeps its place, and the deleted one doesn't come back with the reload.
  await waitFor(() => expect(shown()).toEqual(['Prova', ...others]));
  await screen.findByText('Prova');
});

test.each([
  ['skill/all', 'skills', ''],
  ['category/all', 'categories/*', ''],
  ['round/all&competitionId=201&trackId=20101', 'rounds', 'perder os pontos'],
  ['track/all&competitionId=201', 'tracks', 'perder os pontos'],
])('in %s, a deletion whose response was lost has succeeded', async (list, path, loss) => {
  const user = openAdministration(world, 'marina', `#/menu?editor=${list}`);
  // The count in the label shows that the list is ready and nothing is selected yet.
  await screen.findByRole('button', { name: 'Excluir selecionados (0)' });
  const before = screen.getAllByRole('checkbox');
  await user.click(before.at(-1)!);
  // Added after the list has loaded, so that only the deletion is affected.
  world.sandbox.faults.add({ on: `DELETE /api/*/${path}`, lose: true });
  await user.click(screen.getByRole('button', { name: 'Excluir selecionados (1)' }));
  const question = await screen.findByRole('alertdialog');
  expect(question.textContent).toContain(loss);
  await user.click(within(question).getByRole('button', { name: 'Confirmar' }));
  await waitFor(() => expect(screen.getAllByRole('checkbox')).toHaveLength(before.length - 1));
  // Exactly one notice: an error shown before the success would fail here, too.
  expect(world.store.getState().ui.notifications.map(({ type }) => type)).toEqual(['success']);
});

test.each(['round/all&trackId=20101', 'track/all'])(
  'in %s, only administrators with the right to attempts can delete results',
  async (list) => {
    const removal = { name: /^Excluir tentativas/ };
    const address = `#/menu?editor=${list}&competitionId=201`;
    openAdministration(world, 'otavio', address);
    await screen.findByRole('button', { name: /^Excluir selecionados/ });
    // Means something only because the other delete button has already appeared; before that, no
    // action would be found.
    expect(screen.queryByRole('button', removal)).toBeNull();
    // Removes the first person's screen, so that the button found next can only come from the
    // second.
    cleanup();
    openAdministration(world, 'marina', address);
    await screen.findByRole('button', removal);
  },
);
