/*
 * Tests the list and the form of achievements through the screen, against a simulated service that
 * starts anew for each test. A test first prepares the service's records where it needs to, then
 * opens an address, acts as the administrator and compares the screen or the stored records.
 * Saving takes time, so checks of saved records wait with `waitFor`.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

/**
 * Assigned before each test, so that records changed by one test don't reach the next.
 */
let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * A function rather than a constant, because `world` has no value yet when the module loads and
 * one test replaces the whole array.
 */
const achievements = () => world.sandbox.world.instances[0]!.achievements;
/**
 * Returns the stored record itself, not a copy: an assignment to it changes what the service
 * holds.
 */
const find = (id: number) => achievements().find(({ achievement_id }) => achievement_id === id)!;
/**
 * The address continues after `achievement/`, so further parameters follow with `&`, as in
 * `edit&achievementId=1`.
 */
const open = (address: string) => openAdministration(world, 'marina', `#/menu?editor=achievement/${address}`);
const confirm = (user: ReturnType<typeof open>) => user.click(screen.getByTestId('Modal__BtnConfirm'));

test('the list of achievements filters by environment, status and search at once', async () => {
  find(2).status = false;
  const user = open('all&competitionId=201');
  // Waits for an active row first. Before the rows arrive, the next check would pass without
  // proving anything.
  await screen.findByText('Primeiro gole');
  expect(screen.queryByText('Primeira saca')).toBeNull();
  await user.selectOptions(screen.getByRole('combobox', { name: 'Status' }), 'Todos');
  await screen.findByText('Primeira saca');
  const search = screen.getByRole('searchbox');
  await user.click(search);
  // Typed without an accent on purpose. The names of the two rows that stay don't contain the
  // word, so the search has to match their descriptions.
  await user.type(search, 'modulo{Enter}');
  await waitFor(() => expect(screen.queryByText('Mão na terra')).toBeNull());
  screen.getByText('Primeiro gole');
  screen.getByText('Primeira saca');
  // An achievement that matches the search, but belongs to another environment.
  expect(screen.queryByText('Sorriso no balcão')).toBeNull();
});

/** Makes achievement 1 require either both achievements 14 and 2, or achievement 3. */
function makeDependent() {
  // `group(51, 14, 2)` gives a group with the id 51 that needs achievements 14 and 2. Ids other
  // than 0 mark the groups as stored.
  const group = (id: number, ...ids: number[]) => ({
    achievement_pre_requisite_id: id,
    achievement_pre_requisite_condition_details: ids.map((achievement_id) => ({ achievement_id })),
  });
  Object.assign(find(1).settings, {
    criteria_id: 'conquista_desbloqueada',
    achievement_pre_requisite: { conditions: [group(51, 14, 2), group(52, 3)] },
  });
}

test('a removed group of prerequisites is deleted, and an unfinished one isn’t sent', async () => {
  makeDependent();
  const user = open('edit&achievementId=1');
  const [first] = await screen.findAllByRole('combobox', { name: /^Condição 1/ });
  expect(within(first!).queryByRole('option', { name: 'Mão na terra' })).toBeNull();
  // Three changes meet in one save. Group 52 is stored, so it is sent empty and deleted; the added
  // group has the id 0 and no choice, so it is left out; clearing the first select takes 14 out of
  // group 51, which leaves 2.
  await user.click(screen.getByRole('button', { name: 'Remover Condição 2' }));
  await user.click(screen.getByRole('button', { name: 'adicionar grupo de condição' }));
  await user.selectOptions(screen.getByRole('combobox', { name: 'Condição 1 1' }), 'Selecione...');
  await confirm(user);
  await waitFor(() =>
    expect(find(1).settings.achievement_pre_requisite?.conditions).toEqual([
      {
        achievement_pre_requisite_id: 51,
        achievement_pre_requisite_condition_details: [{ achievement_id: 2 }],
      },
    ]),
  );
});

test('an achievement that depends on others needs at least one of them', async () => {
  makeDependent();
  const user = open('edit&achievementId=1');
  for (const select of await screen.findAllByRole('combobox', { name: /^Condição/ }))
    await user.selectOptions(select, 'Selecione...');
  await confirm(user);
  await screen.findByText('Escolha pelo menos uma conquista.');
  // Both groups are still stored although the form shows none chosen, so the refused save has
  // changed nothing.
  expect(find(1).settings.achievement_pre_requisite?.conditions).toHaveLength(2);
});

test('a prerequisite that was deleted shows as missing', async () => {
  makeDependent();
  // The filter runs to its end before the assignment, so `find(2)` still finds the record while it
  // is being compared.
  world.sandbox.world.instances[0]!.achievements = achievements().filter((one) => one !== find(2));
  open('edit&achievementId=1');
  const select = await screen.findByRole('combobox', { name: 'Condição 1 2' });
  expect(select).toHaveProperty('value', '2');
  // With the record gone there is no name to show, so the option falls back to the number.
  within(select).getByRole('option', { name: '#2' });
});

test('an administrator can add rewards to a stored achievement, but remove none', async () => {
  const user = open('edit&achievementId=1');
  await user.click(await screen.findByRole('button', { name: 'adicionar item' }));
  // The second item stays without a choice, and the check after the save expects just the first.
  await user.click(screen.getByRole('button', { name: 'adicionar item' }));
  await user.click(screen.getAllByRole('combobox', { name: 'Selecione' })[0]!);
  await user.click(await screen.findByRole('option', { name: 'Coroa' }));
  await confirm(user);
  await waitFor(() =>
    expect(find(1).achievement_item_store.items_avatar).toEqual([{ item_id: 709, incluir_no_avatar: false }]),
  );
  // Opens the achievement again, now with the reward stored, and the group of that reward must be
  // `inert`.
  window.location.hash = '#/menu?editor=achievement/edit&achievementId=1';
  await screen.findByDisplayValue('Coroa');
  expect(document.querySelector('.AchievementFormItemStore__group')?.hasAttribute('inert')).toBe(true);
});

test('environments are added to the stored ones, also to those that the administrator does not see', async () => {
  const HIDDEN = 9999;
  const stored = () => find(2).achievement_competition.map(({ competition_id }) => competition_id);
  find(2).achievement_competition = [{ competition_id: 201 }, { competition_id: HIDDEN }];
  // The form opens long before its environments arrive.
  world.sandbox.faults.add({ on: 'GET /api/*/competitions', delay: 300 });
  const user = open('edit&achievementId=2');
  await user.click(await screen.findByRole('combobox', { name: /^Ambiente/ }));
  await user.keyboard('Atendimento{Enter}{Escape}');
  await confirm(user);
  // The third entry is the environment just added. The order of the entries doesn't matter here.
  await waitFor(() => expect(stored()).toHaveLength(3));
  expect(stored()).toEqual(expect.arrayContaining([201, HIDDEN]));
});
