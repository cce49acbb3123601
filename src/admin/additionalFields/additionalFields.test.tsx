/*
 * Tests the editors and the list of the company's own fields by using the administration as a
 * person would. Each test gets a new sandbox world, opens a screen through its address and then
 * compares the records in the sandbox with what was entered. Tests can therefore change records
 * without affecting one another.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * A function, so that each call inside `waitFor` reads the current record.
 */
const category = () => world.sandbox.world.instances[0]!.attribute_groups[0]!;
const confirm = (user: ReturnType<typeof openAdministration>) =>
  user.click(screen.getByTestId('Modal__BtnConfirm'));
const field = (name: RegExp) => screen.findByRole('textbox', { name });

test('switching off a field keeps the other changes in its form', async () => {
  const user = openAdministration(
    world,
    'marina',
    '#/menu?editor=attributes/edit&attributeId=103&attributeGroupId=1',
  );
  await user.type(await field(/^Nome/), ' do dia');
  await user.click(screen.getByRole('checkbox', { name: /^Ativo/ }));
  await confirm(user);
  // Wait for the deactivation, which is the second request. The name was sent in the first, so it
  // can be checked without another wait.
  await waitFor(() => expect(category().items[2]?.status).toBe(false));
  expect(category().items[2]).toMatchObject({ required: true, order: 3 });
  expect(category().items[2]?.attribute.languages[0]?.text).toBe('Café preferido do dia');
  expect(category().items[2]?.attribute.values).toHaveLength(4);
});

test('a new field gets a code from its name, and the service refuses one that is taken', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=attributes/add&id=1');
  // Waits for the name field before the click, because the form has to be on screen before it can
  // be confirmed.
  await confirm(await field(/^Nome/).then(() => user));
  await screen.findByText('O nome no idioma em português deve ser informado');
  await user.type(await field(/^Nome/), 'Centro de custo');
  expect(screen.queryByText('O nome no idioma em português deve ser informado')).toBeNull();

  // Let the first attempt to create the field fail once, so that the same form can be confirmed
  // again.
  world.sandbox.faults.add({ on: 'POST /api/*/attributes/create', status: 500, times: 1 });
  await confirm(user);
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
  // A failed request must not be shown as a code that is already in use.
  expect(screen.queryByText(/já está em uso/)).toBeNull();
  await confirm(user);
  await waitFor(() => expect(category().items).toHaveLength(7));
  // The category had six fields, so the form proposed order 7.
  expect(category().items[6]).toMatchObject({ order: 7, required: true, status: true });
  expect(category().items[6]?.attribute.name).toBe('aurora_centro_de_custo');
});

test('the question before a deletion names the field', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=attributesGroups/all');
  await user.click(await screen.findByRole('checkbox', { name: /^103 / }));
  await user.click(screen.getByRole('button', { name: 'Excluir selecionados' }));
  await screen.findByText(/^Café preferido\. /);
});

test('a category’s names can be entered in any order, and Confirm leads to a missing one', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=attributesGroups/add');
  // Portuguese is left out on purpose, so that Confirm finds a name missing.
  for (const [language, name] of [
    ['Inglês', 'Health'],
    ['Espanhol', 'Salud'],
  ] as const) {
    await user.click(await screen.findByRole('button', { name: language }));
    await user.type(await field(/^Nome/), name);
  }
  await confirm(user);
  await waitFor(async () => expect(document.activeElement).toBe(await field(/^Nome/)));
  // Types without a click, which works only if Confirm has moved the focus to the empty name.
  await user.keyboard('Saúde');
  await confirm(user);
  await waitFor(() => expect(world.sandbox.world.instances[0]!.attribute_groups).toHaveLength(2));
  const { languages } = world.sandbox.world.instances[0]!.attribute_groups[1]!;
  // The names are stored with Portuguese first, although it was entered last.
  expect(languages.map(({ text }) => text)).toEqual(['Saúde', 'Health', 'Salud']);
});
