/*
 * Drives the activity editors through the rendered administration, then checks what the sandbox's
 * rounds hold. Each test gets a newly started world, arranges a round in it directly, opens an
 * editor by its address, types and confirms. Saving is asynchronous, so a test waits for a
 * notification, a changed page or the end of the dialogue before it reads the stored data. Several
 * tests hold a round across a save and therefore rely on the sandbox changing that same object in
 * place.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { findRound, kindOf, type Round } from '../../../../sandbox/world/rounds';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

const ROUND = 2010105;
const THANKS = 2020401;
const FEEDBACK = 2020402;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

type User = ReturnType<typeof openAdministration>;

const company = () => world.sandbox.world.instances[0]!;
const roundOf = (id: number) => findRound(company(), id).round;
const failures = () => world.store.getState().ui.notifications.filter(({ type }) => type === 'error');
const confirm = (user: User) => user.click(screen.getByTestId('Modal__BtnConfirm'));
/**
 * The confirm button goes away when the editor closes, which marks a finished save. Checks of
 * stored data belong after this wait, or they could still see the old values.
 */
const isLeft = () => waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
/**
 * Without a round id the address names only the activity, and the editor has to find the module by
 * itself.
 */
const open = (type: string, activityId: number, roundId?: number) =>
  openAdministration(
    world,
    'marina',
    `#/menu?editor=activity/edit&activityTypeId=${type}&activityId=${activityId}${roundId ? `&roundId=${roundId}` : ''}`,
  );

/**
 * Waits for the field, because the form appears only after loading. Clearing comes first since
 * typing appends: 15 typed after a stored 10 would give 1015.
 */
async function fill(user: User, name: RegExp, value: string) {
  const field = await screen.findByRole('spinbutton', { name });
  await user.clear(field);
  await user.type(field, value);
}

test('an empty module becomes a module of recognitions with its first activity, and shows their rules', async () => {
  const round = roundOf(ROUND);
  // Starts from another kind than the activity needs, so that the change of kind can be seen.
  Object.assign(round, { kind: 'feedbacks', activities: [] });
  const module = `&competitionId=201&trackId=20101&roundId=${ROUND}`;
  const user = openAdministration(world, 'marina', `#/menu?editor=activity/add${module}`);
  await user.click(await screen.findByTestId('ActivityFormChoose__acknowledgement'));
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), 'Obrigado');
  await user.type(screen.getByRole('textbox', { name: /^Enunciado/ }), 'Quem ajudou você?');
  const count = company().activities.length;

  // Fails once, so the first confirm stops at the module's rules and the second one gets through.
  world.sandbox.faults.add({ on: 'PUT /api/*/rounds/acknowledgements/*', status: 500, times: 1 });
  await confirm(user);
  await waitFor(() => expect(failures()).toHaveLength(1));
  // The activity is already in the module at this point, but the kind hasn't changed yet.
  expect([round.activities.length, kindOf(round)]).toEqual([1, 'feedbacks']);

  await confirm(user);
  await screen.findByRole('spinbutton', { name: /^Reconhecimentos por pessoa/ });
  expect(kindOf(round)).toBe('acknowledgements');
  // The second confirm must go on from where the first stopped: one activity more than before,
  // placed once, not twice.
  expect([company().activities.length, round.activities.length]).toEqual([count + 1, 1]);
});

test('a module that another administrator has filled meanwhile keeps its kind', async () => {
  const round = roundOf(ROUND);
  const [first] = round.activities;
  // The module is empty while the form opens and gets its activity back only before the confirm,
  // so the form works from outdated knowledge.
  round.activities = [];
  const module = `&competitionId=201&trackId=20101&roundId=${ROUND}`;
  const user = openAdministration(
    world,
    'marina',
    `#/menu?editor=activity/add&activityTypeId=feedback${module}`,
  );
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), 'Como foi?');
  const count = company().activities.length;
  round.activities = [first!];
  await confirm(user);
  await waitFor(() => expect(failures()).toHaveLength(1));
  // An unchanged count shows that the refusal comes before an activity is created, so none is left
  // over without a module.
  expect([company().activities.length, kindOf(round)]).toEqual([count, 'notRecurrents']);
});

test('an activity’s editor changes only the rules of the module that it was opened from', async () => {
  const { activity_id } = roundOf(THANKS).activities[0]!;
  // The activity is also in another module, which the service lists first.
  const other = roundOf(ROUND);
  Object.assign(other, { activities: [{ activity_id, order: 0, weight: 1 }] });
  // A deep copy is needed because the sandbox's round is a live object; compared with itself, it
  // would be equal whatever had happened to it.
  const before = structuredClone(other);
  const user = open('acknowledgement', activity_id, THANKS);
  await fill(user, /^Reconhecimentos por pessoa/, '4');
  await user.type(screen.getByRole('textbox', { name: /^Enunciado/ }), 'Quem?');
  await user.clear(screen.getByLabelText(/^Início/));
  // Another administrator changes the module meanwhile.
  roundOf(THANKS).name = 'Um novo nome';
  // The form was opened before this change and its points field isn't touched. The save must
  // therefore send the typed 4 and still keep the 12.
  roundOf(THANKS).acknowledgement_criteria!.points_per_acknowledgement_sent = 12;
  await confirm(user);
  await isLeft();
  expect(roundOf(THANKS)).toMatchObject({
    name: 'Um novo nome',
    // A module without a start date would be closed to learners.
    start_date: expect.stringMatching(/^\d/),
    acknowledgement_criteria: { number_of_acknowledgements_sent: 4, points_per_acknowledgement_sent: 12 },
  });
  expect(other).toEqual(before);
});

test('recognitions that were already sent count by the new rules', async () => {
  const { activity_id } = roundOf(THANKS).activities[0]!;
  const sent = company().colleague_messages.find(({ round_id }) => round_id === THANKS)!;
  // Reads the attempt anew on each call, so that the value after the save isn't the one remembered
  // from before.
  const points = () =>
    company().attempts.find((one) => one.round_id === THANKS && one.user_id === sent.sender_id)!.points;
  const before = points()!;
  const user = open('acknowledgement', activity_id);
  await fill(user, /^Pontos ao enviar/, '15');
  await confirm(user);
  await isLeft();
  // A recognition sent was worth 10 points, as the next test shows on the page, so at 15 points
  // the one already sent adds 5.
  expect(points()).toBe(before + 5);
});

test('the learners’ page below the editor shows the new rules', async () => {
  const { activity_id } = roundOf(THANKS).activities[0]!;
  const editor = `editor=activity/edit&activityTypeId=acknowledgement&activityId=${activity_id}&roundId=${THANKS}`;
  const user = openAdministration(world, 'marina', `#/competition/202/round/${THANKS}`);
  await screen.findByText('10 pontos');
  // Adds the editor to the present address instead of replacing it, so the learners' page stays
  // open below. Having waited for the old 10 points, the test knows that 33 can come only from a
  // refresh.
  window.location.hash += `?${editor}`;
  await fill(user, /^Pontos ao enviar/, '33');
  await confirm(user);
  await screen.findByText('33 pontos');
});

test('a feedback’s scale is saved, and rules without a field in the editor stay', async () => {
  const round = roundOf(FEEDBACK);
  // Copied before the save, so that rules missing from the form can be compared with their former
  // values.
  const rules = { ...round.feedback_criteria };
  const user = open('feedback', round.activities[0]!.activity_id);
  await fill(user, /^Nota máxima/, '10');
  await confirm(user);
  await isLeft();
  expect(round.feedback_criteria).toEqual({ ...rules, scale: 10 });
});

test('rules typed for one module aren’t saved for the next one', async () => {
  const { activity_id } = roundOf(FEEDBACK).activities[0]!;
  const feedback_criteria = { ...roundOf(FEEDBACK).feedback_criteria!, scale: 8 };
  const activities = [{ activity_id, order: 0, weight: 1 }];
  // The same activity is now in two modules of the same kind, this one with scale 8.
  const other = Object.assign(roundOf(ROUND), { kind: 'feedbacks' as const, feedback_criteria, activities });
  const user = open('feedback', activity_id, FEEDBACK);
  await fill(user, /^Nota máxima/, '10');
  await user.click(screen.getByRole('tab', { name: /^Vínculos/ }));
  const row = await screen.findByRole('row', { name: new RegExp(String(FEEDBACK)) });
  await user.click(within(row).getByRole('checkbox'));
  await user.click(screen.getByRole('button', { name: /^Excluir selecionados/ }));
  await user.click(within(await screen.findByRole('alertdialog')).getByRole('button', { name: 'Confirmar' }));
  // The link must be gone before the confirm. From then on the activity belongs only to the other
  // module, whose 8 must not be replaced by the 10 typed earlier.
  await waitFor(() => expect(screen.queryByRole('row', { name: new RegExp(String(FEEDBACK)) })).toBeNull());

  await confirm(user);
  await isLeft();
  expect(other.feedback_criteria).toEqual(feedback_criteria);
});

test('a goal’s switches are read as text or boolean, and an unchanged module isn’t saved', async () => {
  const round = company()
    .environments.flatMap(({ tracks }) => tracks)
    .flatMap(({ rounds }) => rounds)
    .find(({ goal }) => goal) as Round & { overcome_goal?: unknown };
  // The switch is stored as text here; the checkbox below must still appear ticked.
  round.overcome_goal = 'true';
  const author = round.last_update;
  const user = open('individualGoal', round.activities[0]!.activity_id);
  expect(await screen.findByRole('checkbox', { name: /ultrapassar/ })).toHaveProperty('checked', true);
  const goal = screen.getByRole('textbox', { name: /^Meta/ });
  await user.click(goal);
  await user.clear(goal);
  await confirm(user);
  expect(await screen.findByText('Campo obrigatório')).toBeTruthy();
  // Typing the round's name again brings the goal back to its stored value, so the module has no
  // change left to save.
  await user.type(goal, round.name);
  // Changes the activity itself, so the confirm has something to save apart from the module.
  await user.type(screen.getByRole('textbox', { name: /^Nome/ }), ' de hoje');
  await confirm(user);
  await isLeft();
  expect(round.last_update).toBe(author);
});

test('the form doesn’t open if the module’s rules can’t be loaded', async () => {
  world.sandbox.faults.add({ on: `GET /api/*/rounds/acknowledgements/${THANKS}`, status: 500 });
  open('acknowledgement', roundOf(THANKS).activities[0]!.activity_id);
  expect(await screen.findByRole('button', { name: 'Tentar de novo' })).toBeTruthy();
  // No text field may appear beside the retry button, since it would belong to a form drawn
  // without the module's rules.
  expect(screen.queryByRole('textbox')).toBeNull();
});
