import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { findEnvironment } from '../../../../sandbox/world/standings';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

test('adding all groups keeps an inactive one, and removing the group above it removes it, too', async () => {
  const company = world.sandbox.world.instances[0]!;
  const environment = findEnvironment(company, '201');
  const [shops, mill] = [12, 11].map((id) => company.groups.find(({ group_id }) => group_id === id)!);
  Object.assign(mill!, { status: false, parent_group_id: shops!.group_id });

  const user = openAdministration(world, 'marina', '#/menu?editor=competition/edit&competitionId=201');
  await user.click(await screen.findByRole('tab', { name: /Grupos/ }));
  const save = async (stored: number[]) => {
    await user.click(screen.getByTestId('Modal__BtnConfirm'));
    await waitFor(() => expect(environment.group_ids.toSorted()).toEqual(stored));
  };
  await user.click(screen.getByRole('button', { name: 'Adicionar todos' }));
  await save([10, 11, 12]);

  await user.click(screen.getByLabelText(`Remover ${shops!.name}`));
  await save([10]);
});
