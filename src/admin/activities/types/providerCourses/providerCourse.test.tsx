/*
 * Drives the editor for provider courses through the administration page and compares the records
 * that the sandbox holds afterwards. One test creates activities from the catalogue while faults
 * interrupt the save, and the other edits a stored activity. Both read the sandbox's records
 * directly, so they check what was stored rather than what the page shows. Each test starts its
 * own world and closes it at the end.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { findRound } from '../../../../../sandbox/world/rounds';
import { openAdministration } from '../../../../../tests/openAdministration';
import { startWorld } from '../../../../../tests/world';

const ROUND = 2010105;
const MODULE = `competitionId=201&trackId=20101&roundId=${ROUND}`;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const company = () => world.sandbox.world.instances[0]!;
const titleOf = (id: number) => company().activities.find(({ activity_id }) => activity_id === id)!.title;

test('chosen courses are added to the module once and in order, though requests fail', async () => {
  const { round } = findRound(company(), ROUND);
  const before = round.activities.length;
  const count = company().activities.length;
  // Skips the activities that the module had at the start, so a duplicate or a wrong order among
  // the new ones shows up.
  const placed = () => round.activities.slice(before).map(({ activity_id }) => titleOf(activity_id));
  const user = openAdministration(
    world,
    'marina',
    `#/menu?editor=activity/add&activityTypeId=alura&${MODULE}`,
  );
  const search = await screen.findByRole('searchbox');
  const choose = async (text: string, course: RegExp) => {
    await user.clear(search);
    await user.type(search, text);
    await user.click(await screen.findByRole('button', { name: course }));
  };
  // Waits for `aria-disabled` to go, because a simulated click doesn't wait for that by itself.
  const confirm = async () => {
    const button = screen.getByTestId('Modal__BtnConfirm');
    await waitFor(() => expect(button.getAttribute('aria-disabled')).toBeNull());
    await user.click(button);
  };
  expect(screen.getByTestId('Modal__BtnConfirm').getAttribute('aria-disabled')).toBe('true');
  await user.click(search);
  // Four letters are one fewer than the shortest search, so no course may be offered yet.
  await user.type(search, 'Exce');
  expect(screen.queryByRole('button', { name: /^Selecionar/ })).toBeNull();
  await choose('Excel', /^Selecionar Excel: tabelas/);
  await choose('retrat', /^Selecionar Retratos/);
  await user.click(screen.getByRole('button', { name: /^Deselecionar Retratos/ }));
  await choose('excel', /^Selecionar Excel: fórmulas/);

  // One fault loses the answer to a creation, the other refuses the placing once. The next Confirm
  // must therefore continue with the two activities that exist already.
  world.sandbox.faults.add({ on: 'POST /api/*/activities/alura', lose: true });
  world.sandbox.faults.add({ on: 'POST /api/*/rounds/notRecurrents/*/activities', status: 500, times: 1 });
  await confirm();
  await waitFor(() => expect(company().activities).toHaveLength(count + 2));
  // The first save has failed. Choose one more course before clicking Confirm again.
  await waitFor(() => expect(document.querySelector('.Spinner')).toBeNull());
  await choose('luz natural', /^Selecionar Fotografia/);
  await confirm();
  await waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
  expect(placed()).toEqual([
    'Excel: tabelas dinâmicas',
    'Excel: fórmulas para o dia a dia',
    'Fotografia: luz natural',
  ]);
  // Two activities from the first attempt and one from the second make three. Creating the first
  // two again would make five.
  expect(company().activities).toHaveLength(count + 3);
});

test('only the platform’s own fields of a stored provider’s course can be changed', async () => {
  const course = company().activities.find(({ title }) => title === 'Fotografia: luz natural')!;
  // Gives the record a link, so that the comparison at the end notices if saving empties it.
  course.link = 'https://example.org/curso';
  const stored = `activityId=${course.activity_id}&activityTypeId=alura`;
  const user = openAdministration(world, 'marina', `#/menu?editor=activity/edit&${stored}`);
  expect(await screen.findByRole('textbox', { name: /^Nome/ })).toHaveProperty('disabled', true);
  await user.click(screen.getByRole('tab', { name: 'Avançado' }));
  await user.type(await screen.findByRole('textbox', { name: /^Código externo/ }), 'FOTO-1');
  // A copy is needed, because the save changes this very object, and comparing it with itself
  // would prove nothing.
  const before = { ...course };
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
  const { title, statement, url, image, link } = before;
  expect(course).toMatchObject({ title, statement, url, image, link, external_code: 'FOTO-1' });
});
