/*
 * Tests the activity editor from the administrator's clicks to the stored records. Each test
 * starts its own sandbox world, often adjusts records in it, opens the administration at some
 * address and then operates the page by its Portuguese labels. Results are checked mostly in the
 * world's records, which requests change in place, and sometimes in the address or on the page.
 * Injected faults make single requests fail, to show what remains after half a save.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { selectCurrentRound } from '~/core/round/currentRound';
import { findRound, kindOf } from '../../../sandbox/world/rounds';
import { changeSetting } from '../../../sandbox/world/settings';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

/**
 * An ordinary module in environment 201 and track 20101. One test creates an activity in it,
 * another links an existing activity to it.
 */
const ROUND = 2010105;
/** a module with a time limit */
const TIMED_ROUND = 2010202;

/**
 * Replaced before each test. The helpers below are therefore functions that read it when called,
 * not values computed once.
 */
let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

type User = ReturnType<typeof openAdministration>;

const company = () => world.sandbox.world.instances[0]!;
/**
 * IDs of the modules in all environments and tracks that hold the activity; an empty array means
 * that it is placed nowhere.
 */
const roundsWith = (activityId: number) =>
  company()
    .environments.flatMap(({ tracks }) => tracks)
    .flatMap(({ rounds }) => rounds)
    .filter(({ activities }) => activities.some(({ activity_id }) => activity_id === activityId))
    .map(({ round_id }) => round_id);
/**
 * Reads the store's notifications rather than the page, so a test can count errors exactly.
 */
const failures = () => world.store.getState().ui.notifications.filter(({ type }) => type === 'error');
const confirm = (user: User) => user.click(screen.getByTestId('Modal__BtnConfirm'));
/**
 * The search is limited to the dialog because the editor behind it has a 'Cancelar' button too.
 */
const reply = async (user: User, answer: 'Confirmar' | 'Cancelar') =>
  user.click(within(await screen.findByRole('alertdialog')).getByRole('button', { name: answer }));

test('an activity that was created but not placed in its module is placed by the next Confirm', async () => {
  // An empty module that was made for feedback becomes an ordinary one with its first new activity.
  const { round } = findRound(company(), ROUND);
  // Changes the world's own record, so it must happen before the administration opens and loads
  // the module.
  Object.assign(round, { kind: 'feedbacks', activities: [] });
  const module = `&competitionId=201&trackId=20101&roundId=${ROUND}`;
  const user = openAdministration(world, 'marina', `#/menu?editor=activity/add${module}`);
  await user.click(await screen.findByTestId('ActivityFormChoose__externa'));
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), 'Para saber mais');
  await user.type(screen.getByRole('textbox', { name: /^Endereço/ }), 'https://example.org');
  const count = company().activities.length;

  // Only the request that places the activity fails, and only once. Creating it succeeds, which
  // leaves a stored activity without a module.
  world.sandbox.faults.add({ on: 'POST /api/*/rounds/notRecurrents/*/activities', status: 500, times: 1 });
  await confirm(user);
  await waitFor(() => expect(company().activities).toHaveLength(count + 1));
  const { activity_id } = company().activities.at(-1)!;
  await waitFor(() => expect(failures()).toHaveLength(1));
  // Checked after the error has appeared; earlier, the list could be empty just because the
  // request was still under way.
  expect(roundsWith(activity_id)).toEqual([]);

  await confirm(user);
  await waitFor(() => expect(roundsWith(activity_id)).toEqual([ROUND]));
  // Still one more than at the start: the second Confirm placed the existing activity and didn't
  // create a copy.
  expect(company().activities).toHaveLength(count + 1);
  expect(kindOf(round)).toBe('notRecurrents');
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
});

test('learners’ answers are deleted only after the administrator has agreed and the activity is saved', async () => {
  const ofEssays = (activityId: number) =>
    company().activities.find(({ activity_id }) => activity_id === activityId)?.activity_type
      .activity_type_id === 'dissertativa';
  // Starting from an answer guarantees that the chosen essay has at least one, so the final count
  // of 0 can only come from a deletion.
  const { activity_id } = company()
    .attempts.flatMap(({ answers }) => answers)
    .find((answer) => ofEssays(answer.activity_id))!;
  // Counts attempts that contain an answer to the essay, not single answers.
  const answers = () =>
    company().attempts.filter((attempt) =>
      attempt.answers.some((answer) => answer.activity_id === activity_id),
    );
  const before = answers().length;
  const essay = `activityId=${activity_id}&activityTypeId=dissertativa`;
  // Opens the essay, ticks the option that reopens attempts and confirms, which leaves the
  // question about deletion on the page.
  const open = async () => {
    // Wait until the previous editor is gone, since its tabs have the same names.
    await waitFor(() => expect(screen.queryByRole('tab')).toBeNull());
    window.location.hash = `#/menu?editor=activity/edit&${essay}`;
    await user.click(await screen.findByRole('tab', { name: 'Avançado' }));
    await user.click(await screen.findByRole('checkbox', { name: /Reabrir tentativas/ }));
    await confirm(user);
  };
  const user = openAdministration(world, 'marina', '#/menu');

  // Declining still closes the editor, but the answers stay.
  await open();
  await reply(user, 'Cancelar');
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  expect(answers()).toHaveLength(before);

  // The save itself fails here although the administrator agreed. If the answers were deleted
  // before the save, the count after the error would already have dropped.
  world.sandbox.faults.add({ on: 'PUT /api/*/activities/dissertative/*', status: 500, times: 1 });
  await open();
  await reply(user, 'Confirmar');
  await waitFor(() => expect(failures()).toHaveLength(1));
  expect(answers()).toHaveLength(before);

  // The editor is still open after the failed save, so this confirms again without `open` and gets
  // the question a second time.
  await confirm(user);
  await reply(user, 'Confirmar');
  await waitFor(() => expect(answers()).toHaveLength(0));
});

test('a corrected right answer changes all learners’ scores, also if the question was opened from a learner’s page', async () => {
  const placed = findRound(company(), 2010101).round.activities[0]!;
  const { activity_id } = placed;
  // Set to null so that the last expectation can tell whether saving has written a weight into the
  // module.
  placed.weight = null;
  // Looks for an attempt whose answer to this question has no share yet, so that its score has
  // room to rise.
  const attempt = company().attempts.find(
    ({ round_id, answers }) =>
      round_id === 2010101 && answers.some((answer) => answer.activity_id === activity_id && !answer.share),
  )!;
  // The number is copied now, because `attempt` is the world's own object and its score changes in
  // place.
  const before = attempt.score;
  const question = company().activities.find((one) => one.activity_id === activity_id)!;
  // Makes every option right directly in the world. The form then loads these options, and the
  // scores change only when the administrator confirms.
  for (const alternative of question.alternatives) alternative.is_correct = true;

  const user = openAdministration(world, 'marina', '#/competition/201/round/2010101/0');
  await waitFor(() => expect(document.querySelector('.EditorShortcut--activity button')).not.toBeNull());
  await user.click(document.querySelector('.EditorShortcut--activity button')!);
  await screen.findByRole('textbox', { name: /^Nome/ });
  await confirm(user);
  await waitFor(() => expect(attempt.score).toBeGreaterThan(before));
  // Opened from a learner's page, the editor must leave the question's weight in the module as it
  // was.
  expect(placed.weight).toBeNull();
});

test('a module’s question asks before other right answers change results, and a retyped option keeps its answers', async () => {
  const { round } = findRound(company(), 2010101);
  const question = company().activities.find(
    ({ activity_id, activity_type }) =>
      activity_type.activity_type_id === 'multipla_escolha' &&
      round.activities.some((placed) => placed.activity_id === activity_id),
  )!;
  // `toSorted` returns a sorted copy, so the comparison ignores the order of the options and
  // leaves the record untouched.
  const ids = () => question.alternatives.map(({ alternative_id }) => alternative_id).toSorted();
  const before = ids();
  // This position also picks the matching remove button below, so the form has to show the options
  // in their stored order.
  const right = question.alternatives.findIndex(({ is_correct }) => is_correct);
  const { text, alternative_id } = question.alternatives[right]!;
  const opened = `activityId=${question.activity_id}&activityTypeId=multipla_escolha`;
  const user = openAdministration(world, 'marina', '#/menu');
  // Waits for the previous editor to close, since a second one has the same fields, and returns
  // the checkboxes that mark options as right.
  const open = async () => {
    await waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
    window.location.hash = `#/menu?editor=activity/edit&${opened}&competitionId=201&roundId=2010101`;
    await screen.findByRole('textbox', { name: /^Nome/ });
    return screen.getAllByRole('checkbox', { name: /^Correta/ });
  };

  await open();
  await user.click(screen.getAllByRole('button', { name: /^Remover/ })[right]!);
  await user.click(screen.getByRole('button', { name: /^Adicionar/ }));
  // The leading space is deliberate: the option must be recognised as the removed one although the
  // typed text differs in white space.
  await user.type(screen.getAllByRole('textbox', { name: /^Alternativa/ }).at(-1)!, ` ${text}`);
  await user.click(screen.getAllByRole('checkbox', { name: /^Correta/ }).at(-1)!);
  await confirm(user);
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  // The same IDs as before mean that the retyped option took over the old `alternative_id`. The
  // editor also closed without a question, as the right answer is the same.
  expect(ids()).toEqual(before);

  // Flips every box: with four options and one right, the other three become right. That changes
  // results, so a dialog must appear this time.
  for (const box of await open()) await user.click(box);
  await confirm(user);
  const dialog = await screen.findByRole('alertdialog');
  expect(dialog.textContent).toContain('“Aprovado” pode passar a “Reprovado”');
  await reply(user, 'Cancelar');
  // `toMatchObject` also compares the array's length, so this proves that exactly one option is
  // right and that it is the original one.
  expect(question.alternatives.filter(({ is_correct }) => is_correct)).toMatchObject([{ alternative_id }]);
});

test.each([true, false])(
  'the environment’s setting decides whether answers can be deleted: %s',
  async (enabled) => {
    // The setting belongs to an environment, here that of the first module that holds the
    // activity. It is changed before the editor opens.
    const { environment } = findRound(company(), roundsWith(31001)[0]!);
    changeSetting(environment.settings, 'reopen_attempts_when_activity_content_is_changes', { enabled });
    const user = openAdministration(
      world,
      'marina',
      '#/menu?editor=activity/edit&activityId=31001&activityTypeId=multipla_escolha',
    );
    await user.click(await screen.findByRole('tab', { name: 'Avançado' }));
    // `queryAllByRole` returns an empty array where `getByRole` would throw, so one line covers
    // both cases.
    expect(screen.queryAllByRole('checkbox', { name: /Reabrir tentativas/ })).toHaveLength(enabled ? 1 : 0);
  },
);

test('an administrator adds an activity to another module, and removes it from the one that it was opened from', async () => {
  // `first` is the module that the address names and that is removed later; `others` must survive
  // every step.
  const [first, ...others] = roundsWith(31001);
  const user = openAdministration(
    world,
    'marina',
    `#/menu?editor=activity/edit&activityId=31001&activityTypeId=multipla_escolha&competitionId=201&roundId=${first}`,
  );
  await user.click(await screen.findByRole('tab', { name: /Vínculos/ }));
  await user.click(await screen.findByRole('button', { name: /Vincular a um módulo/ }));
  // Waits until a select has more than one option, since its records load after it appears. Call
  // it in the order environment, track, module, because each choice narrows the next.
  const choose = async (name: string, value: number) => {
    const select = await screen.findByRole('combobox', { name });
    await waitFor(() => expect(within(select).getAllByRole('option').length).toBeGreaterThan(1));
    await user.selectOptions(select, String(value));
  };
  await choose('Ambiente', 201);
  await choose('Trilha', 20101);
  await choose('Módulo', ROUND);
  // The form's button saves the activity without adding it to the chosen module.
  await confirm(user);
  // The open choice in the panel makes the editor ask first. Cancelling keeps the choice, so the
  // link button below still works.
  await reply(user, 'Cancelar');
  await user.click(screen.getByRole('button', { name: 'Vincular' }));
  await waitFor(() => expect(roundsWith(31001)).toContain(ROUND));

  const row = await screen.findByRole('row', { name: new RegExp(String(first)) });
  await user.click(within(row).getByRole('checkbox'));
  await user.click(screen.getByRole('button', { name: /Excluir selecionados/ }));
  await reply(user, 'Confirmar');
  // Both sides are sorted because the order of modules doesn't matter. The new link stays and only
  // `first` is gone.
  await waitFor(() => expect(roundsWith(31001).sort()).toEqual([ROUND, ...others].sort()));

  await waitFor(() => expect(screen.queryByRole('row', { name: new RegExp(String(first)) })).toBeNull());
  // The address still names the removed module. Saving the form now must not put the activity back
  // into it.
  await confirm(user);
  await waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
  expect(roundsWith(31001).sort()).toEqual([ROUND, ...others].sort());
});

test('an administrator deletes a comment that contains a picture', async () => {
  const said = company().activity_comments.find(({ activity_id }) => activity_id === 32001)!;
  // Caption and address are joined by the separator at which `CommentText` splits them.
  said.comment = 'Olhem só%|||%https://example.org/balcao.png';
  const user = openAdministration(
    world,
    'marina',
    '#/menu?editor=activity/edit&activityId=32001&activityTypeId=informativo',
  );
  await user.click(await screen.findByRole('tab', { name: 'Comentários' }));
  // The caption serves as the picture's alternative text, which is why it can be found by that
  // name.
  const picture = await screen.findByRole('img', { name: 'Olhem só' });
  const comment = picture.closest('li')!;
  await user.click(within(comment).getAllByRole('button')[0]!);
  await reply(user, 'Confirmar');
  // Compares by identity: this very record must be gone, whatever other comments remain.
  await waitFor(() => expect(company().activity_comments).not.toContain(said));
  await waitFor(() => expect(comment.isConnected).toBe(false));
});

test('a switch decides between the two types of tasks with a file, also after the first save', async () => {
  const user = openAdministration(
    world,
    'marina',
    '#/menu?editor=activity/add&activityTypeId=uploadPontuacao',
  );
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), 'Sua foto');
  // Clicking the switch changes the type from the address, `uploadPontuacao`, to `uploadAguarda`,
  // as the stored task shows below.
  await user.click(screen.getByRole('checkbox', { name: /sem moderação/ }));
  await user.click(screen.getByRole('checkbox', { name: /^Imagens/ }));
  await confirm(user);
  await waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
  // The new task is the last in the list, and the variable keeps pointing to the same record
  // during the second save.
  const task = company().activities.at(-1)!;
  expect(task).toMatchObject({ title: 'Sua foto', accepted_exts: ['imagem'] });
  expect(task.activity_type.activity_type_id).toBe('uploadAguarda');

  // The address for the second round names the type that was really stored, not the one with which
  // the editor was first opened.
  const stored = `activityId=${task.activity_id}&activityTypeId=uploadAguarda`;
  window.location.hash = `#/menu?editor=activity/edit&${stored}`;
  await user.click(await screen.findByRole('checkbox', { name: /sem moderação/ }));
  await confirm(user);
  await waitFor(() => expect(task.activity_type.activity_type_id).toBe('uploadPontuacao'));
  // Changing the type of a stored task must not lose its accepted kinds of files.
  expect(task.accepted_exts).toEqual(['imagem']);
});

test('a module’s introduction doesn’t open while an editor covers the page', async () => {
  const { round } = findRound(company(), TIMED_ROUND);
  const { activity_id, activity_type } = company().activities.find(
    (one) => one.activity_id === round.activities[0]?.activity_id,
  )!;
  // The editor is part of the query after the module's path, so the page of the module loads
  // behind it.
  const activity = `editor=activity/edit&activityId=${activity_id}&activityTypeId=${activity_type.activity_type_id}`;
  const user = openAdministration(world, 'marina', `#/competition/201/round/${TIMED_ROUND}/0?${activity}`);
  await screen.findByRole('textbox', { name: /^Nome/ });
  // The module loads on the page behind the open editor. Its introduction must not open over the editor.
  await waitFor(() => expect(selectCurrentRound(world.store.getState()).roundId).toBe(String(TIMED_ROUND)));
  // This proves something only after the wait above; before the module has loaded, no introduction
  // could be there anyway.
  expect(screen.queryByRole('dialog', { name: round.name })).toBeNull();

  // Closing the editor must bring up the introduction, which shows that it was held back and not
  // skipped. The radio buttons of the first question appear after the start.
  await user.click(screen.getByRole('button', { name: 'Cancelar' }));
  const introduction = await screen.findByRole('dialog', { name: round.name });
  await user.click(within(introduction).getByRole('button', { name: 'Iniciar módulo' }));
  await screen.findAllByRole('radio');
});
