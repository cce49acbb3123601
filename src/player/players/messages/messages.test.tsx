/*
 * Plays a module of recognitions and one of feedback as a learner would, and checks the count of
 * messages left, the end of the module and the conditions for sending. `write` fills in the form
 * without sending it, so that tests can change the world or check the button first. Each test has
 * its own world, and the local storage is emptied so that nothing kept there reaches the next
 * test.
 */
import { screen } from '@testing-library/react';
import { delay } from 'es-toolkit';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { findRound } from '../../../../sandbox/world/rounds';
import { barriers } from '../../../../tests/drawInApp';
import { confirmWhenReady, playRound } from '../../../../tests/playRound';
import { startWorld } from '../../../../tests/world';

/** A module in which Ana must still send two of three messages. */
const THANKS = 2020401;
const FEEDBACK = 2020402;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => {
  localStorage.clear();
  return world.close();
});

async function write(user: Awaited<ReturnType<typeof playRound>>['user'], button: RegExp, text: string) {
  await user.click(await screen.findByRole('button', { name: button }));
  // The search field is the form's only combobox at this point. The text area exists only once a
  // colleague is chosen, so this order is fixed.
  await user.type(await screen.findByRole('combobox'), 'tomas');
  await user.click(await screen.findByRole('option', { name: 'Tomás Leal' }));
  await user.type(screen.getByLabelText('Sua mensagem'), text);
}

async function sendAll(user: Awaited<ReturnType<typeof playRound>>['user']) {
  // The number in the button's label keeps the steps in order: the second turn waits for `(1)`,
  // which appears only when the reloaded list contains the first message.
  for (const left of [2, 1]) {
    await write(user, new RegExp(`Escrever reconhecimento \\(${left}\\)`), 'Obrigada!');
    await user.click(screen.getByRole('button', { name: 'Enviar' }));
  }
}

test('the last recognition ends the module, also if an earlier answer’s reply comes later', async () => {
  const { round } = findRound(world.sandbox.world.instances[0]!, THANKS);
  // Puts another activity before the recognitions, so that an answer has already been given when
  // they are sent. This must happen before the module is opened.
  round.activities.unshift({ activity_id: 32_001, order: 0, weight: 1 });

  const { user } = await playRound(world, THANKS);
  await screen.findByText('Três coisas que todo café Aurora tem');
  await confirmWhenReady(user);
  await sendAll(user);
  await screen.findByText('Módulo concluído!');
});

test('after the last recognition, learners stay in a module of recognitions and can read them', async () => {
  const { user } = await playRound(world, THANKS);
  await sendAll(user);
  await screen.findByText('1 de 1 atividades concluídas');
  // The result of a module appears half a second after its end.
  await delay(700);
  expect(screen.queryByText('Módulo concluído!')).toBeNull();
  // Both messages sent here must be in the list, which shows that the page stayed open and was
  // reloaded.
  expect(screen.getAllByText('Obrigada!')).toHaveLength(2);
});

test('a learner who has sent the last recognition on another device isn’t asked for more here', async () => {
  const { user } = await playRound(world, THANKS);
  await write(user, /Escrever reconhecimento \(2\)/, 'Obrigada!');
  const { colleague_messages: messages } = world.sandbox.world.instances[0]!;
  const sent = messages.find(({ round_id, sender_id }) => round_id === THANKS && sender_id === 101)!;
  // The copies go straight into the world, so the page still believes that two are missing while
  // three have been sent. The click below is then refused, the page reloads, and 3 − 3 leaves the
  // button at 0 and removes the form.
  messages.push({ ...sent, message_id: 1 }, { ...sent, message_id: 2 });
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  await screen.findByRole('button', { name: 'Escrever reconhecimento (0)' });
  expect(screen.queryByLabelText('Sua mensagem')).toBeNull();
});

test('feedback can’t be sent without a text and a chosen mark', async () => {
  const { user } = await playRound(world, FEEDBACK);
  // A lone space counts as no text, because the form trims before it checks.
  await write(user, /Escrever feedback/, ' ');
  expect(await barriers()).toEqual([]);
  const send = screen.getByRole('button', { name: 'Enviar' });
  expect(send.getAttribute('aria-disabled')).toBe('true');

  await user.type(screen.getByLabelText('Sua mensagem'), 'Ouve até o fim.');
  // Now only the mark is missing, so this check covers the mark alone, while the first one had
  // neither.
  expect(send.getAttribute('aria-disabled')).toBe('true');
  await user.selectOptions(screen.getByLabelText('Conceito'), '5');
  await user.click(send);
  // The selector limits the search to the list, so the same text in the form's field can't satisfy
  // it.
  await screen.findByText('Ouve até o fim.', { selector: 'li p' });
  // The select yields the string `5`, and the form must turn it into a number for this to match.
  expect(world.sandbox.world.instances[0]!.colleague_messages.at(-1)).toMatchObject({
    recipient_id: 112,
    scale: 5,
  });
});
