/*
 * Checks the story editor as people use it, from the address of the form to what the simulated
 * service has stored. Each test runs in a new world, clicks through the tabs and dialogs, and then
 * looks at the stored activity or at the tree on the page. Saving takes effect in the service only
 * after the form is confirmed, so the tests that save wait until no dialog with a confirm button
 * is left before they read the result.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { parseJsonParam } from '~/core/addresses/addresses';
import type { SimulatorParameters } from '~/player/players/simulator/script';
import { openAdministration } from '../../../../../tests/openAdministration';
import { startWorld } from '../../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const company = () => world.sandbox.world.instances[0]!;
/**
 * Filters the stored activities anew at each call, so a call after a save sees the new state.
 */
const stories = () =>
  company().activities.filter(({ activity_type }) => activity_type.activity_type_id === 'simulador');
const addressOf = (activityId: number) =>
  `#/menu?editor=activity/edit&activityId=${activityId}&activityTypeId=simulador`;
/**
 * Scene dialog and form use the same test id for their confirm button, so this holds only once
 * both are gone.
 */
const isClosed = () => waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());

test('a new story keeps the picture that was uploaded for its scene', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=activity/add&activityTypeId=simulador');
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), 'Na praia');
  await user.click(screen.getByRole('tab', { name: 'Cenas' }));
  await user.click(await screen.findByRole('button', { name: 'Cena inicial' }));
  const editor = await screen.findByRole('dialog', { name: 'Editar cena' });
  await user.click(within(editor).getByRole('button', { name: 'imagem, vídeo ou áudio' }));
  // The name has a space and a #, which can't stand unencoded in the path of an address. This
  // shows that the upload and the stored address still belong together.
  await user.upload(
    document.querySelector<HTMLInputElement>('input[type=file]')!,
    new File(['x'], 'Onda #2.png'),
  );
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  await within(editor).findByRole('group', { name: 'Imagem' });
  // The first confirm puts the scene into the form, the second saves the form. The first needs
  // within(editor), because two such buttons are on the page and an unscoped query would throw.
  await user.click(within(editor).getByTestId('Modal__BtnConfirm'));
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await isClosed();

  // Open the editor again, so that any clean-up after closing the form has run.
  const { activity_id, minigame_id, parameters } = stories().at(-1)!;
  // The form that opens now is for the stored activity, no longer for a new one.
  window.location.hash = addressOf(activity_id);
  await screen.findByRole('textbox', { name: /^Nome/ });
  const { scenes } = parseJsonParam<SimulatorParameters>(parameters);
  const uploads = Object.keys(world.sandbox.world.uploads);
  // The editor adds the game id on saving. The title comes from the default story, and exactly one
  // upload must remain, so the file was neither dropped nor stored twice.
  expect([minigame_id, scenes[0]?.medias?.text?.title, uploads.length]).toEqual(['race', 'Cena inicial', 1]);
  expect(decodeURIComponent(scenes[0]!.medias!.image!.url)).toContain(uploads[0]);
});

test('a save that doesn’t change the story leaves its stored scenes as they are', async () => {
  const [stored] = stories();
  // Keeps the text as it was before the save, to compare it character by character at the end.
  const { parameters, activity_id } = stored!;
  const user = openAdministration(world, 'marina', addressOf(activity_id));
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), ' de novo');
  // Opening the tab matters: it puts the tree on the page, and doing so must not write the scenes
  // back in another form.
  await user.click(screen.getByRole('tab', { name: 'Cenas' }));
  await screen.findByRole('button', { name: 'Quinze segundos' });
  expect(document.querySelectorAll('.SimulatorTreeBox')).toHaveLength(9);
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await isClosed();
  expect(stories()[0]).toMatchObject({ parameters, title: expect.stringContaining('de novo') });
});

test('a template replaces a story only after a question', async () => {
  const user = openAdministration(world, 'marina', addressOf(stories()[0]!.activity_id));
  // Counts cards while another tab is in front, which works because the tree stays in the page.
  const titles = () => document.querySelectorAll('.SimulatorTreeBox__title').length;
  await user.click(await screen.findByRole('tab', { name: 'Cenas' }));
  await waitFor(() => expect(titles()).toBe(9));
  await user.click(screen.getByRole('tab', { name: 'Básico' }));
  await user.click(screen.getByRole('button', { name: 'Selecionar' }));
  // Cancel comes first and must leave the 9 cards. The second round picks the same template again,
  // must be asked again, and then gets its 21 cards.
  for (const [answer, count] of [
    ['Cancelar', 9],
    ['Confirmar', 21],
  ] as const) {
    await user.click(await screen.findByRole('button', { name: 'Argumentação de vendas' }));
    const question = await screen.findByRole('alertdialog');
    await user.click(within(question).getByRole('button', { name: answer }));
    await waitFor(() => expect(titles()).toBe(count));
  }
});
