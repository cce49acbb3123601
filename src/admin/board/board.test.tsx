/*
 * Runs the question board's editor against a sandbox service and checks both the screen and what
 * the service has stored. Each test gets a world of its own, which it may change directly to play
 * the part of another administrator. The tests cover merging recipients, trying again after a
 * failure, refusing wrong addresses and skipping deleted topics.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

type User = ReturnType<typeof openAdministration>;

const board = () => world.sandbox.world.instances[0]!.board;
/**
 * Gives the stored text as it is, joined by ";", and undefined if neither a type nor a subject has
 * the name.
 */
const emailsOf = (name: string) =>
  [...board().types, ...board().subjects].find((topic) => topic.name === name)?.emails;

/**
 * Typing continues after the text already in the field, which the second test uses to complete an
 * address.
 */
async function writeTo(user: User, field: string, email: string) {
  await user.click(screen.getByLabelText(field));
  await user.type(screen.getByLabelText(field), email);
}

test('typed recipients stay while other settings change, and are added to those that others have saved', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=wiki/edit&competitionId=201');
  const types = await screen.findByRole('combobox', { name: 'Perguntas do tipo' });
  await user.selectOptions(types, 'Dúvida');
  await writeTo(user, 'Avisar por e-mail', 'duvidas@aurora.example');

  await user.click(screen.getByRole('button', { name: 'Adicionar Perguntas com o assunto' }));
  await user.keyboard('Estoque{Enter}');
  await waitFor(() =>
    expect(board().subjects.at(-1)).toMatchObject({ name: 'Estoque', competition_id: 201 }),
  );
  // Changing the environment clears the chosen type, so it has to be chosen again before its
  // recipients show.
  await user.selectOptions(screen.getByLabelText('Ambiente:'), 'Todos');
  await user.selectOptions(types, 'Dúvida');
  expect(screen.getByLabelText('Avisar por e-mail')).toHaveProperty('value', 'duvidas@aurora.example');

  // These changes bypass the editor, whose store still has the topics as first loaded. Saving must
  // pick them up from the service.
  const others = board().types;
  Object.assign(others[0]!, { emails: 'helena@aurora.example', order: 9 });
  Object.assign(others[1]!, { emails: 'ideias@aurora.example' });
  // The first Confirm runs into this error; the second must succeed without anything being typed
  // again.
  world.sandbox.faults.add({ on: 'PUT /api/*/wikiTypes/*', status: 500 });
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await screen.findByText(/não foi possível|erro/i);
  // A failed save can load the topics again, and the field is absent while the spinner shows.
  await waitFor(() => expect(document.querySelector('.Spinner')).toBeNull());
  expect(screen.getByLabelText('Avisar por e-mail')).toHaveProperty('value', 'duvidas@aurora.example');

  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  // The topic had no recipients when editing began, one was typed and another was stored
  // meanwhile, so the merge keeps both.
  expect(emailsOf('Dúvida')).toBe('duvidas@aurora.example;helena@aurora.example');
  expect(others[0]!.order).toBe(9);
  // This topic was not edited here, so it is not among the changes and its new address stays.
  expect(others[1]!.emails).toBe('ideias@aurora.example');
});

test('wrong addresses are refused, and a deleted topic doesn’t block a save', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=wiki/edit&competitionId=201');
  await user.selectOptions(await screen.findByRole('combobox', { name: 'Perguntas do tipo' }), 'Dúvida');
  await writeTo(user, 'Avisar por e-mail', 'helena');
  const confirm = () => user.click(screen.getByTestId('Modal__BtnConfirm'));
  await confirm();
  // The warning ends with the refused addresses, and nothing was sent.
  await screen.findByText(/helena$/);
  expect(emailsOf('Dúvida')).toBe('');

  await writeTo(user, 'Avisar por e-mail', '@aurora.example');
  // Deletes "Dúvida" on the service alone. The editor still lists it, so the next Confirm tries to
  // save it and fails.
  board().types.shift();
  await confirm();
  await screen.findByText('Este registro não existe mais');
  // The failure made the editor load the topics again. The entry for the deleted topic is now
  // skipped, so the last Confirm goes through.
  await waitFor(() => expect(screen.queryByRole('option', { name: 'Dúvida' })).toBeNull());
  await confirm();
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
});
