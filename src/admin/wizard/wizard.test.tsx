/*
 * Takes an administrator through the wizard's screens, against a world that is started anew for
 * each test, and makes chosen requests fail by adding faults to it. The tests follow what happens
 * to names and to a begun environment when the description changes, a request fails or the window
 * is reloaded or closed. The wizard keeps its entries in the browser's storage, so both storages
 * are emptied before each test, or the entries of one test would appear in the next.
 */
import { cleanup, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  sessionStorage.clear();
  localStorage.clear();
  world = await startWorld();
});
afterEach(() => world.close());

const press = (name: string) => screen.getByRole('button', { name });
/**
 * Waits for the field, because a spinner takes its place until the assistant has answered.
 */
const firstTrack = () => screen.findByRole<HTMLInputElement>('textbox', { name: 'Trilha 1.' });
const nameOfFirst = async () => (await firstTrack()).value;

test('corrected names stay until the assistant has made new suggestions', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=smartWizard&step=context');
  await user.type(await screen.findByLabelText('Nos conte sobre sua empresa'), 'Lojas');
  await user.click(press('Avançar'));
  await user.type(await firstTrack(), ' a todos');

  // The description is the same as the one in `tracksOf`, so coming back to the tracks sends no
  // new request that could replace the correction.
  await user.click(press('Voltar'));
  await user.click(press('Avançar'));
  expect(await nameOfFirst()).toBe('Boas-vindas a todos');

  // The longer description, "Lojas de café", makes new suggestions due, and this fault lets their
  // request fail.
  world.sandbox.faults.add({ on: 'POST /sls/openai/*', status: 500 });
  await user.click(press('Voltar'));
  await user.type(screen.getByLabelText('Nos conte sobre sua empresa'), ' de café');
  await user.click(press('Avançar'));
  await screen.findByRole('alert');
  // The old tracks are shown below the error, with their corrections.
  expect(await nameOfFirst()).toBe('Boas-vindas a todos');

  await user.click(press('Tentar de novo'));
  // The field is absent while the request runs, so the check is repeated until the new name has
  // arrived.
  await waitFor(async () => expect(await nameOfFirst()).toBe('Boas-vindas'));
});

test('an administrator completes names that the assistant has left empty', async () => {
  // This answer has a track without any list of modules, which the wizard must still show.
  world.sandbox.faults.add({
    on: 'POST /sls/openai/*',
    status: 200,
    body: { message: { tracks: [{ name: 'Vendas' }] } },
  });
  const user = openAdministration(world, 'marina', '#/menu?editor=smartWizard&step=context');
  await user.type(await screen.findByLabelText('Nos conte sobre sua empresa'), 'Lojas');
  await user.click(press('Avançar'));
  expect(await nameOfFirst()).toBe('Vendas');
  // The button's accessible name ends with the title of its track, as does the name of the
  // module's field below.
  await user.click(press('adicionar módulo Trilha 1.'));
  await screen.findByRole('textbox', { name: '1. Trilha 1.' });
});

test('corrected names stay if new suggestions fail, also after a reload', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=smartWizard&step=context');
  await user.type(await screen.findByLabelText('Nos conte sobre sua empresa'), 'Lojas');
  await user.click(press('Avançar'));
  await firstTrack();
  // Nothing is corrected yet, so this click needs no confirmation. After the correction, the same
  // button asks first.
  await user.click(press('Refazer sugestões'));
  await user.type(await firstTrack(), ' a todos');
  world.sandbox.faults.add({ on: 'POST /sls/openai/*', status: 500 });
  await user.click(press('Refazer sugestões'));
  await user.click(press('Confirmar'));
  await screen.findByRole('alert');

  // Removes the page but keeps both storages, as a reload does.
  cleanup();
  openAdministration(world, 'marina', '#/menu?editor=smartWizard&step=tracks');
  expect(await nameOfFirst()).toBe('Boas-vindas a todos');
});

test('creating an environment continues after a failure and a closed window', async () => {
  // Keeps the array itself, whose length is read again at the end, whereas `before` keeps the
  // number from the start.
  const { environments } = world.sandbox.world.instances[0]!;
  const before = environments.length;
  const user = openAdministration(world, 'marina', '#/menu?editor=smartWizard&step=context');
  await user.type(await screen.findByLabelText('Nos conte sobre sua empresa'), 'Lojas');
  await user.click(press('Avançar'));
  await firstTrack();
  world.sandbox.faults.add({ on: 'POST /api/aurora/tracks', status: 500 });
  await user.click(press('Criar'));
  await screen.findByText(/^A criação parou/);

  cleanup();
  // A closed window loses its session storage. Only the record in the local storage is left to
  // continue from.
  sessionStorage.clear();
  openAdministration(world, 'marina', '#/menu?editor=smartWizard');
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  await screen.findByText('Ir para Universidade Corporativa', { selector: '[role="status"]' });
  // A total of `before + 2` would mean that the second attempt had created another environment.
  expect(environments.length).toBe(before + 1);
});
