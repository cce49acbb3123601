/*
 * Saves questionnaires through the administration's editor and checks which questions, options and
 * ids the sandbox holds afterwards. Some tests inject faults, so that a save stops partway and the
 * next Confirm has to continue from what is stored. Others change the sandbox's records directly,
 * and then the moment matters: a change before the editor opens is part of what the form loads,
 * while a later one stands for another administrator's work.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { range } from 'es-toolkit';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { findActivity } from '../../../../../sandbox/world/activities';
import { changeSetting } from '../../../../../sandbox/world/settings';
import { openAdministration } from '../../../../../tests/openAdministration';
import { startWorld } from '../../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

type User = ReturnType<typeof openAdministration>;

const company = () => world.sandbox.world.instances[0]!;
const confirm = (user: User) => user.click(screen.getByTestId('Modal__BtnConfirm'));
/**
 * A completed save returns the address to the plain menu, so the hash tells that the editor has
 * closed.
 */
const isClosed = () => waitFor(() => expect(window.location.hash).toBe('#/menu'));
const field = (name: RegExp) => screen.findByRole('textbox', { name });
/**
 * Counts errors only, so that other notifications don't end the wait for a failed save.
 */
const told = () => world.store.getState().ui.notifications.filter(({ type }) => type === 'error');

/** The texts of the stored questions, each followed by its options. */
const questionsOf = (activityId: number) =>
  findActivity(company(), activityId).form_questions.map(({ question, form_choices }) =>
    [question, ...form_choices.map(({ choice }) => choice)].join(' '),
  );

/**
 * Gives one list for each question, with its own id first and those of its options behind it.
 */
const questionIds = (activityId: number) =>
  findActivity(company(), activityId).form_questions.map(({ form_question_id, form_choices }) => [
    form_question_id,
    ...form_choices.map(({ form_choice_id }) => form_choice_id),
  ]);

/** The first questionnaire in the company's sample data, and the address of its editor. */
function stored() {
  // This is the sandbox's own object, so tests can prepare it before the editor opens and find the
  // saved values in it later.
  const activity = company().activities.find(({ form_questions }) => form_questions.length > 0)!;
  return {
    activity,
    address: `#/menu?editor=activity/edit&activityId=${activity.activity_id}&activityTypeId=formulario`,
  };
}

// The first two texts of a row only complete the test's title. The test itself uses the address
// and the fault.
test.each([
  ['question', 'is refused', 'POST /api/*/question', { status: 500 }],
  ['question', 'is stored and loses its answer', 'POST /api/*/question', { lose: true }],
  ['choice', 'is stored and loses its answer', 'POST /api/*/choice', { lose: true }],
])(
  'if the third %s %s, the next Confirm continues there, and nothing is stored twice',
  async (...[, , on, fault]) => {
    const user = openAdministration(world, 'marina', '#/menu?editor=activity/add&activityTypeId=formulario');
    await user.type(await field(/^Nome/), 'Como foi?');
    await user.type(await field(/^Pergunta 1/), 'Um');
    await user.click(screen.getByRole('button', { name: /adicionar pergunta/ }));
    await user.type(await field(/^Pergunta 2/), 'Dois');
    await user.click(screen.getByRole('button', { name: /adicionar pergunta/ }));
    await user.type(await field(/^Pergunta 3/), 'Três');
    await user.selectOptions(screen.getByRole('combobox', { name: /Tipo de pergunta 3/ }), 'Alternativa');
    // The change of type has already brought two empty options, so one click makes the three that
    // the loop fills.
    await user.click(screen.getByRole('button', { name: /adicionar alternativa/ }));
    for (const place of range(1, 4))
      await user.type(await field(new RegExp(`^Alternativa 3.${place}`)), `n${place}`);

    // The first fault merely delays two requests, so the one added after it strikes the third.
    world.sandbox.faults.add({ on, times: 2, delay: 1 });
    world.sandbox.faults.add({ on, ...fault });
    await confirm(user);
    await waitFor(() => expect(told()).toHaveLength(1));
    // The activity exists although its questions are incomplete, and as the newest it is the last
    // in the list.
    const { activity_id } = company().activities.at(-1)!;

    // Flattens the nested ids into one list of texts: [[12,30],[13]] becomes '12', '30', '13'.
    const idsOf = () => JSON.stringify(questionIds(activity_id)).match(/\d+/g);
    const before = idsOf();

    // Change a question that the first attempt has stored.
    await user.click(screen.getByRole('button', { name: 'Um' }));
    await user.type(await field(/^Pergunta 1/), ' só');
    await confirm(user);
    await isClosed();
    expect(questionsOf(activity_id)).toEqual(['Um só', 'Dois', 'Três n1 n2 n3']);
    // The ids from the first attempt must all survive, so the second attempt may not delete rows
    // and create them anew. The texts compared above rule out duplicates.
    expect(idsOf()).toEqual(expect.arrayContaining(before!));
  },
);

test('a change to one of ten questions sends only that question', async () => {
  const { activity, address } = stored();
  const [first] = activity.form_questions;
  // The numbers keep all ids apart: the question with index 4 gets 904, and its options get 9040
  // to 9043.
  activity.form_questions = range(10).map((index) => ({
    ...first!,
    form_question_id: 900 + index,
    question: `Q${index}`,
    type_answer: 'multipla_escolha',
    form_choices: range(4).map((place) => ({
      form_choice_id: 9000 + index * 10 + place,
      form_question_id: 900 + index,
      choice: `c${place}`,
      order: place,
      is_correct: false,
      status: true,
    })),
  }));
  // Pairs each round with the record of its environment, because the address needs the
  // competition's id from the record and the module's id from the round.
  const module = company()
    .environments.flatMap(({ record, tracks }) =>
      tracks.flatMap(({ rounds }) => rounds.map((round) => ({ round, record }))),
    )
    .find(({ round }) => round.activities.some(({ activity_id }) => activity_id === activity.activity_id))!;
  const user = openAdministration(
    world,
    'marina',
    `${address}&competitionId=${module.record.competition_id}&roundId=${module.round.round_id}`,
  );
  await user.click(await screen.findByRole('button', { name: 'Q4' }));
  await user.type(await field(/^Pergunta 5/), '!');
  // The spy starts after the form has loaded, so it sees only requests made from the save onwards.
  // Reads are filtered out below.
  const network = vi.spyOn(globalThis, 'fetch');
  await confirm(user);
  await waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
  const sent = network.mock.calls
    .map(([request]) => request as Request)
    .filter(({ method }) => method !== 'GET');
  // Order counts here: the activity goes first, then question Q4 with the id 904, then the request
  // about rounds. A request for any of the other nine questions would make the list too long.
  expect(sent.map(({ method, url }) => `${method} ${url.split('/aurora/')[1]}`)).toEqual([
    `PUT activities/form/${activity.activity_id}`,
    `PUT activities/form/${activity.activity_id}/question/904`,
    expect.stringMatching(/^POST rounds/),
  ]);
  // Otherwise the spy would stay on the global `fetch` after this test.
  network.mockRestore();
  expect(questionsOf(activity.activity_id)[4]).toBe('Q4! c0 c1 c2 c3');
});

test('declining to delete the answers keeps the form open, and saves the changes', async () => {
  const { activity, address } = stored();
  // Enables the setting in every environment, so it holds whichever one the activity belongs to.
  // This must happen before the editor opens.
  for (const { settings } of company().environments)
    changeSetting(settings, 'reopen_attempts_when_activity_content_is_changes', { enabled: true });
  const user = openAdministration(world, 'marina', address);
  await user.type(await field(/^Nome/), '!');
  await user.click(screen.getByRole('tab', { name: 'Avançado' }));
  const box = await screen.findByRole('checkbox', { name: /Reabrir tentativas/ });
  await user.click(box);
  await confirm(user);
  const question = await screen.findByRole('alertdialog');
  await user.click(within(question).getByRole('button', { name: 'Cancelar' }));
  // Declining clears the box, but the new title is stored all the same, as the next check shows.
  await waitFor(() => expect(box).toHaveProperty('checked', false));
  expect(activity.title).toMatch(/!$/);
  expect(window.location.hash).toContain('activity/edit');
});

test('a question without choices is stored, removed questions are deleted last, and a new one follows all others', async () => {
  const { activity, address } = stored();
  const choice = activity.form_questions.find(({ type_answer }) => type_answer === 'multipla_escolha')!;
  const others = activity.form_questions.filter((question) => question !== choice);
  // Emptied before the editor opens, so the form loads a multiple-choice question that has no
  // options.
  choice.form_choices = [];
  const user = openAdministration(world, 'marina', address);
  const [first, ...kept] = others;
  // Taken before the save changes the list. The new question must get the number after this one.
  const highest = Math.max(...activity.form_questions.map(({ order }) => order));
  await user.click(await screen.findByRole('button', { name: first!.question }));
  // The buttons count questions from 1, while `indexOf` counts from 0.
  await user.click(
    screen.getByRole('button', { name: `Remover ${activity.form_questions.indexOf(first!) + 1}` }),
  );
  await user.click(screen.getByRole('button', { name: 'adicionar pergunta' }));
  await user.type(screen.getAllByRole('textbox', { name: /^Pergunta/ }).at(-1)!, 'E depois?');
  await confirm(user);
  await isClosed();
  expect(activity.form_questions).toEqual(expect.arrayContaining([choice, ...kept]));
  // `toContain` compares by identity, so this asks whether the very record of the removed question
  // is still in the list.
  expect(activity.form_questions).not.toContain(first);
  expect(activity.form_questions.at(-1)).toMatchObject({ question: 'E depois?', order: highest + 1 });
});

test('a template’s questions replace the existing ones', async () => {
  const { activity, address } = stored();
  const user = openAdministration(world, 'marina', address);
  await user.click(await screen.findByRole('button', { name: 'Selecionar' }));
  await user.click(await screen.findByRole('button', { name: /conhecimento – 5/ }));
  await user.click(within(await screen.findByRole('alertdialog')).getByRole('button', { name: 'Confirmar' }));
  await waitFor(() => expect(screen.queryAllByRole('textbox', { name: /^Pergunta \d/ })).toHaveLength(5));
  // Five questions with four options each make 20 fields.
  expect(within(document.body).getAllByRole('textbox', { name: /^Alternativa \d/ })).toHaveLength(20);
  await confirm(user);
  await isClosed();
  expect(activity.form_questions.map(({ form_choices }) => form_choices.length)).toEqual([4, 4, 4, 4, 4]);
  expect(activity.template_id).toBe('form_knowledge_assessment_1');
});

test('questions that another administrator adds meanwhile stay beside the changed ones', async () => {
  const { activity, address } = stored();
  const [first, second] = activity.form_questions;
  const user = openAdministration(world, 'marina', address);
  await user.click(await screen.findByRole('button', { name: first!.question }));
  await user.type(await field(/^Pergunta 1/), ' Mesmo?');
  await user.click(screen.getByRole('button', { name: /adicionar pergunta/ }));
  // Four questions are stored, so the added one is the fifth.
  await user.type(await field(/^Pergunta 5/), 'Daqui');

  // The form has loaded by now, so its copy of the second question is out of date. A save that
  // sent every question would overwrite these texts.
  second!.question = 'De lá';
  second!.form_choices[0]!.choice = 'Também de lá';
  activity.form_questions.push({ ...first!, form_question_id: 999, question: 'Nova de lá' });
  await confirm(user);
  await isClosed();
  const now = questionsOf(activity.activity_id);
  // Four stored questions, one from this form and one from the other administrator make six.
  expect(now).toHaveLength(6);
  expect(now[0]).toMatch(/ Mesmo\?$/);
  expect(now[1]).toMatch(/^De lá Também de lá/);
  expect(now).toEqual(expect.arrayContaining(['Nova de lá', 'Daqui']));
});

test('after a save that failed in part, the next one doesn’t ask about another administrator’s changes', async () => {
  const { activity, address } = stored();
  const [first, second] = activity.form_questions;
  const user = openAdministration(world, 'marina', address);
  await user.click(await screen.findByRole('button', { name: first!.question }));
  await user.type(await field(/^Pergunta 1/), ' Mesmo?');
  await user.click(screen.getByRole('button', { name: /adicionar pergunta/ }));
  await user.type(await field(/^Pergunta 5/), 'Nova');
  await user.click(screen.getByRole('button', { name: second!.question }));
  await user.click(screen.getByRole('button', { name: 'Remover 2' }));

  // The first look at the stored questions is only delayed, and the second fails. The deletion is
  // refused as well, so the save ends with part of its work done.
  const looks = 'GET /api/*/activities/form/*/question';
  world.sandbox.faults.add({ on: looks, delay: 1 });
  world.sandbox.faults.add({ on: looks, status: 500 });
  world.sandbox.faults.add({ on: 'DELETE /api/*/activities/form/*/question/*', status: 500 });
  await confirm(user);
  await waitFor(() => expect(told()).toHaveLength(1));
  // The four stored questions and the new one make five, because the removed question hasn't been
  // deleted yet.
  expect(questionsOf(activity.activity_id)).toHaveLength(5);

  await user.click(screen.getByRole('button', { name: / Mesmo\?$/ }));
  await user.type(await field(/^Pergunta 1/), ' Sim?');
  // The removed question no longer counts in the form, so the new one has moved from place 5 to
  // place 4.
  await user.type(await field(/^Pergunta 4/), ' também');
  await confirm(user);
  await isClosed();
  const now = questionsOf(activity.activity_id);
  // The second attempt has made up for the failed deletion and hasn't stored the new question
  // again: five less one are four.
  expect(now).toHaveLength(4);
  // Holds the text from both attempts, so the second change was added to the first rather than
  // replacing it.
  expect(now[0]).toMatch(/ Mesmo\? Sim\?$/);
  expect(now[3]).toBe('Nova também');
});
