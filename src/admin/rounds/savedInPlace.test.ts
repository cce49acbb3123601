/*
 * Checks that saves of a module's activities and of learners' answers do not undo one another,
 * whether the competing change comes from the same screen or from another administrator. The tests
 * dispatch the real thunks against a sandbox world, which is started afresh before each test and
 * closed after it. They play the other administrator by changing the service's data without going
 * through the store, so that the store holds an older row when the next save begins.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { apiRequest } from '~/core/http/httpClients';
import { selectResults } from '~/core/store/entities';
import { findRound } from '../../../sandbox/world/rounds';
import { startWorld } from '../../../tests/world';
import { changePlaced, movePlaced } from './activities/changePlaced';
import { loadRoundActivities } from './activities/roundActivityLinks';
import { loadAnswersScore, saveAnswer } from './scoring/answers';

const ROUND = 2010206;
const ESSAY = 32008;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'marina');
});
afterEach(() => world.close());

test('a cell that is changed while its row is being saved doesn’t undo that save', async () => {
  const { store, sandbox } = world;
  await store.dispatch(loadRoundActivities('aurora', ROUND));
  // The delay holds back one PUT, so the two cell changes are dispatched while the move is still
  // under way.
  sandbox.faults.add({ on: 'PUT /api/*/activities', delay: 100, times: 1 });
  const { activities } = findRound(sandbox.world.instances[0]!, ROUND).round;
  // Reversing moves index i to length - 1 - i: of five activities, the one at index 1 ends at 5 -
  // 1 - 1 = 3. This must be worked out before the move is dispatched.
  const order = activities.length - 1 - activities.findIndex(({ activity_id }) => activity_id === ESSAY);
  await Promise.all([
    store.dispatch(movePlaced(ROUND, (stored) => stored.toReversed())),
    store.dispatch(changePlaced(ROUND, ESSAY, { weight: 3 })),
    store.dispatch(changePlaced(ROUND, ESSAY, { allow_tiebreaker: true })),
  ]);
  expect(activities).toContainEqual(
    expect.objectContaining({ activity_id: ESSAY, order, weight: 3, allow_tiebreaker: true }),
  );
});

test('another administrator’s change to a row since it was loaded stays', async () => {
  const { store, sandbox } = world;
  await store.dispatch(loadRoundActivities('aurora', ROUND));
  const placed = () => findRound(sandbox.world.instances[0]!, ROUND).round.activities;
  const essay = () => placed().find(({ activity_id }) => activity_id === ESSAY);
  // This writes straight into the sandbox, so the store still has the weight from the load.
  Object.assign(essay()!, { weight: 3 });
  await store.dispatch(changePlaced(ROUND, ESSAY, { allow_tiebreaker: true }));
  expect(essay()).toMatchObject({ weight: 3, allow_tiebreaker: true });

  const ids = placed().map(({ activity_id }) => activity_id);
  Object.assign(essay()!, { weight: 4 });
  await store.dispatch(movePlaced(ROUND, (stored) => stored.toReversed()));
  expect(essay()).toMatchObject({ weight: 4, order: ids.toReversed().indexOf(ESSAY) });
});

test('feedback that was opened before a score was saved keeps that score', async () => {
  const { store } = world;
  const answers = loadAnswersScore('aurora', { roundId: ROUND, activityId: ESSAY });
  await store.dispatch(answers);
  const shown = selectResults(store.getState(), 'answer')[0]!;
  const mayReplace = vi.fn(async () => false);
  await store.dispatch(saveAnswer(answers, shown, { score: 60 }, mayReplace));
  // `shown` still has the score from before the first save. The score of 60 survives because
  // `saveAnswer` puts its change on the newest stored row, not on `shown`.
  await store.dispatch(saveAnswer(answers, shown, { feedback: 'Boa prova.' }, mayReplace));
  expect(mayReplace).not.toHaveBeenCalled();
  // Loading again makes the check below read the service's data instead of the row that the save
  // kept in the store.
  await store.dispatch(answers);
  expect(selectResults(store.getState(), 'answer')[0]).toMatchObject({ score: 60, feedback: 'Boa prova.' });
});

test('a score that another administrator has given meanwhile is replaced only after a question', async () => {
  const { store } = world;
  const answers = loadAnswersScore('aurora', { roundId: ROUND, activityId: ESSAY });
  await store.dispatch(answers);
  const shown = selectResults(store.getState(), 'answer')[0]!;
  const data = { ...shown, score: 60 };
  // The request bypasses `saveAnswer`, so the store doesn't learn of the 60.
  await apiRequest({ url: '/aurora/answers', method: 'put', data }, store.getState);

  const judge = async (score: number, isReplaced: boolean) => {
    await store.dispatch(saveAnswer(answers, shown, { score }, async () => isReplaced));
    return selectResults(store.getState(), 'answer')[0]?.score;
  };
  // The order matters. The first call meets an unseen 60, is told not to replace it and leaves 60
  // in the store. By the second call that 60 counts as seen, so 90 is saved.
  expect([await judge(90, false), await judge(90, true)]).toEqual([60, 90]);
});
