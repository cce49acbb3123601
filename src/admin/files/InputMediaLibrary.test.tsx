/*
 * Follows an uploaded file through a minimal editor with a single media field, from the choice of
 * the file to the closing of the form. The tests compare the sandbox's stored uploads before and
 * after, since a file is stored when it is sent, ahead of any save of the record. Whether it
 * remains depends on a save having named it by the time the form closes.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';
import { recordEditor } from '../editors/recordEditor';
import { loadSkill, withTexts } from '../skills/skills';

const Editor = recordEditor({
  form: 'testForm',
  entity: 'skill',
  load: loadSkill,
  param: 'skillId',
  path: 'skills',
  id: 'skill_id',
  read: withTexts,
  start: {},
  elements: [
    { type: 'InputMediaLibrary', name: 'name', label: 'Picture', path: 'skills', extensions: ['png'] },
  ],
});

// Vitest lifts this call above the imports, when `Editor` has no value yet. It works because
// `Editor` is read inside `load`, which runs once the screen is opened.
vi.mock('../screens', () => ({
  screens: { 'skill/add': { title: 'New', load: async () => ({ default: Editor }) } },
}));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const uploads = () => Object.keys(world.sandbox.world.uploads);
const picture = new File(['picture'], 'Capa nova.png', { type: 'image/png' });

/**
 * Stops short of sending and hands `send` back, so a test can send the same chosen file twice.
 */
async function upload() {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/add');
  await user.click(await screen.findByRole('button', { name: 'Importar' }));
  await user.upload(document.querySelector<HTMLInputElement>('input[type=file]')!, picture);
  const send = () => user.click(screen.getByRole('button', { name: 'Enviar' }));
  return { user, send };
}

test('a file that could not be stored can be sent again, and stays once a save names it', async () => {
  world.sandbox.faults.add({ on: 'POST /api/*/filemanager', status: 500 });
  const { user, send } = await upload();
  await send();
  await waitFor(() => expect(screen.getByRole('button', { name: 'Enviar' })).toBeTruthy());
  expect(uploads()).toEqual([]);
  await send();
  // The space of "Capa nova.png" becomes "_", and the digits are the time that `storedName`
  // appends.
  await waitFor(() =>
    expect(uploads()).toEqual([expect.stringMatching(/^aurora\/skills\/Capa_nova_\d+\.png$/)]),
  );

  await user.click(await screen.findByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(screen.queryByTestId('testForm')).toBeNull());
  // Checked after the form is gone, because unsaved uploads are deleted as it closes.
  expect(uploads()).toHaveLength(1);
});

test('a file that no save names goes with the form', async () => {
  const { user, send } = await upload();
  await send();
  await waitFor(() => expect(uploads()).toHaveLength(1));
  await user.click(await screen.findByTestId('Modal__BtnCancel'));
  const question = await screen.findByRole('alertdialog');
  await user.click(within(question).getByRole('button', { name: 'Confirmar' }));
  // Polled, as the closing form starts the deletion without waiting for it.
  await waitFor(() => expect(uploads()).toEqual([]));
});
