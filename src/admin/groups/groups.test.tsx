/*
 * Tests the group screens against a sandbox service that is started anew for each test. Each test
 * opens the administration as one administrator, at an address that names the editor, and acts
 * through the page. It then checks what the screen shows or which groups the sandbox holds. Faults
 * added to the sandbox make it fail, lose a response or answer late.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * A function, because `world` is replaced before each test and the groups must be read when they
 * are needed.
 */
const groups = () => world.sandbox.world.instances[0]!.groups;
const confirm = (user: ReturnType<typeof openAdministration>) =>
  user.click(screen.getByTestId('Modal__BtnConfirm'));
/**
 * Also serves to wait for the form, since `findByRole` retries until the field is there.
 */
const nameField = () => screen.findByRole<HTMLInputElement>('textbox', { name: /^Nome do grupo/ });
/**
 * Keeps the order of the options, so that the comparisons check the sorting too.
 */
const parents = () =>
  within(screen.getByRole('combobox', { name: /^Fica dentro de/ }))
    .getAllByRole('option')
    .map(({ textContent }) => textContent);

test('a group can be placed below any group except itself and those below it', async () => {
  const user = openAdministration(world, 'paulo', '#/menu?editor=group/edit&groupId=10');
  await nameField();
  // The other two groups are below group 10, so only the option for no parent is left.
  expect(parents()).toEqual(['Nenhum grupo']);

  window.location.hash = '#/menu?editor=group/add&parentGroupId=12';
  // The name field of group 10 may still be on the screen after the change of address, so the test
  // waits for an empty one before it types.
  await waitFor(async () => expect((await nameField()).value).toBe(''));
  await user.type(await nameField(), 'Loja do Porto');
  // A new group has no descendants to leave out: all three groups follow the option for no parent,
  // sorted by name.
  expect(parents()).toEqual(['Nenhum grupo', 'Café Aurora', 'Cafeterias', 'Torrefação']);
  await confirm(user);
  await waitFor(() => expect(groups()).toHaveLength(4));
  // Index 3 is the fourth group, the one just created. Its parent wasn't picked in the form but
  // comes from `parentGroupId` in the address.
  expect(groups()[3]).toMatchObject({ name: 'Loja do Porto', parent_group_id: 12, created_by: '114' });
  // No external code was typed, so `send` has made one from the time.
  expect(groups()[3]?.external_code).toMatch(/^group_\d+$/);
});

test('an administrator of one branch creates new groups in that branch', async () => {
  const user = openAdministration(world, 'lia', '#/menu?editor=group/add');
  await user.type(await nameField(), 'Loja do Porto');
  expect(parents()).toEqual(['Cafeterias']);
  await confirm(user);
  // Nobody picked a parent here: `firstParent` has filled in 12.
  await waitFor(() => expect(groups()[3]).toMatchObject({ name: 'Loja do Porto', parent_group_id: 12 }));
});

test('the form for a group doesn’t open if its record can’t be loaded', async () => {
  world.sandbox.faults.add({ on: 'GET /api/*/groups/11', status: 500 });
  const user = openAdministration(world, 'paulo', '#/menu?editor=group/edit&groupId=11');
  // A failed load must offer another try, not an empty form that could be saved over the group.
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  expect((await nameField()).value).toBe('Torrefação');
});

test('after a deletion whose response was lost, the list keeps its filters', async () => {
  // An inactive group is listed only with `status=all`. All three names contain an "f", so the
  // search hides none of them.
  Object.assign(groups()[1]!, { status: false });
  const user = openAdministration(world, 'paulo', '#/menu?editor=group/all&status=all&search=f');
  await user.click(await screen.findByRole('checkbox', { name: 'Cafeterias' }));
  await user.click(screen.getByTestId('GroupList__BtnDelete'));
  const question = await screen.findByRole('alertdialog');
  expect(question.textContent).toContain('perder o acesso a ambientes');
  // The response to the deletion is lost, yet the screen must still report success and drop the
  // group.
  world.sandbox.faults.add({ on: 'DELETE /api/*/groups/deleteGroups', lose: true });
  await user.click(within(question).getAllByRole('button')[1]!);
  await screen.findByText('Salvo com sucesso!');
  await waitFor(() => expect(screen.queryByRole('treeitem', { name: /Cafeterias/ })).toBeNull());
  const shown = screen.getAllByRole('treeitem').map((item) => item.getAttribute('aria-label'));
  expect(shown).toEqual(['10 Café Aurora', '11 Torrefação']);
  expect(screen.getByTestId('GroupList__BtnDelete').textContent).toContain('(0)');
});

test('a ticked group that a search hides isn’t deleted with the others', async () => {
  const user = openAdministration(world, 'paulo', '#/menu?editor=group/all');
  await user.click(await screen.findByRole('checkbox', { name: 'Cafeterias' }));
  expect(screen.getByTestId('GroupList__BtnDelete').textContent).toContain('(1)');
  // The service is slow, but the tree must filter at once.
  world.sandbox.faults.add({ on: 'GET /api/*/groups', delay: 60_000 });
  await user.click(screen.getByRole('button', { name: 'Buscar' }));
  await user.keyboard('Torre');
  await waitFor(() => expect(screen.queryByRole('treeitem', { name: /Cafeterias/ })).toBeNull());
  // The tick is remembered, but a hidden group doesn't count, so there is nothing to delete.
  expect(screen.getByTestId('GroupList__BtnDelete').textContent).toContain('(0)');
});

test('filtering a group’s people doesn’t change the group', async () => {
  // Puts an inactive person into group 12, who is listed only after inactive users are asked for.
  Object.assign(world.sandbox.world.instances[0]!.people[0]!, { groups: [{ group_id: 12 }], status: false });
  const user = openAdministration(world, 'paulo', '#/menu?editor=group/edit&groupId=12');
  await nameField();
  await user.click(screen.getByRole('tab', { name: /^Usuários/ }));
  await user.click(await screen.findByText('Exibir inativos'));
  await screen.findByText(world.sandbox.world.instances[0]!.people[0]!.name);
  // The checkbox of the filter and the field of the group are both named `status`, and ticking one
  // must not change the other. `hidden` is needed because the field is on a tab that isn't shown.
  expect(screen.getByRole<HTMLInputElement>('checkbox', { name: 'Ativo', hidden: true }).checked).toBe(true);
});
