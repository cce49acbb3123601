/*
 * Drives the file manager through the administration's screens and compares the result with the
 * stylesheet in the sandbox's storage. One long test shares its state from step to step: the
 * folder that is open, the last stored content of custom.css and a file left over from a failed
 * upload all matter to the steps after them.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { appConfig } from '~/core/config';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Reads the stored file itself, so the assertions do not depend on what the dialog shows.
 */
const styles = async () => (await fetch(`${appConfig().s3.BASE_BUCKET_URL}/aurora/custom/custom.css`)).text();

test('the file manager keeps a file’s name, and asks before it replaces another file', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=otherconfigs/all');
  await user.click(await screen.findByRole('button', { name: 'Gerenciador de arquivos' }));
  const library = within(await screen.findByRole('dialog', { name: 'Gerenciador de arquivos' }));
  await user.click(await library.findByRole('button', { name: 'custom' }));
  // Opens the import tab each time, because the dialog shows the library again after a successful
  // upload. It returns without waiting for the upload, so callers wait for its outcome.
  const send = async (name: string, text: string) => {
    await user.click(await library.findByRole('tab', { name: 'Importar' }));
    await user.upload(document.querySelector<HTMLInputElement>('input[type=file]')!, new File([text], name));
    await user.click(await library.findByRole('button', { name: 'Enviar' }));
  };
  const answer = async (name: string) =>
    user.click(within(await screen.findByRole('alertdialog')).getByRole('button', { name }));

  await send('Tabela de preços.pdf', 'prices');
  // The name stays recognisable but is made fit for an address: spaces become underscores, and "ç"
  // becomes "c".
  await library.findByText('Tabela_de_precos.pdf');

  const before = await styles();
  await send('custom.css', 'main { color: red }');
  await answer('Cancelar');
  await library.findByRole('button', { name: 'Enviar' });
  expect(await styles()).toBe(before);

  // Two rounds, so that a file which has just been replaced is replaced once more.
  for (const text of ['main { color: green }', 'main { color: blue }']) {
    await send('custom.css', text);
    await answer('Confirmar');
    await waitFor(async () => expect(await styles()).toBe(text));
    await library.findByText('custom.css');
  }

  // An upload that failed in one folder is sent again in another, where the name is taken.
  await user.click(await library.findByRole('button', { name: '../' }));
  await user.click(await library.findByRole('button', { name: 'cursos' }));
  // The fault applies once: this upload fails with 403, and the later attempt gets through to the
  // question about replacing.
  world.sandbox.faults.add({ on: 'POST /api/*/filemanager', status: 403, times: 1 });
  await send('custom.css', 'main {}');
  await screen.findByText('Você não tem permissão para salvar isto.');
  await user.click(library.getByRole('tab', { name: 'Biblioteca de mídia' }));
  await user.click(await library.findByRole('button', { name: '../' }));
  await user.click(await library.findByRole('button', { name: 'custom' }));
  // Waiting for a file of this folder makes sure that the folder is open before the upload is
  // repeated.
  await library.findByText('custom-vyx.css');
  await user.click(library.getByRole('tab', { name: 'Importar' }));
  // No file is chosen here: the one from the failed upload is still selected, and now its name
  // collides with the custom.css of this folder.
  await user.click(await library.findByRole('button', { name: 'Enviar' }));
  await answer('Cancelar');
  expect(await styles()).toBe('main { color: blue }');
});
