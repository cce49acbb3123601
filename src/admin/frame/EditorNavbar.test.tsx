/*
 * Opens the administration as different people and checks how they leave a form, how a save and
 * navigation affect each other, and what their rights let them open. Two small screens stand in
 * for the real ones: `Form`, which registers its work with the host, and a plain text. `Form`
 * hands its host out through a module variable and takes `submit` and `saving` from others, so a
 * test can steer a save from outside. The hash of the address tells where each step has led.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import { useEffect, useState } from 'react';
import { Link } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { navigate } from '~/core/addresses/navigation';
import { toggleEditorMode } from '~/core/user/editorMode';
import { hasPermission } from '~/core/user/permissions';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';
import { type EditorHost, useEditorHost } from '../kit/host/editorHost';

const submit = vi.fn<() => Promise<boolean>>();
/**
 * Undefined means that no save is running. The promise that a test puts here sets it back when it
 * ends, so the next test starts without a save.
 */
let saving: Promise<unknown> | undefined;
let host: EditorHost;

function Form() {
  const ofScreen = useEditorHost();
  const { openForm } = ofScreen;
  // Replaced at each render, so a test that needs the functions of an earlier visit has to copy
  // them before it navigates.
  host = ofScreen;
  const [text, setText] = useState('');
  // The function that `openForm` returns becomes the effect's cleanup, so each change of the text
  // replaces the registration. Without `text` among the dependencies, `hasChanges` would go on
  // comparing the initial empty text and no question would appear.
  useEffect(
    () => openForm({ submit, hasChanges: () => text !== '', saving: () => saving }),
    [openForm, text],
  );
  return (
    <>
      <input aria-label="Name" value={text} onChange={(event) => setText(event.target.value)} />
      <Link to="/menu?editor=skill/edit&skillId=1&tab=2">Tab</Link>
      <Link to="/menu?editor=skill/edit&skillId=2">Another</Link>
    </>
  );
}

// Vitest moves this call above the imports, so the frame builds its lazy screens from these two
// entries. `Form` is read only when `load` runs.
vi.mock('../screens', () => ({
  views: {},
  screens: {
    'skill/edit': { title: 'vyx.admin.editorNavBar.EditSkill', load: async () => ({ default: Form }) },
    'theme/all': { title: 'vyx.admin.editorNavBar.Themes', load: async () => ({ default: () => 'Themes' }) },
  },
}));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  // Drops the calls and the implementation of the test before, as the counts of `submit` below
  // start from zero.
  submit.mockReset();
});
afterEach(() => world.close());

const openAs = (login: string, address: string) => openAdministration(world, login, address);
const field = () => screen.findByRole('textbox', { name: 'Name' });
const question = () => screen.findByRole('alertdialog');
const address = () => window.location.hash;

test('every way out of a changed form asks first', async () => {
  const user = openAs('marina', '#/menu?editor=skill/edit&skillId=1');
  await user.type(await field(), 'Torra');
  // Only the tab changes, not the record, so this link must pass without a question and keep the
  // typed text.
  await user.click(screen.getByRole('link', { name: 'Tab' }));
  expect(address()).toContain('tab=2');

  const ways = {
    another: () => user.click(screen.getByRole('link', { name: 'Another' })),
    escape: () => user.keyboard('{Escape}'),
    cancel: () => user.click(screen.getByTestId('Modal__BtnCancel')),
    breadcrumb: () => user.click(screen.getByTestId('Modal__BreadcrumbBtnBack')),
  };
  // The first button of the question stays and the second leaves. Staying must restore both text
  // and address, because the next way out starts from the same form.
  for (const leave of Object.values(ways)) {
    await leave();
    await user.click(within(await question()).getAllByRole('button')[0]!);
    expect(await field()).toHaveProperty('value', 'Torra');
    expect(address()).toContain('skillId=1&tab=2');
  }
  await ways.cancel();
  await user.click(within(await question()).getAllByRole('button')[1]!);
  await waitFor(() => expect(address()).toBe('#/menu'));
});

test('the browser’s Back waits for the answer to the question, and then leaves the form', async () => {
  const user = openAs('marina', '#/menu?editor=theme/all');
  await screen.findByText('Themes');
  act(() => navigate('/menu?editor=skill/edit&skillId=1') as undefined);
  await user.type(await field(), 'Torra');

  // The address is awaited after the first answer because the browser moves through its history
  // asynchronously.
  window.history.back();
  await user.click(within(await question()).getAllByRole('button')[0]!);
  await waitFor(() => expect(address()).toContain('skill/edit'));
  expect(await field()).toHaveProperty('value', 'Torra');

  window.history.back();
  await user.click(within(await question()).getAllByRole('button')[1]!);
  await screen.findByText('Themes');
  expect(address()).toContain('theme/all');
});

// The history holds the list, record 2 and record 1. Back during the save must wait for its end:
// success leads to record 2, failure keeps record 1 and asks.
test.each([
  ['that succeeds leads back once', true],
  ['that fails leaves the question', false],
])('Back during a save %s', async (_, isSaved) => {
  const user = openAs('marina', '#/menu?editor=theme/all');
  await screen.findByText('Themes');
  act(() => navigate('/menu?editor=skill/edit&skillId=2') as undefined);
  await field();
  act(() => navigate('/menu?editor=skill/edit&skillId=1') as undefined);
  await user.type(await field(), 'Torra');

  let end = () => {};
  // The reset is part of the promise, so whatever waits for `saving` finds no running save when it
  // continues.
  saving = new Promise<void>((resolve) => (end = resolve)).then(() => {
    saving = undefined;
  });
  // The spy still calls the real `go`. Clearing it removes the calls of the case before, which
  // could otherwise satisfy the check for `go(1)`.
  const returning = vi.spyOn(window.history, 'go').mockClear();
  window.history.back();
  await waitFor(() => expect(returning).toHaveBeenCalledWith(1));
  await waitFor(() => expect(address()).toContain('skillId=1'));
  expect(screen.queryByRole('alertdialog')).toBeNull();

  // A successful save leaves no changes and goes back by itself. Together with the waiting Back,
  // that must make one step: two would pass record 2 and end at the list.
  if (isSaved) {
    await user.clear(await field());
    host.goBack();
  }
  await act(async () => end());
  if (!isSaved) await question();
  const expected = isSaved ? 'skillId=2' : 'skillId=1';
  await waitFor(() => expect(address()).toContain(expected));
  // Leaves time for a late second step, which the check before it would miss.
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(address()).toContain(expected);
});

test('a second click on Confirm doesn’t submit the form again during a save', async () => {
  const user = openAs('marina', '#/menu?editor=skill/edit&skillId=1');
  const confirm = await screen.findByTestId('Modal__BtnConfirm');
  let answer: (isSaved: boolean) => void = () => {};
  // The save stays pending until `answer` is called, so the second click of the double click falls
  // within it.
  submit.mockImplementation(() => new Promise((resolve) => (answer = resolve)));
  await user.dblClick(confirm);
  expect(submit).toHaveBeenCalledOnce();
  await act(async () => answer(false));
  await user.click(confirm);
  expect(submit).toHaveBeenCalledTimes(2);
});

test('a save leads back to the screen before the editor, unless people have left that meanwhile', async () => {
  const user = openAs('marina', '#/menu?editor=theme/all');
  await screen.findByText('Themes');
  act(() => navigate('/menu?editor=skill/edit&skillId=1') as undefined);
  await field();
  await user.click(screen.getByRole('link', { name: 'Tab' }));
  // Kept from this visit, to be called once more after the form has closed. That late call must
  // not move people off the list.
  const { goBack } = host;
  act(() => goBack());
  await screen.findByText('Themes');

  goBack();
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(address()).toContain('theme/all');

  // `openInstead` goes back to a screen if people have just come from there, instead of opening it again.
  act(() => navigate('/menu?editor=skill/edit&skillId=1') as undefined);
  await field();
  // The final address lacks `skillId=1`, which shows that the earlier history entry was used and
  // the given address wasn't opened.
  act(() => host.openInstead('/menu?editor=theme/all&skillId=1'));
  await screen.findByText('Themes');
  expect(address()).toBe('#/menu?editor=theme/all');
});

test('a forbidden screen says so and leaves the page usable', async () => {
  const user = openAs('rita', '#/menu?editor=skill/edit');
  await screen.findByText('Você não tem permissão para acessar esta página.');
  expect(address()).toBe('#/menu');
  await user.click(await screen.findByTestId('EditorNavbarDropdown__BtnManage'));
  expect(screen.queryByRole('button', { name: 'Habilidades' })).toBeNull();
});

test('rights that could not be loaded can be tried again', async () => {
  world.sandbox.faults.add({ on: 'GET /api/*/users/*/permissions', status: 500 });
  const user = openAs('rita', '#/menu?editor=theme/all');
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  expect(await screen.findByRole('dialog', { name: 'Temas' })).toBeTruthy();
});

test('an administrator who switches the administration off keeps the rights that menus depend on', async () => {
  openAs('marina', '#/menu');
  const mayInvite = () => hasPermission(world.store.getState(), 'UserManagement');
  // Waits for the rights to arrive first, so that the last check proves they were kept when the
  // bar disappeared.
  await waitFor(() => expect(mayInvite()).toBe(true));
  act(() => world.store.dispatch(toggleEditorMode()));
  await waitFor(() => expect(screen.queryByTestId('EditorNavbar')).toBeNull());
  expect(mayInvite()).toBe(true);
});

test('a learner sees no administration, though the device remembers it as switched on', async () => {
  openAs('ana', '#/menu?editor=skill/edit');
  // Waits for the page's content, because the checks for absence would also pass on a page that is
  // still empty.
  await screen.findAllByText('Do grão à xícara');
  expect(screen.queryByTestId('EditorNavbar')).toBeNull();
  expect(screen.queryByRole('dialog')).toBeNull();
});
