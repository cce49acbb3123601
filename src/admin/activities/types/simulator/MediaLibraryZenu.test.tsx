/*
 * Checks the web search in the media library of a scene, from the open administration down to the
 * answers of a simulated service. Each test starts its own world, opens a new story and goes
 * through the dialogs to the search. The tests then delay, break or replace the answers to the
 * search request and compare the addresses of the pictures that appear.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../../../tests/openAdministration';
import { startWorld } from '../../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * The faults below are tied to this request, so they leave the other requests of the page alone.
 */
const SEARCH = 'POST /api/*/robot/ai';
/**
 * Reads the page anew at each call, so that waitFor can repeat it until the results have arrived.
 */
const tiles = () =>
  [...document.querySelectorAll('.RobotImages__img img')].map((image) => image.getAttribute('src'));

async function openSearch() {
  const user = openAdministration(world, 'marina', '#/menu?editor=activity/add&activityTypeId=simulador');
  await user.click(await screen.findByRole('tab', { name: 'Cenas' }));
  await user.click(await screen.findByRole('button', { name: 'Cena inicial' }));
  const scene = await screen.findByRole('dialog', { name: 'Editar cena' });
  // Kept apart from the first steps, because the library closes after each choice and has to be
  // opened again in the same scene.
  const openLibrary = async () => {
    await user.click(within(scene).getByRole('button', { name: 'imagem, vídeo ou áudio' }));
    await user.click(await screen.findByRole('tab', { name: 'Perguntar pra Zenu' }));
  };
  // Clears the field first; otherwise the second term would be appended to the first.
  const search = async (term: string) => {
    const field = screen.getByRole('searchbox', { name: 'Procurar por' });
    await user.clear(field);
    await user.type(field, `${term}{Enter}`);
  };
  await openLibrary();
  return { user, scene, openLibrary, search };
}

test('the newest search for pictures is shown, and a failed one can be tried again', async () => {
  const { user, search } = await openSearch();
  // Holds back the answer to the search for "cliente", so that the later search for "feedback" is
  // answered first.
  const older = world.sandbox.faults.hold(SEARCH);
  await search('cliente');
  await search('feedback');
  await waitFor(() => expect(tiles()[0]).toContain('Feedback_Cena'));
  await older.release();
  // Gives the late answer time to reach the page. An immediate check would pass even if the old
  // pictures replaced the new ones a moment later.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(tiles()[0]).toContain('Feedback_Cena');

  world.sandbox.faults.add({ on: SEARCH, status: 500 });
  await search('vendas');
  const failure = await screen.findByRole('alert');
  expect(tiles()).toEqual([]);
  await user.click(within(failure).getByRole('button', { name: 'Tentar de novo' }));
  await waitFor(() => expect(tiles()[0]).toContain('Argumentacao_Cena'));
});

test('a scene can use a picture found on the web, and the search offers it again after it was removed', async () => {
  const { user, scene, openLibrary, search } = await openSearch();
  // Of these four results just the first may become a tile, and without its query: ?w=800 is cut
  // off. The others are a script address, a bare file name and a missing address.
  const body = {
    images_results: ['https://fotos.example/praia?w=800', 'javascript:alert(1)', 'praia.png', null].map(
      (original) => ({ original }),
    ),
  };
  // One answer for each of the three searches in this test.
  world.sandbox.faults.add({ on: SEARCH, status: 200, body, times: 3 });
  await search('praia');
  await waitFor(() => expect(tiles()).toEqual(['https://fotos.example/praia']));
  await user.click(screen.getByRole('button', { name: 'escolher esse praia' }));
  await within(scene).findByRole('group', { name: 'Imagem' });

  await openLibrary();
  await search('praia');
  await screen.findByText('Tudo o que encontrei já está em uso.');

  // Leaves the library while the scene stays open, as the next step clicks inside it. The scene is
  // never confirmed, so the picture is free again through the edited copy alone.
  await user.keyboard('{Escape}{Escape}');
  await user.click(within(scene).getByRole('button', { name: 'remover Imagem' }));
  await openLibrary();
  await search('praia');
  await waitFor(() => expect(tiles()).toEqual(['https://fotos.example/praia']));
});
