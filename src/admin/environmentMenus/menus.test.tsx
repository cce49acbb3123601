/*
 * Checks the menu editor of environment 201 end to end, against a simulated service whose data the
 * tests can read and change directly. Each test first alters the stored environment, then opens
 * the editor as an administrator, moves entries between lists and confirms, and last compares what
 * the service holds. Because a fresh world is started before each test and closed after it,
 * changes and planned faults don't carry over from one test to the next.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { countBy } from 'es-toolkit';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { changeSetting, findSetting } from '../../../sandbox/world/settings';
import { findEnvironment } from '../../../sandbox/world/standings';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

type User = ReturnType<typeof openAdministration>;

/**
 * Looks the environment up anew on each call, so an assertion after a save reads the current state
 * and not an earlier one.
 */
const environment = () => findEnvironment(world.sandbox.world.instances[0]!, '201');
const itemsOf = (group: string) =>
  environment().menu_items.filter(({ menu_group_id }) => menu_group_id === group);
const open = () => openAdministration(world, 'marina', '#/menu?editor=menuManagement/edit&competitionId=201');
/**
 * getByTestId throws if several elements match, so the steps inside the nested dialog search
 * within that dialog instead of calling this.
 */
const confirm = (user: User) => user.click(screen.getByTestId('Modal__BtnConfirm'));
const choose = async (user: User, list: string, name: string) =>
  user.click(within(await screen.findByTestId(list)).getByText(name));
/**
 * A finished save closes the editor, which drops the editor parameter from the address that open
 * used.
 */
const isSaved = () => waitFor(() => expect(window.location.hash).toBe('#/menu'));

test('an administrator adds a link to the menu, with an address that learners can open', async () => {
  // The blog is switched off and taken out of the menus, so that it is available to choose and
  // saving has a setting to turn on.
  changeSetting(environment().settings, 'enable_blog', { enabled: false });
  environment().menu_items = environment().menu_items.filter(({ menu_item_id }) => menu_item_id !== 'blog');
  // A deep copy, because the stored items could change in place and the comparison at the end
  // would then prove nothing.
  const appMenu = structuredClone(itemsOf('bottom_menu_app'));
  const user = open();
  await choose(user, 'left_menu__available', 'Blog');
  await choose(user, 'left_menu__available', 'Botão personalizado 2');
  const dialog = within(await screen.findByRole('dialog', { name: /^Configurar menu: Botão/ }));
  const address = dialog.getByRole('textbox', { name: /^Endereço/ });
  await user.click(dialog.getByTestId('Modal__BtnConfirm'));
  await dialog.findByTestId('MessageAlert__ValidationError');
  await user.click(address);
  // An address without a scheme is refused just like the empty one before it.
  await user.type(address, 'www.aurora.example');
  await user.click(dialog.getByTestId('Modal__BtnConfirm'));
  await dialog.findByTestId('MessageAlert__ValidationError');
  await user.clear(address);
  await user.type(address, 'https://aurora.example');
  await user.click(dialog.getByTestId('Modal__BtnConfirm'));

  // The first save fails at the menus, and the editor has to stay open for another try.
  world.sandbox.faults.add({ on: 'PUT /api/*/competitions/201/menu/items', status: 500 });
  await confirm(user);
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
  // The service now saves the menus, but refuses the setting that the blog entry needs.
  world.sandbox.faults.add({ on: 'PUT /api/*/competitions/201/settings/enable_blog', status: 500 });
  await confirm(user);
  await waitFor(() =>
    expect(itemsOf('left_menu').some(({ menu_item_id }) => menu_item_id === 'blog')).toBe(true),
  );
  // The menus are stored before the whole save has ended, so the next click has to wait for the
  // spinner to go.
  await waitFor(() => expect(document.querySelector('.Spinner')).toBeNull());
  await confirm(user);
  await isSaved();
  const stored = itemsOf('left_menu').find(({ menu_item_id }) => menu_item_id === 'custom_menu_item_2');
  expect(stored).toMatchObject({ menu_item_name: 'Botão personalizado 2', status: true });
  expect(stored?.attributes).toContainEqual({ key: 'externalLinkUrl', value: 'https://aurora.example' });
  expect(stored?.attributes).toContainEqual({ key: 'openExternalLinkOnNewTab', value: 'true' });
  expect(itemsOf('bottom_menu_app')).toEqual(appMenu);
  expect(findSetting(environment().settings, 'enable_blog')?.enabled).toBe(true);
});

test('an environment without menus starts with the usual ones that are on, and the top menu takes four entries', async () => {
  environment().menu_items = [];
  changeSetting(environment().settings, 'enable_direct_channel', { enabled: false });
  const user = open();
  // Five entries are one more than the top menu takes, so the first save is refused and nothing is
  // stored. Removing one leaves the four counted below.
  for (const name of ['Missões', 'Trilhas', 'Ranking', 'Blog', 'Conquistas'])
    await choose(user, 'top_menu__available', name);
  await confirm(user);
  await screen.findByText(/no máximo 4 itens/);
  expect(environment().menu_items).toEqual([]);
  await user.click(
    within(screen.getByTestId('top_menu__chosen')).getAllByRole('button', {
      name: /^Remover/,
    })[0]!,
  );
  await confirm(user);
  await isSaved();
  // Entries that are stored but switched off don't count. The left and app menus were not touched,
  // so their 7 and 5 are the usual entries.
  const shown = environment().menu_items.filter(({ status }) => status);
  expect(countBy(shown, ({ menu_group_id }) => menu_group_id)).toEqual({
    top_menu: 4,
    left_menu: 7,
    bottom_menu_app: 5,
  });
});
