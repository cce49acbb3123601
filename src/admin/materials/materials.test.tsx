/*
 * Drives the administration of materials as a user would and compares the screen with what the
 * sandbox has stored. The first two tests copy materials into environment 202 while requests fail
 * or lose their responses; the third replaces a deleted category within the form. Each test starts
 * a world of its own, so records and faults do not carry over.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import {
  loadComplementaryMaterials,
  selectComplementaryMaterials,
} from '~/core/environment/complementaryMaterials';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Reads the sandbox's own records and not the store, so it shows what really arrived at the
 * server.
 */
const materialsOf = (id: number) =>
  world.sandbox.world.instances[0]!.environments.find(({ record }) => record.competition_id === id)!
    .complementary_materials;

test('a material is copied once though the response is lost, and the page beneath shows it at once', async () => {
  const { store, sandbox } = world;
  const user = openAdministration(world, 'marina', '#/menu?editor=matcomp/all&competitionId=202');
  await user.click(await screen.findByRole('button', { name: 'Material existente' }));
  // The learners' list is loaded before anything is copied. It is empty at this point, so the
  // material that appears in it later can only be the copy.
  await store.dispatch(loadComplementaryMaterials('aurora', 202));
  const shown = () => selectComplementaryMaterials(store.getState());
  expect(shown()).toEqual([]);

  const dialog = await screen.findByRole('dialog', { name: 'Adicionar material existente' });
  // Typed without the accent, the text still has to find 'Café gelado da casa'.
  await user.type(await within(dialog).findByPlaceholderText('Procurar pelo nome'), 'cafe');
  await user.click((await within(dialog).findAllByRole('checkbox')).at(-1)!);
  // Added after the dialog has loaded and before the click that sends the copy. The copy is stored
  // although its response is lost, and sending it again blindly would store another.
  sandbox.faults.add({ on: 'POST /api/*/complementaryMaterials/*', lose: true, times: 9 });
  await user.click(within(dialog).getByRole('button', { name: 'Adicionar (1)' }));

  await waitFor(() => expect(shown().map(({ name }) => name)).toEqual(['Café gelado da casa']));
  // A second copy with the same name would make this two.
  expect(materialsOf(202)).toHaveLength(1);
  // The copy needs a file of its own, since the original may be deleted.
  const { file } = shown()[0]!;
  expect(file).toContain('/competition202/');
  // A path in the right folder is not enough: the file has to be there.
  expect((await fetch(file)).status).toBe(200);
});

test('the next try copies only the materials that failed', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=matcomp/all&competitionId=202');
  await user.click(await screen.findByRole('button', { name: 'Material existente' }));
  const dialog = await screen.findByRole('dialog', { name: 'Adicionar material existente' });
  // The first checkbox chooses all the rows, as the 4 on the button below shows.
  await user.click((await within(dialog).findAllByRole('checkbox'))[0]!);
  // The pattern names material 2, so the copies of the other three go through.
  world.sandbox.faults.add({ on: 'POST /api/*/complementaryMaterials/2/*', status: 500 });
  await user.click(within(dialog).getByRole('button', { name: 'Adicionar (4)' }));
  // The number on the button proves that the three copied materials are no longer offered or
  // chosen.
  await user.click(await within(dialog).findByRole('button', { name: 'Adicionar (1)' }));
  await waitFor(() => expect(dialog.isConnected).toBe(false));
  // Copies get new ids and may be stored in another order, so the sorted names are compared. A
  // material copied twice would make the lists differ.
  expect(
    materialsOf(202)
      .map(({ name }) => name)
      .sort(),
  ).toEqual(
    materialsOf(201)
      .map(({ name }) => name)
      .sort(),
  );
});

test('choosing a new category for a material whose category was deleted asks no question', async () => {
  const user = openAdministration(
    world,
    'marina',
    '#/menu?editor=matcomp/edit&competitionId=202&complementaryMaterialId=2',
  );
  await screen.findByDisplayValue('Café gelado da casa');
  await user.click(screen.getByRole('button', { name: 'Remover Categoria' }));
  // The second button of the question confirms the deletion.
  await user.click(within(await screen.findByRole('alertdialog')).getAllByRole('button')[1]!);
  // Waits until the old category has left the options, so that the new one is added after the
  // deletion is complete.
  await waitFor(() => expect(screen.queryByRole('option', { name: 'Receitas' })).toBeNull());
  await user.click(screen.getByRole('button', { name: 'Adicionar Categoria' }));
  // The typing goes to whatever has the focus, so the click before it has to put the focus into
  // the field for the name.
  await user.keyboard('Primeiros dias{Enter}');
  await waitFor(() =>
    expect(screen.getByRole('combobox', { name: 'Categoria' })).toHaveProperty(
      'selectedOptions.0.text',
      'Primeiros dias',
    ),
  );
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  // The editor leaves the address without any answer being given, so no question stood in the way
  // of saving.
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  const { categories } = world.sandbox.world.instances[0]!;
  const { category_id } = categories.find(({ name }) => name === 'Primeiros dias')!;
  // The material stays in environment 201, although the address names 202.
  expect(materialsOf(201)[1]).toMatchObject({ category_id, file: 'cafe-gelado.pdf' });
});
