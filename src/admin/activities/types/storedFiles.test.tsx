/*
 * Tests what happens to an activity's stored file when its editor saves another one. Each test
 * starts its own sandbox world, opens an editor through the address hash, uploads through the
 * media library and confirms, then looks at the world's activities and uploads directly. Two tests
 * lose the response to a save that was carried out, so that the form is confirmed a second time.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { findActivity } from '../../../../sandbox/world/activities';
import { readAt } from '../../../../sandbox/world/readerCopies';
import { changeSetting } from '../../../../sandbox/world/settings';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

const FILM = 34001;
const DOCUMENT = 32004;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

type User = ReturnType<typeof openAdministration>;

const company = () => world.sandbox.world.instances[0]!;
/**
 * In the order of uploading, on which the comparisons with lists below rely.
 */
const uploads = () => Object.keys(world.sandbox.world.uploads);
const confirm = async (user: User) => user.click(await screen.findByTestId('Modal__BtnConfirm'));
const isClosed = () => waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());

async function open(activityId: number, type: string) {
  window.location.hash = `#/menu?editor=activity/edit&activityId=${activityId}&activityTypeId=${type}`;
  // The form is there once its name field is, so callers can go on at once.
  await screen.findByRole('textbox', { name: /^Nome/ });
}

async function upload(user: User, name: string) {
  await user.click(await screen.findByRole('button', { name: /^Importar/ }));
  await user.upload(document.querySelector<HTMLInputElement>('input[type=file]')!, new File([name], name));
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  // Waits for the library to go, so that callers confirm the editor with the new file in it.
  await waitFor(() => expect(document.querySelector('.MediaLibrary')).toBeNull());
}

test('a film is deleted after the save that replaces it, also if the response was lost', async () => {
  const user = openAdministration(world, 'marina', '#/menu');
  await open(FILM, 'video');
  await upload(user, 'primeiro.mp4');
  await confirm(user);
  await isClosed();

  await open(FILM, 'video');
  await upload(user, 'segundo.mp4');
  // Added after the first save, which therefore gets its response. The second save is carried out,
  // as the stored file shows, but the form doesn't learn of it.
  world.sandbox.faults.add({ on: 'PUT /api/*/activities/video/*', lose: true });
  await confirm(user);
  await waitFor(() => expect(findActivity(company(), FILM).file).toContain('segundo'));
  // The stored file changes before the form has dealt with the failure. Confirming again has to
  // wait until it no longer submits.
  await waitFor(() => expect(world.store.getState().ui.isSubmitting).toBe(false));
  await confirm(user);
  await isClosed();
  // At the second attempt the activity already names 'segundo', so 'primeiro' can only be deleted
  // if the form remembers it from the first attempt.
  await waitFor(() => expect(uploads()).toEqual([expect.stringContaining('segundo')]));
});

test('a film isn’t deleted if the editor with its replacement is left unsaved', async () => {
  const user = openAdministration(world, 'marina', '#/menu');
  await open(FILM, 'video');
  await upload(user, 'primeiro.mp4');
  // The video that the save replaces was never uploaded in this test, so deleting it fails.
  await confirm(user);
  await isClosed();
  await screen.findByText('Não foi possível deletar o arquivo');
  expect(uploads()).toEqual([expect.stringContaining('primeiro')]);

  await open(FILM, 'video');
  await upload(user, 'segundo.mp4');
  await user.click(screen.getByTestId('Modal__BtnCancel'));
  // Cancelling a changed form asks first; this confirms that the changes are dropped.
  await user.click(within(await screen.findByRole('alertdialog')).getByRole('button', { name: 'Confirmar' }));
  await isClosed();

  await open(FILM, 'video');
  await upload(user, 'terceiro.mp4');
  await confirm(user);
  await isClosed();
  // Saving 'terceiro' replaces 'primeiro', which is deleted. No saved activity ever named
  // 'segundo', so it stays among the uploads.
  expect(uploads()).toEqual([expect.stringContaining('segundo'), expect.stringContaining('terceiro')]);
  expect(findActivity(company(), FILM).file).toContain(uploads()[1]);
});

test('readers of a stamped copy get the new document, also if the save’s response was lost', async () => {
  changeSetting(company().settings, 'enable_water_mark', { enabled: true });
  // This is the world's own object, not a copy: its `file` shows each save without another search.
  // It also hides the global `document` in this test.
  const document = findActivity(company(), DOCUMENT);
  // Looks the copy up at each call, so that later calls see a replaced one.
  const copyOf = (userId: number) => company().reader_copies[readAt(company(), document, userId)];
  const old = copyOf(101);
  const user = openAdministration(world, 'marina', '#/menu');
  await open(DOCUMENT, 'leitura_texto');
  await upload(user, 'nova.pdf');
  world.sandbox.faults.add({ on: 'PUT /api/*/activities/textWithUpload/*', lose: true });
  await confirm(user);
  await waitFor(() => expect(document.file).toContain('nova'));
  // The document is new already, but after the lost response this reader still has the old copy.
  expect(copyOf(101)).toBe(old);

  // The button can be used again once the failed attempt is over.
  await waitFor(() =>
    expect(screen.getByTestId('Modal__BtnConfirm').getAttribute('aria-disabled')).toBeNull(),
  );
  await confirm(user);
  await isClosed();
  expect(copyOf(101)).toBe(document.file);
});

test('a document stays until another address is given', async () => {
  const document = findActivity(company(), DOCUMENT);
  const user = openAdministration(world, 'marina', '#/menu');
  await open(DOCUMENT, 'leitura_texto');
  await upload(user, 'nova.pdf');
  await confirm(user);
  await isClosed();

  await open(DOCUMENT, 'leitura_texto');
  await user.click(await screen.findByRole('radio', { name: 'Em um endereço' }));
  await confirm(user);
  await isClosed();
  // Choosing the address option without typing one must not empty the stored file.
  expect(document.file).toContain('nova');

  await open(DOCUMENT, 'leitura_texto');
  await user.click(await screen.findByRole('radio', { name: 'Em um endereço' }));
  await user.type(await screen.findByRole('textbox', { name: /^Endereço/ }), 'https://example.org/torra.pdf');
  await confirm(user);
  await isClosed();
  // A typed address is stored exactly as it is, while that of an upload merely contains the file's
  // name.
  expect(document.file).toBe('https://example.org/torra.pdf');
});
