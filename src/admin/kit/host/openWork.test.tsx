/*
 * Checks that work in administration screens is not lost unasked: records ticked in a dialog, a
 * number typed into a cell, and a form that is open when the session ends. Every test gets a new
 * world, opens the administration at an address and then acts as a person would. The results are
 * read from the screen, the address and the records in the sandbox, so a test can tell what is
 * shown from what is stored.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { signInAgain } from '~/core/session/signInAgain';
import { findRound } from '../../../../sandbox/world/rounds';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(async () => {
  vi.restoreAllMocks();
  await world.close();
});

type User = ReturnType<typeof openAdministration>;
/**
 * Waits for the question, so it can follow directly on the action that raises it. The buttons are
 * told apart by their order: the first stays, the second leaves.
 */
async function answer(user: User, isLeaving: boolean) {
  const question = await screen.findByRole('alertdialog');
  expect(question.textContent).toContain('Sair sem salvar?');
  await user.click(within(question).getAllByRole('button')[isLeaving ? 1 : 0]!);
}

test('records ticked in a dialog stay during another search, and are dropped only after a question', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=round/all&competitionId=201&trackId=20101');
  await user.click(await screen.findByText('Módulo existente'));
  await screen.findByText('Adicionar módulos existentes');
  // The first search field belongs to the list behind the dialog.
  const search = screen.getAllByPlaceholderText<HTMLInputElement>('Buscar por ID ou nome')[1]!;
  // The second search replaces the rows of the first, so the tick on "Leite e arte" has to survive
  // while its row is out of the list.
  for (const name of ['Leite e arte', 'Temperatura do leite']) {
    await user.clear(search);
    await user.click(search);
    await user.paste(name);
    await user.click(await screen.findByText(name));
  }
  // Escape in a filled search field only empties the field. The dialog stays and asks nothing; the
  // next Escape, in the loop below, is the one that tries to leave.
  await user.type(search, '{Escape}');
  expect([search.value, screen.queryByRole('alertdialog')]).toEqual(['', null]);

  // Both ways out are answered with staying, so the second round starts from the same open dialog
  // with its ticks.
  for (const leave of [() => user.keyboard('{Escape}'), () => window.history.back()]) {
    await leave();
    await answer(user, false);
  }
  expect(window.location.hash).toContain('round/all');
  await user.click(screen.getByText('Adicionar módulos (2)'));
  // Adding the two modules closes the dialog without a question, as its ticks are no longer
  // unsaved work.
  await waitFor(() => expect(screen.getAllByRole('dialog')).toHaveLength(1));
  expect(screen.queryByRole('alertdialog')).toBeNull();
});

test('leaving a changed cell asks first, and after a failed save the cell shows the stored number', async () => {
  const address = '#/menu?editor=roundV2/edit&competitionId=201&trackId=20102&roundId=2010206';
  // Without attempts at the module, another weight is saved without a question.
  world.sandbox.world.instances[0]!.attempts = [];
  const user = openAdministration(world, 'marina', address);
  await user.click(await screen.findByText('Atividades'));
  const cell = () => screen.findByLabelText<HTMLInputElement>(/^Peso.*Diário/);
  // Looks the weight up anew at each call, to see what a save has really changed.
  const stored = () =>
    findRound(world.sandbox.world.instances[0]!, 2010206).round.activities.find(
      ({ activity_id }) => activity_id === 32008,
    )?.weight;

  await user.clear(await cell());
  await user.type(await cell(), '7{Escape}');
  await answer(user, false);
  expect([(await cell()).value, stored()]).toEqual(['7', 1]);

  // The delay leaves time to see the typed 7 while the save is running; the failure then puts the
  // stored 1 back.
  world.sandbox.faults.add({ on: 'PUT /api/*/activities', status: 500, delay: 100, times: 1 });
  await user.type(await cell(), '{Enter}');
  expect((await cell()).value).toBe('7');
  await waitFor(async () => expect((await cell()).value).toBe('1'));

  // This time the answer is to leave, so the typed 5 is dropped and the weight stays 1.
  await user.clear(await cell());
  await user.type(await cell(), '5{Escape}');
  await answer(user, true);
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect(stored()).toBe(1);
});

test('people whose session ends stay in the form that they are editing', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=skill/add');
  const name = await screen.findByLabelText<HTMLInputElement>(/^Nome/);
  await user.click(name);
  await user.type(name, 'Ouvir');
  await world.store.dispatch(signInAgain());
  await screen.findByText(/O que você fez continua nesta tela/);
  expect([window.location.hash, name.value]).toEqual(['#/menu?editor=skill/add', 'Ouvir']);
});
