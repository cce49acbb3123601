/*
 * Opens the editor of one text, changes the stored wording behind its back and then saves. The
 * form must notice the difference, show the other wording in a question and store its own only
 * after the answer.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

const KEY = 'vyx.all.save';
const PORTUGUESE = 'pt-BR';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const labels = () => world.sandbox.world.instances[0]!.labels;

test('a text that another administrator has reworded meanwhile is replaced only after a question', async () => {
  const user = openAdministration(world, 'marina', `#/menu?editor=label/edit&labelId=${KEY}`);
  const text = await screen.findByDisplayValue('salvar');
  await user.clear(text);
  await user.type(text, 'Gravar tudo');
  // Written straight into the world after the form has loaded "salvar", so the form doesn't know
  // of it yet.
  labels()[PORTUGUESE] = { ...labels()[PORTUGUESE], [KEY]: 'Pronto' };
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  const question = await screen.findByRole('alertdialog');
  expect(question.textContent).toContain('Pronto');
  // Nothing may be stored while the question is still open.
  expect(labels()[PORTUGUESE]?.[KEY]).toBe('Pronto');
  // The last button of the question is the one that confirms.
  await user.click(within(question).getAllByRole('button').at(-1)!);
  await waitFor(() => expect(labels()[PORTUGUESE]?.[KEY]).toBe('Gravar tudo'));
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
});
