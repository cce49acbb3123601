/*
 * Plays two questionnaires through the whole player and compares what the learner sees with what
 * the sandbox service has stored. Each test starts from a new world and answers questions as a
 * user would; most then get in the way of the hand-in with a fault, a change to the sandbox's data
 * or a late click. Faults and data changes have to be in place before the click on Confirm,
 * because that click sends the answers. An attempt's `form_answers` hold the stored answers and
 * its `answers` hold the hand-ins, so a test can tell a stored questionnaire from a completed one.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { sendOfflineAnswers } from '~/core/round/sendOfflineAnswers';
import { findActivity } from '../../../../sandbox/world/activities';
import { answerQuestion, formAnswersOf } from '../../../../sandbox/world/forms';
import { findRound } from '../../../../sandbox/world/rounds';
import { barriers } from '../../../../tests/drawInApp';
import { confirmWhenReady, playRound } from '../../../../tests/playRound';
import { startWorld } from '../../../../tests/world';

/** The module `Conte como foi`, which has only a survey. */
const SURVEY = 2010306;
/** The module `Pronto para sair`: a page, then a questionnaire with right answers. */
const CHECK = 4010107;

let world: Awaited<ReturnType<typeof startWorld>>;
// Tests delete questions and push answers in the world's data, so sharing one world would make
// them depend on their order.
beforeEach(async () => {
  world = await startWorld();
});
// The tests play the same rounds as the same learners, so anything left in localStorage would turn
// up in the next test.
afterEach(() => {
  localStorage.clear();
  return world.close();
});

const confirmButton = () => screen.getByTestId('Activity__Confirm');
const notices = () => world.store.getState().ui.notifications.map(({ message }) => message);
const question = (text: RegExp) => screen.getByText(text).closest<HTMLElement>('.FormQuestionBox')!;
/**
 * Looks inside one question, because the scales of a questionnaire may have steps with the same
 * number, and the number is a step's only name.
 */
const scaleStep = (text: RegExp, value: string) =>
  within(question(text)).getByRole<HTMLInputElement>('radio', { name: value });

/** Finds a learner's attempt at a module, as the service has stored it. */
const attemptAt = (roundId: number, userId: number) =>
  world.sandbox.world.instances
    .flatMap(({ attempts }) => attempts)
    .find(({ round_id, user_id }) => round_id === roundId && user_id === userId)!;
/**
 * Reads the first stored form only, and gives an empty list while there is none. `??` rather than
 * `||` keeps a 0 on a scale; a question whose text and scale value are both null comes out as
 * null.
 */
const storedAnswers = (roundId: number, userId: number) => {
  const [form] = Object.values(attemptAt(roundId, userId).form_answers);
  const questions = Object.values(form?.questions ?? {});
  return questions.map(({ dissertative_answer, scale_answer }) => dissertative_answer ?? scale_answer);
};

test('a required question without an answer says so, and all other answers stay', async () => {
  const { user } = await playRound(world, SURVEY);
  await user.type(await screen.findByRole('textbox', { name: 'O que faltou?' }), 'Mais tempo');
  await user.click(scaleStep(/E o ritmo/, '3'));
  // The lowest value of a scale counts as an answer.
  await user.click(scaleStep(/recomendaria/, '0'));
  await user.click(confirmButton());

  const missing = question(/mais ajudou/);
  within(missing).getByText('Responda esta pergunta para confirmar.');
  // The other questions must not be marked, whether they are answered or optional.
  expect(screen.getAllByRole('alert')).toHaveLength(1);
  expect(missing.contains(document.activeElement)).toBe(true);
  // Storing goes on after the click has resolved, so this waits. Only once the answers have
  // arrived does the empty `answers` below prove that they were stored without a hand-in.
  await waitFor(() => expect(storedAnswers(SURVEY, 101)).toEqual([0, 3, 'Mais tempo']));
  expect(attemptAt(SURVEY, 101).answers).toEqual([]);
  await waitFor(async () => expect(await barriers()).toEqual([]));

  // Answers removed now must also be removed from the service.
  await user.click(scaleStep(/E o ritmo/, '3'));
  await user.click(screen.getByLabelText('As leituras curtas'));
  // The note goes as soon as a choice is ticked, before the next confirm, because missing
  // questions are worked out anew from the current answers.
  expect(screen.queryByRole('alert')).toBeNull();
  await user.click(confirmButton());
  await screen.findByText('Obrigada! A Marina lê todas as respostas na sexta-feira.');
  // The second click on 3 took that answer back, so null stands in its place, while the 0 is still
  // an answer.
  expect(storedAnswers(SURVEY, 101)).toEqual([0, null, 'Mais tempo']);
  expect(attemptAt(SURVEY, 101).answers).toMatchObject([{ text: '' }]);
});

test('a questionnaire can’t be handed in until all its answers are stored, and then shows those', async () => {
  const { user, router } = await playRound(world, CHECK, 'veloz', 'rafael');
  await screen.findByText('Todos para casa');
  await confirmWhenReady(user);
  // The first three are choices and the 5 is a step of the scale. Each is awaited because the
  // questionnaire only comes up after the page has been confirmed.
  for (const choice of ['Os pneus', /cinco horas e meia/, 'Uso o farol baixo', '5']) {
    await user.click(await screen.findByLabelText(choice));
  }
  // Only the requests that store a choice fail. The hand-in itself would go through, so it must
  // not be sent after such a failure.
  world.sandbox.faults.add({ on: 'POST /api/*/question/*/choice/*', status: 500 });
  await user.click(confirmButton());
  await waitFor(() => expect(notices()).toEqual([expect.stringContaining('tente de novo')]));
  // The one entry belongs to the page that was confirmed first.
  expect(attemptAt(CHECK, 301).answers).toHaveLength(1);

  // Changes made while the answers are being sent come too late, and must not show as sent.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', delay: 200 });
  await user.click(confirmButton());
  // The click on Confirm resolves while the delayed hand-in is still under way, so this choice
  // falls between sending and the dialog.
  await user.click(scaleStep(/se sente pronto/, '4'));
  const word = await screen.findByRole('alertdialog');
  await waitFor(() => expect(scaleStep(/se sente pronto/, '5').checked).toBe(true));
  await user.click(within(word).getByRole('button'));
  const [, { text, share }] = attemptAt(CHECK, 301).answers as [unknown, { text: string; share: number }];
  // Eight pairs that end in a semicolon and one without make nine choices. Three of them are true,
  // one for each ticked choice; the 5 on the scale adds no pair.
  expect(text).toMatch(/^(\d+=(true|false);){8}\d+=false$/);
  expect(text.match(/=true/g)).toHaveLength(3);
  expect(share).toBeCloseTo(2 / 3);

  const address = router.state.location.pathname;
  // Leaving the round and coming back makes the player build the questionnaire again, so the
  // checks below don't rest on what the page still remembered.
  await router.navigate('/competition/401/track/40101');
  await screen.findByRole('heading', { name: 'Trilha' });
  await router.navigate(address);
  await user.click(await screen.findByRole('button', { name: 'Próximo' }));
  expect(await screen.findByLabelText('Os pneus')).toMatchObject({ checked: true, disabled: true });
  expect(scaleStep(/se sente pronto/, '5')).toMatchObject({ checked: true, disabled: true });
});

test('a questionnaire that was changed after a failed request isn’t handed in until the learner confirms again', async () => {
  const { user, router } = await playRound(world, CHECK, 'veloz', 'rafael');
  await screen.findByText('Todos para casa');
  await confirmWhenReady(user);
  for (const choice of ['Os pneus', /cinco horas e meia/, 'Uso o farol baixo', '5']) {
    await user.click(await screen.findByLabelText(choice));
  }
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await user.click(confirmButton());
  await waitFor(() => expect(notices()).toHaveLength(1));
  // This change has to come after the failure: it turns answers that were confirmed into ones that
  // need a new confirmation.
  await user.click(scaleStep(/se sente pronto/, '4'));

  const address = router.state.location.pathname;
  await router.navigate('/competition/401/track/40101');
  await screen.findByRole('heading', { name: 'Trilha' });
  // Asks for waiting answers to be sent, with the fault used up by now. The count stays at 1, the
  // page, so the changed questionnaire was not sent along.
  await world.store.dispatch(sendOfflineAnswers());
  expect(attemptAt(CHECK, 301).answers).toHaveLength(1);
  await router.navigate(address);
  await waitFor(() => expect(scaleStep(/se sente pronto/, '4').checked).toBe(true));
  await user.click(confirmButton());
  await waitFor(() => expect(attemptAt(CHECK, 301).answers).toHaveLength(2));
  // The share is the same as with a 5 on the scale, since the scale has no right answer.
  expect(attemptAt(CHECK, 301).answers[1]).toMatchObject({ share: expect.closeTo(2 / 3) });
});

// `disabled` is the state in which the questions come back: closed after a dropped request, but
// open to changes after an error status.
test.each([
  { fault: { drop: true }, disabled: true },
  { fault: { status: 500 }, disabled: false },
])('a questionnaire that waits after $fault shows its answers, and Confirm tries again', async (row) => {
  const { user, router } = await playRound(world, SURVEY);
  await user.type(await screen.findByRole('textbox', { name: 'O que faltou?' }), 'Mais tempo');
  await user.click(scaleStep(/recomendaria/, '8'));
  await user.click(screen.getByLabelText('As leituras curtas'));
  // The high count makes attempts fail while the learner leaves and returns, too. Otherwise the
  // answers might be handed in before the text box is checked.
  world.sandbox.faults.add({ ...row.fault, on: 'GET /ws/setAnswers.aspx', times: 99 });
  await user.click(confirmButton());
  await waitFor(() => expect(notices()).toHaveLength(1));
  const address = router.state.location.pathname;
  await router.navigate('/competition/201/track/20103');
  await screen.findByRole('heading', { name: 'Trilha' });
  await router.navigate(address);
  const text = await screen.findByRole('textbox', { name: 'O que faltou?' });
  expect(text).toMatchObject({ value: 'Mais tempo', disabled: row.disabled });
  world.sandbox.faults.clear();
  await confirmWhenReady(user);
  // Exactly one entry: the failed attempts must not add hand-ins of their own.
  await waitFor(() => expect(attemptAt(SURVEY, 101).answers).toHaveLength(1));
});

test('a questionnaire that was handed in on another device keeps those answers and shows them', async () => {
  const { user } = await playRound(world, SURVEY);
  await user.type(await screen.findByRole('textbox', { name: 'O que faltou?' }), 'Mais tempo');
  await user.click(scaleStep(/recomendaria/, '0'));
  await user.click(screen.getByLabelText('As leituras curtas'));

  // Writing straight into the sandbox's data plays the other device. The open page learns nothing
  // of it until it confirms.
  const instance = world.sandbox.world.instances[0]!;
  const activity = findActivity(instance, findRound(instance, SURVEY).round.activities[0]!.activity_id);
  const attempt = attemptAt(SURVEY, 101);
  const scale = activity.form_questions.find(({ question: text }) => text.includes('recomendaria'))!;
  answerQuestion(formAnswersOf(attempt, activity), scale, { scale_answer: 10 });
  attempt.answers.push({
    ...{ activity_id: activity.activity_id, text: '', answered_at: new Date().toISOString() },
    ...{ is_late: false, share: 1, feedback: '' },
  });
  await user.click(confirmButton());
  const word = await screen.findByRole('alertdialog', { name: /Vale a primeira resposta/ });
  // The other device stored no text, so the one typed here would be lost if the dialog didn't show
  // it.
  expect(within(word).getByRole('textbox')).toHaveProperty('value', 'Mais tempo');
  await user.click(within(word).getByRole('button'));
  // Just the other device's 10: neither the 0 nor the text from this page may be added to it.
  expect(storedAnswers(SURVEY, 101)).toEqual([10]);
  await waitFor(() => expect(scaleStep(/recomendaria/, '10').checked).toBe(true));
  expect(screen.getByRole('textbox', { name: 'O que faltou?' })).toHaveProperty('value', '');
});

test('a text typed at a question that was deleted meanwhile is shown to copy, and the others count', async () => {
  const { user } = await playRound(world, SURVEY);
  await user.type(await screen.findByRole('textbox', { name: 'O que faltou?' }), 'Mais tempo');
  await user.click(scaleStep(/recomendaria/, '8'));
  await user.click(screen.getByLabelText('As leituras curtas'));
  const instance = world.sandbox.world.instances[0]!;
  const activity = findActivity(instance, findRound(instance, SURVEY).round.activities[0]!.activity_id);
  // Only the service's list changes; the page goes on showing the question and its text until the
  // learner confirms.
  activity.form_questions = activity.form_questions.filter(({ question }) => question !== 'O que faltou?');
  await user.click(confirmButton());
  const word = await screen.findByRole('alertdialog', { name: /^Uma pergunta .* foi removida/ });
  expect(within(word).getByRole('textbox')).toHaveProperty('value', 'Mais tempo');
  await waitFor(() => expect(attemptAt(SURVEY, 101).answers).toHaveLength(1));
});

test('a questionnaire that was deleted meanwhile leaves the screen', async () => {
  const { user } = await playRound(world, CHECK, 'veloz', 'rafael');
  await screen.findByText('Todos para casa');
  await confirmWhenReady(user);
  for (const choice of ['Os pneus', /cinco horas e meia/, 'Uso o farol baixo', '5']) {
    await user.click(await screen.findByLabelText(choice));
  }
  const veloz = world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz')!;
  const { round } = findRound(veloz, CHECK);
  // The questionnaire is the second activity of the round, after the page. It has to go from the
  // round and from the instance's own list, which both hold it.
  const [form] = round.activities.splice(1, 1);
  veloz.activities = veloz.activities.filter(({ activity_id }) => activity_id !== form!.activity_id);
  await user.click(confirmButton());
  await screen.findByRole('alertdialog', { name: /foi removida/ });
  // The dialog is the only message; an error notice beside it would report the same event twice.
  expect(notices()).toEqual([]);
});
