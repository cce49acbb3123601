/*
 * Tests the groups tab through the whole administration, with a fresh sandbox world for each test.
 * `openGroups` signs in, opens environment 201 and returns the actions that the tests share. The
 * tests click as a person would and then compare `group_ids` in the world, which starts with 11
 * and 12.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { findEnvironment } from '../../../../sandbox/world/standings';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const companyOf = () => world.sandbox.world.instances[0]!;
const groupCalled = (id: number) => companyOf().groups.find(({ group_id }) => group_id === id)!;

/**
 * `environment` is the record in the sandbox, not the form's values. It changes only after a save
 * has arrived there, so the tests wait for it with `waitFor`.
 */
async function openGroups(login: string) {
  const user = openAdministration(world, login, '#/menu?editor=competition/edit&competitionId=201');
  await user.click(await screen.findByRole('tab', { name: /Grupos/ }));
  return {
    user,
    environment: findEnvironment(companyOf(), '201'),
    press: (name: string) => user.click(screen.getByRole('button', { name })),
    save: () => user.click(screen.getByTestId('Modal__BtnConfirm')),
    answer: async (name: string) =>
      user.click(within(await screen.findByRole('alertdialog')).getByRole('button', { name })),
  };
}

test('adding all groups keeps an inactive one, and removing the group above it removes it, too', async () => {
  const [shops, mill] = [groupCalled(12), groupCalled(11)];
  Object.assign(mill, { status: false, parent_group_id: shops.group_id });

  const { user, environment, press, save, answer } = await openGroups('marina');
  await press('Adicionar todos');
  await save();
  // Group 11 is inactive, so the button doesn't offer it. It stays because `withAllGroups` starts
  // from the groups already chosen.
  await waitFor(() => expect(environment.group_ids.toSorted()).toEqual([10, 11, 12]));

  await user.click(screen.getByLabelText(`Remover ${shops.name}`));
  await save();
  await answer('Confirmar');
  // Group 11 goes with 12, since removal also looks for inactive groups below the removed one.
  await waitFor(() => expect(environment.group_ids).toEqual([10]));
});

test('a link out of the form asks before it takes groups out of the environment', async () => {
  const { environment, press, answer } = await openGroups('marina');
  await press('Remover todos');
  await press('Adicionar');
  await answer('Cancelar');
  expect(environment.group_ids).toEqual([11, 12]);
  screen.getByRole('button', { name: 'Remover todos' });
});

test('administrators of some groups can remove only these from an environment', async () => {
  const profile = companyOf().admin_profiles.find(({ name }) => name === 'Pessoas das cafeterias')!;
  profile.permissions.push({ permission_id: 'GameManagement' });

  const { environment, press, save, answer } = await openGroups('lia');
  // Lia doesn't manage group 11, so it is fixed and has no button for removal.
  expect(screen.queryByLabelText(`Remover ${groupCalled(11).name}`)).toBeNull();
  await press('Remover todos');
  screen.getByText('Grupos do ambiente (1)');
  await save();
  await answer('Confirmar');
  await waitFor(() => expect(environment.group_ids).toEqual([11]));
});
