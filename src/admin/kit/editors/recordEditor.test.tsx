/*
 * Runs editors made by `recordEditor` inside the opened administration, each test starting from a
 * hash address and a new sandbox world. The tests act through the form, while faults and direct
 * changes to the sandbox's records play failing requests and a second administrator. What counts
 * is the outcome: the stored records, the address, the error notifications and the calls of two
 * mocked further requests. The mocked screen list connects the addresses to the editors defined
 * here.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { Link } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';
import { loadGroups } from '../../people/groups';
import { loadSkill, loadSkills, withTexts } from '../../skills/skills';
import { recordEditor } from './recordEditor';

/**
 * Both mocks are passed on as requests to dispatch, so their call counts show how often the steps
 * after saving the record have run.
 */
const saveSettings = vi.fn<() => Promise<unknown>>();
const addFirst = vi.fn<() => Promise<unknown>>();

const Editor = recordEditor({
  form: 'testForm',
  entity: 'skill',
  load: loadSkill,
  param: 'skillId',
  path: 'skills',
  id: 'skill_id',
  findNew: { by: 'score', list: (customerId) => loadSkills(customerId) },
  read: withTexts,
  // Parameters of the address are strings: `&score=3` starts the form with 3, and without it the
  // score starts at 1.
  start: ({ score }) => ({ score: Number(score ?? 1), name_languages: [], description_languages: [] }),
  elements: [
    { type: 'InputNumber', name: 'score', label: 'Score' },
    { component: () => <Link to="/menu?editor=skill/edit&skillId=2">Next</Link> },
  ],
  needs: [{ entity: 'groups', load: (customerId) => loadGroups(customerId) }],
  question: ({ score }) => (score > 99 ? 'vyx.admin.SkillForm.Name' : undefined),
  // `saveSettings` runs again with each try, whereas `once` remembers a successful `addFirst`
  // under the name 'first' and skips it when the save is repeated.
  also: (_, { isNew, once }) => [saveSettings, ...(isNew ? [once('first', addFirst)] : [])],
  opens: 'skill/edit',
});

/** An editor for a record of which a company has only one. */
const OnlyEditor = recordEditor({
  form: 'testForm',
  entity: 'skill',
  // The world starts with five skills, so number 6 is missing and this form begins as a new
  // record. Without `param`, `recordEditor` looks for a record whose creation got no response by
  // calling this same load.
  load: (customerId) => loadSkill(customerId, 6),
  path: 'skills',
  id: 'skill_id',
  read: withTexts,
  start: {},
  elements: [{ type: 'InputNumber', name: 'score', label: 'Score' }],
});

// Vitest moves this call above the imports, so the factory must not read `Editor` directly. The
// `load` functions read it only when a screen opens, after the constants have been set.
vi.mock('../../screens', () => {
  const load = async () => ({ default: Editor });
  return {
    views: {},
    screens: {
      'skill/add': { title: 'New', load },
      'skill/edit': { title: 'Edit', load },
      EditAcceptanceTerm: { title: 'Only one', load: async () => ({ default: OnlyEditor }) },
      'allowList/all': { title: 'Only one', load: () => import('../../allowList/AllowListEditor') },
    },
  };
});

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  // The reset also drops a queued rejection that a test has not used up, which would otherwise
  // fail a save in the next test.
  saveSettings.mockReset().mockResolvedValue(undefined);
  addFirst.mockReset().mockResolvedValue(undefined);
});
afterEach(() => world.close());

const address = () => window.location.hash;
/**
 * A function, because `world` is replaced before each test and the list has to be read afresh
 * after each save.
 */
const skills = () => world.sandbox.world.instances[0]!.skills;
const failures = () => world.store.getState().ui.notifications.filter(({ type }) => type === 'error');

test('a new record keeps its id if a later request fails, and isn’t created again', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/add&score=3');
  const confirm = await screen.findByTestId('Modal__BtnConfirm');
  saveSettings.mockRejectedValueOnce(new Error('No settings.'));
  await user.click(confirm);
  await waitFor(() => expect(skills()).toHaveLength(6));
  expect(address()).toContain('skill/add');

  await user.click(confirm);
  // The sixth skill is the new one. `opens` leads to the edit screen, and the address keeps its
  // `score` while the id of the saved record is added.
  await waitFor(() => expect(address()).toContain(`skill/edit&score=3&skillId=${skills()[5]?.skill_id}`));
  expect(skills()).toHaveLength(6);
  // The two calls of `saveSettings` include the rejected one; `addFirst` has run once over both
  // tries.
  expect([saveSettings.mock.calls.length, addFirst.mock.calls.length]).toEqual([2, 1]);
  expect(await screen.findByLabelText('Score')).toHaveProperty('value', '3');
});

test('a new record ignores the id in the address, and an editor without an id has no form', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/add&skillId=1');
  await user.type(await screen.findByLabelText('Score'), '7');
  // A copy, since a wrong save could change the sandbox's object in place and the comparison would
  // then pass.
  const before = structuredClone(skills()[0]);
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(skills()).toHaveLength(6));
  expect(skills()[0]).toEqual(before);

  window.location.hash = '#/menu?editor=skill/edit';
  await screen.findByText('Nenhum registro foi escolhido para editar');
  expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull();
});

test('a record that a company has one of starts empty, unless loading it failed', async () => {
  const company = world.sandbox.world.instances[0]!;
  company.allow_list = [];
  // A failed load must not look like an empty list: a form opened on it could overwrite entries
  // that exist. So the retry button has to appear, and no confirm button.
  world.sandbox.faults.add({ on: 'GET /api/*/allowList', status: 500 });
  const user = openAdministration(world, 'marina', '#/menu?editor=allowList/all');
  const again = await screen.findByRole('button', { name: 'Tentar de novo' });
  expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull();
  await user.click(again);

  await user.click(await screen.findByRole('button', { name: 'Adicionar' }));
  const field = await screen.findByRole('textbox', { name: /^Endereço IP/ });
  await user.type(field, '203.0.113.');
  const confirm = screen.getByTestId('Modal__BtnConfirm');
  await user.click(confirm);
  await screen.findByText(/Informe o endereço completo/);
  expect(company.allow_list).toEqual([]);
  await user.type(field, '7');
  await user.click(confirm);
  const saved = { customer_id: 'aurora', allow_list_id: 0, allow_list_ip_address: '203.0.113.7' };
  await waitFor(() => expect(company.allow_list).toEqual([saved]));
});

test('two administrators change different rows of a list, and both changes stay', async () => {
  const company = world.sandbox.world.instances[0]!;
  const store = (...addresses: string[]) => {
    company.allow_list = addresses.map((allow_list_ip_address, allow_list_id) => ({
      customer_id: 'aurora',
      allow_list_id,
      allow_list_ip_address,
    }));
  };
  store('203.0.113.1', '203.0.113.2');
  const user = openAdministration(world, 'marina', '#/menu?editor=allowList/all');
  await user.click(await screen.findByRole('button', { name: 'Adicionar' }));
  // The keys go to the focused element, so this relies on the added row taking the focus.
  await user.keyboard('203.0.113.3');
  // Stored after the form has opened and before it saves: entry 2 is gone and entry 4 is new,
  // while the form has added entry 3.
  store('203.0.113.4', '203.0.113.1');
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
  expect(company.allow_list.map((entry) => entry.allow_list_ip_address)).toEqual([
    '203.0.113.1',
    '203.0.113.3',
    '203.0.113.4',
  ]);
});

test('a new record whose response was lost is found again, and the further requests follow', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/add&score=3');
  const confirm = await screen.findByTestId('Modal__BtnConfirm');
  // The skill is stored but the answer doesn't arrive, also if the request is repeated. The editor
  // has to find the record by its score, as `findNew` says.
  world.sandbox.faults.add({ on: 'POST /api/*/skills', lose: true, times: 9 });
  await user.click(confirm);
  await waitFor(() => expect(address()).toContain(`skill/edit&score=3&skillId=${skills()[5]?.skill_id}`));
  expect([skills().length, addFirst.mock.calls.length, failures()]).toEqual([6, 1, []]);
});

test('a refused new record isn’t mistaken for another one with the same name', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/add&score=3');
  const confirm = await screen.findByTestId('Modal__BtnConfirm');
  // The spy shows when the creation request has arrived. The other skill with score 3 can then be
  // added while the refusal is still delayed, so that a search by score would find it.
  const posts = vi.spyOn(world.sandbox.faults, 'take');
  world.sandbox.faults.add({ on: 'POST /api/*/skills', delay: 500, status: 400 });
  await user.click(confirm);
  await waitFor(() => expect(posts).toHaveBeenCalledWith('POST /api/aurora/skills'));
  skills().push({ ...skills()[0]!, skill_id: 99, score: 3 });
  await waitFor(() => expect(failures()).toHaveLength(1));
  expect([address(), addFirst.mock.calls]).toEqual([expect.stringContaining('skill/add'), []]);
});

test('a record that a company has one of isn’t created again if another administrator was first', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=EditAcceptanceTerm');
  const field = await screen.findByRole('spinbutton');
  // This has the id that `OnlyEditor` loads. Both sides now give a score to a record that had
  // none, 7 and 1, so the save has to ask; `max_score` isn't in the form and must stay 50.
  skills().push({ ...skills()[0]!, skill_id: 6, score: 1, max_score: 50 });
  await user.type(field, '7');
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await user.click(await screen.findByRole('button', { name: 'Manter a minha' }));
  await waitFor(() => expect(skills()[5]?.score).toBe(7));
  expect([skills().length, skills()[5]?.max_score]).toEqual([6, 50]);
});

test('a form opens once everything that it needs has loaded', async () => {
  world.sandbox.faults.add({ on: 'GET /api/*/groups', status: 500 });
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/add');
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  await screen.findByLabelText('Score');
});

test('a save waits for the answer to its question, and only "yes" saves', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/edit&skillId=1');
  const field = await screen.findByLabelText('Score');
  // The zeros are appended to the stored score, which lifts it above 99, where `question` returns
  // a text to ask.
  await user.type(field, '00');
  // `place` is the button's position in the dialog: 0 declines and 1 agrees.
  const answer = async (place: number) => {
    await user.click(screen.getByTestId('Modal__BtnConfirm'));
    await user.click(within(await screen.findByRole('alertdialog')).getAllByRole('button')[place]!);
  };
  await answer(0);
  expect(skills()[0]?.score).toBeLessThan(99);
  await answer(1);
  await waitFor(() => expect(skills()[0]?.score).toBeGreaterThan(99));
});

test('Back leads to the record that a link in a new form has saved', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/add');
  await user.type(await screen.findByLabelText('Score'), '7');
  await user.click(screen.getByRole('link', { name: 'Next' }));
  await waitFor(() => expect(address()).toContain('skillId=2'));
  window.history.back();
  // `noteRecord` has replaced the history entry of the empty form with the edit address of the
  // saved record. The score is 17 because the 7 was typed after the starting 1.
  await waitFor(() => expect(address()).toContain(`skill/edit&skillId=${skills()[5]?.skill_id}`));
  await waitFor(() => expect(screen.getByLabelText('Score')).toHaveProperty('value', '17'));
});

test('a link to another screen saves the form first, and doesn’t open if that fails', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/edit&skillId=1');
  const field = await screen.findByLabelText('Score');
  await user.clear(field);
  await user.type(field, '7');
  // The link saves first, so this failure must keep both the address and the typed 7. The second
  // click saves successfully, opens the link and leaves no error notification behind.
  world.sandbox.faults.add({ on: 'PUT /api/*/skills/1', status: 500 });
  const next = screen.getByRole('link', { name: 'Next' });
  await user.click(next);
  await waitFor(() => expect(failures()).toHaveLength(1));
  expect(address()).toContain('skillId=1');
  expect(field).toHaveProperty('value', '7');

  await user.click(next);
  await waitFor(() => expect(address()).toContain('skillId=2'));
  expect(skills()[0]?.score).toBe(7);
  expect(failures()).toEqual([]);
});
