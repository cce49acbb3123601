/*
 * Follows files from the media library's dialog through upload, choice and the end of the form,
 * using the sandbox's list of uploads as evidence of what is stored. Two small editors differ only
 * in their field: one takes a picture, the other an archive that is unpacked so that one of its
 * files can be chosen. Uploading and saving are separate steps, so a file is stored before its
 * form is saved, and the tests check what happens to it when the form is saved, left or
 * interrupted.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { zip } from '../../../../sandbox/kit/zip';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';
import { loadSkill, withTexts } from '../../skills/skills';
import { recordEditor } from '../editors/recordEditor';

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

/** An editor with a field for a game: people upload an archive and choose one of the files in it. */
const GameEditor = recordEditor({
  form: 'testForm',
  entity: 'skill',
  load: loadSkill,
  path: 'skills',
  read: withTexts,
  start: {},
  elements: [
    {
      type: 'InputMediaLibrary',
      name: 'name',
      label: 'Game',
      path: 'jogos/7',
      extensions: ['zip'],
      unzip: true,
      selectFileAfterUpload: true,
    },
  ],
});

// Vitest runs this before the rest of the module, so the editors are mentioned only inside `load`,
// which is called after they exist.
vi.mock('../../screens', () => ({
  views: {},
  screens: {
    'skill/add': { title: 'New', load: async () => ({ default: Editor }) },
    EditAcceptanceTerm: { title: 'Game', load: async () => ({ default: GameEditor }) },
  },
}));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * The keys are the paths of the stored files, beginning with the company's folder.
 */
const uploads = () => Object.keys(world.sandbox.world.uploads);
const picture = new File(['picture'], 'Capa nova.png', { type: 'image/png' });

/**
 * Stops with the picture chosen but not sent, so that a test can prepare faults or send repeatedly
 * through `send`.
 */
async function upload() {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/add');
  await user.click(await screen.findByRole('button', { name: 'Importar Picture' }));
  await user.upload(document.querySelector<HTMLInputElement>('input[type=file]')!, picture);
  const send = () => user.click(screen.getByRole('button', { name: 'Enviar' }));
  return { user, send };
}

test('a file whose upload failed can be sent again, and stays stored once its form is saved', async () => {
  // The fault applies to one request, so the second attempt with the same file succeeds.
  world.sandbox.faults.add({ on: 'POST /api/*/filemanager', status: 500 });
  const { user, send } = await upload();
  await send();
  await waitFor(() => expect(screen.getByRole('button', { name: 'Enviar' })).toBeTruthy());
  expect(uploads()).toEqual([]);
  await send();
  // “Capa nova.png” is stored under the field's path `skills`, with an underscore for the space
  // and digits after the name.
  await waitFor(() =>
    expect(uploads()).toEqual([expect.stringMatching(/^aurora\/skills\/Capa_nova_\d+\.png$/)]),
  );

  await user.click(await screen.findByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(screen.queryByTestId('testForm')).toBeNull());
  expect(uploads()).toHaveLength(1);
});

/**
 * The form has unsaved changes, so cancelling leads to a question first; the form closes only
 * after it is confirmed.
 */
async function leaveUnsaved(user: Awaited<ReturnType<typeof upload>>['user']) {
  await user.click(await screen.findByTestId('Modal__BtnCancel'));
  const question = await screen.findByRole('alertdialog');
  await user.click(within(question).getByRole('button', { name: 'Confirmar' }));
  await waitFor(() => expect(screen.queryByTestId('testForm')).toBeNull());
}

test('cancelling a form doesn’t delete its uploaded file', async () => {
  const { user, send } = await upload();
  await send();
  await waitFor(() => expect(uploads()).toHaveLength(1));
  await leaveUnsaved(user);
  // The file is there already, so `waitFor` would pass at once. A fixed pause gives a late
  // deletion the time to show itself.
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(uploads()).toHaveLength(1);
});

test('closing the media library during an upload asks first, and then cancels it', async () => {
  // Holds the request open, so that the dialog is certainly closed while the upload is still
  // running.
  const sending = world.sandbox.faults.hold('POST /api/*/filemanager');
  const { user, send } = await upload();
  await send();
  await user.keyboard('{Escape}');
  const question = await screen.findByRole('alertdialog');
  await user.click(within(question).getByRole('button', { name: 'Confirmar' }));
  // The response is let through only after the cancellation. It must neither fill the field nor
  // leave the form's save button disabled.
  await sending.release();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(screen.getByRole('textbox', { name: 'Picture' })).toHaveProperty('value', '');
  expect(screen.getByTestId('Modal__BtnConfirm').getAttribute('aria-disabled')).toBeNull();
});

test('people choose the start page in an uploaded archive, also if it lies in a folder', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=EditAcceptanceTerm');
  const pages = ['jogo/inicio.html', 'jogo/regras.html'];
  // The content of the pages is irrelevant, so one byte each will do; only their paths count.
  const archive = zip(pages.map((name) => ({ name, bytes: new Uint8Array([60]) })));
  const choose = async (file: File) => {
    await user.click(await screen.findByRole('button', { name: 'Importar Game' }));
    await user.upload(document.querySelector<HTMLInputElement>('input[type=file]')!, file);
    await user.click(screen.getByRole('button', { name: 'Enviar' }));
  };
  await choose(new File([archive as BlobPart], 'Meu jogo.zip'));
  // The archive's folder appears as a button of its own and must be opened to reach the page. The
  // field then holds the path within the archive, without the upload path `jogos/7`.
  await user.click(await screen.findByRole('button', { name: 'jogo' }));
  await user.click(await screen.findByRole('button', { name: 'inicio.html' }));
  expect(await screen.findByRole('textbox', { name: 'Game' })).toHaveProperty('value', 'jogo/inicio.html');

  await leaveUnsaved(user);
  await new Promise((resolve) => setTimeout(resolve, 300));
  // Leaving the form unsaved removes nothing of the unpacked upload either.
  expect(uploads()).toHaveLength(3);
});
