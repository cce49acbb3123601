// @vitest-environment node
import { beforeEach, expect, test } from 'vitest';
import { createSandbox, type Sandbox } from './createSandbox';
import { createClient } from './testClient';
import { findRound } from './world/rounds';

const ROUND = 2010105;

let sandbox: Sandbox;
/**
 * Sends a request as Marina, with paths relative to the company's API. Set anew before each test,
 * along with the sandbox, so that changes to the world don't reach the next test.
 */
let ask: (method: string, path: string, body?: unknown) => Promise<{ status: number; body: unknown }>;

beforeEach(() => {
  sandbox = createSandbox({ now: new Date('2026-03-02T12:00:00Z') });
  const client = createClient(sandbox);
  const { access_token } = sandbox.signIn('aurora', 'marina');
  ask = (method, path, body) => client.send(method, `/api/aurora${path}`, body, access_token);
});

test('placing an activity in its module again doesn’t move it', async () => {
  const path = `/rounds/notRecurrents/${ROUND}/activities`;
  const { round } = findRound(sandbox.world.instances[0]!, ROUND);
  // The ids are copied before the requests, because `round` is the live record and changes with
  // them.
  const [first, ...rest] = round.activities.map(({ activity_id }) => activity_id);

  // The activity is already in the module, so this changes its weight and leaves it in first
  // place.
  await ask('POST', `${path}?reprocessAttempts=true`, { activity_id: first, weight: 3 });
  expect(round.activities[0]).toMatchObject({ activity_id: first, weight: 3, order: 0 });

  await ask('DELETE', `${path}?reprocessAttempts=true`, { activity_id: first });
  expect(round.activities.map(({ activity_id }) => activity_id)).toEqual(rest);
  await ask('POST', path, { activity_id: first, weight: 1 });
  // Deleting doesn't renumber the others. Of three activities with orders 0, 1 and 2, the last two
  // keep 1 and 2, so the returning one gets 3, which is `rest.length + 1`.
  expect(round.activities.at(-1)).toMatchObject({ activity_id: first, order: rest.length + 1 });
});

test('an attempt keeps the activities drawn for it, and ends with the last of them', async () => {
  const path = `/rounds/notRecurrents/${ROUND}`;
  const [instance] = sandbox.world.instances;
  const { round } = findRound(instance!, ROUND);
  // Each attempt now gets two activities, drawn from those of the module.
  await ask('PUT', path, { randomize_activities: true, total_of_activities: 2 });
  // Removes the seeded attempts, so that opening the module begins a new one with a draw. The list
  // of ids ends in a comma.
  await ask('DELETE', `/rounds/attempts?roundIds=${ROUND},`);

  const { access_token, user_id } = sandbox.signIn('aurora', 'ana');
  const client = createClient(sandbox);
  const open = () =>
    client.send(
      'GET',
      `/ws/getRound.aspx?customerId=aurora&userId=${user_id}&roundId=${ROUND}`,
      undefined,
      access_token,
    );
  await open();
  const attempt = instance!.attempts.at(-1)!;
  // Copied out before the module is opened again, to compare the two draws.
  const { activities: drawn = [] } = attempt.drawn;
  expect(drawn).toHaveLength(2);
  // Without more activities than are drawn, the comparison below would prove nothing.
  expect(round.activities.length).toBeGreaterThan(2);
  await open();
  // Opening the module again continues the attempt with the same activities instead of drawing
  // others.
  expect(instance!.attempts.at(-1)!.drawn.activities).toEqual(drawn);

  // Answers only the drawn activities, with empty data; whether the answers are right doesn't
  // matter for the end of the attempt.
  for (const id of drawn) {
    const query = `customerId=aurora&userId=${user_id}&roundId=${ROUND}&attemptId=${attempt.attempt_id}&activityId=${id}`;
    await client.send('GET', `/ws/setAnswers.aspx?${query}&xmlData=`, undefined, access_token);
  }
  expect(attempt.ended_at).not.toBeNull();
});

test('a question is stored as it was sent, with a right answer and ids for its choices', async () => {
  const question = {
    title: 'Cor do grão',
    alternatives: [{ text: 'Azul' }, { text: 'Vermelho' }],
    skills_activities: [{ skill_id: 2 }],
    color_of_the_week: 'red',
  };
  // Neither choice is marked as right, so the question is refused with a message.
  const refused = await ask('POST', '/activities/multipleChoice', question);
  expect(refused).toMatchObject({ status: 400, body: { errors: [{ message: expect.any(String) }] } });

  // The cast is needed because the type inferred from the literal has only `text`.
  question.alternatives[1] = { text: 'Vermelho', is_correct: true } as { text: string };
  const { body } = await ask('POST', '/activities/multipleChoice', question);
  const { activity_id } = body as { activity_id: number };
  const stored = await ask('GET', `/activities/multipleChoice/${activity_id}`);
  // A field that the platform doesn't know is kept. Skills come back nested under `skills`, and
  // the choices have received ids.
  expect(stored.body).toMatchObject({
    result: {
      color_of_the_week: 'red',
      skills_activities: [{ skills: { skill_id: 2 } }],
      alternatives: [{ alternative_id: expect.any(Number) }, { is_correct: true }],
    },
  });
});

test.each(['certificate', 'form', 'alura', 'teams', 'podcast'])(
  'an activity of type %s is checked when it is saved, and found at its own address alone',
  async (path) => {
    // A title of spaces alone counts as missing.
    expect((await ask('POST', `/activities/${path}`, { title: ' ' })).status).toBe(400);
    // `form_questions` holds an empty question, which is dropped: the stored list is empty.
    const { body } = await ask('POST', `/activities/${path}`, { title: 'Colheita', form_questions: [{}] });
    const { activity_id } = body as { activity_id: number };
    expect(await ask('GET', `/activities/${path}/${activity_id}`)).toMatchObject({
      body: { result: { title: 'Colheita', form_questions: [], created_by_name: 'Marina Duarte' } },
    });
    const changed = { title: 'Safra' };
    // The id exists, but under another type, so the address for external activities doesn't find
    // it.
    expect((await ask('PUT', `/activities/external/${activity_id}`, changed)).status).toBe(404);
  },
);

test('attempts are graded again when the right answer of a question changes', async () => {
  const instance = sandbox.world.instances[0]!;
  // Looks for a seeded attempt with an answer that earned nothing, so that there is a score to
  // raise. If there were none, the last check would fail.
  const attempt = instance.attempts.find(
    ({ round_id, answers }) => round_id === 2010101 && answers.some(({ share }) => share === 0),
  );
  const answer = attempt?.answers.find(({ share }) => share === 0);
  const activity = instance.activities.find(({ activity_id }) => activity_id === answer?.activity_id);
  // Kept as a number, because grading changes the attempt in place.
  const before = attempt?.score ?? 0;
  // Marks every choice as right, so the wrong answer becomes right whichever one was chosen. This
  // alone changes no score.
  for (const alternative of activity?.alternatives ?? []) alternative.is_correct = true;
  // Placing the activity in its module again, with `reprocessAttempts`, is what starts the
  // grading.
  await ask('POST', `/rounds/notRecurrents/2010101/activities?reprocessAttempts=true`, {
    activity_id: activity?.activity_id,
  });
  expect(attempt?.score).toBeGreaterThan(before);
});

test('a module that waits for another one opens when that is deleted', async () => {
  const { round } = findRound(sandbox.world.instances[0]!, ROUND);
  await ask('PUT', `/rounds/notRecurrents/${ROUND}`, { prerequisite: '2010101' });
  // The prerequisite is a module id kept as text, not as a number.
  expect(round.prerequisite).toBe('2010101');
  await ask('DELETE', '/rounds?roundIds=2010101,');
  // Deleting the other module clears the reference; otherwise this one would wait for a module
  // that no longer exists.
  expect(round.prerequisite).toBeNull();
});
