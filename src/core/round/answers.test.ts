/*
 * Checks what becomes of answers between the device, the service and the messages that the learner
 * reads. Each test starts its own store and sandbox service with `startWorld`, signs in a user of
 * `aurora` and loads a round, whose attempt and activity ids the answers need. Answers then go out
 * at once through `setCompetitionRoundAnswer`, or are put on the device with `saveOfflineAnswer`
 * for `sendOfflineAnswers` to send. Faults and changes to the sandbox's world must be in place
 * before the request that is to meet them. Runs that ask the learner something are awaited only
 * after the alert is dismissed, because they wait for it.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { findRound } from '../../../sandbox/world/rounds';
import { startWorld } from '../../../tests/world';
import { loadUserCompetition, selectUserCompetition } from '../environment/userCompetitions';
import { asList } from '../legacy';
import { selectEntity } from '../store/entities';
import { dismissAlert } from '../store/ui';
import { loadCompetitionTracks } from '../tracks/competitionTracks';
import { setCompetitionRoundAnswer } from './answers';
import { choiceAnswer } from './answerText';

import { selectCurrentActivities, selectCurrentRound } from './currentRound';
import { clearCompetitionRound, clearCompetitionRoundAnswer, loadCompetitionRound } from './loads';
import { dateAnswer, hasOfflineAnswers, saveOfflineAnswer } from './offlineAnswers';
import { sendOfflineAnswers } from './sendOfflineAnswers';

/** The id of a module with a time limit of five minutes. */
const TIMED = 2010202;

// Ends the mocked date that the table of late and early answers sets, even if a row fails halfway,
// so that later tests read the real clock.
afterEach(() => void vi.useRealTimers());

test('answers that are sent later raise the shown points at once, and announce the achievements that they unlock', async () => {
  const { store, sandbox, signIn, close } = await startWorld();
  const { userId } = signIn('aurora', 'ana');
  const owner = { customerId: 'aurora', userId };
  const [competitionId, roundId] = [201, 2010207];
  await store.dispatch(loadCompetitionRound('aurora', userId, competitionId, roundId));
  const { attemptID: attemptId = '' } = selectCurrentRound(store.getState());
  for (const { activityId } of selectCurrentActivities(store.getState())) {
    const xmlData = '310241=true;310242=true;310243=true;';
    saveOfflineAnswer(
      dateAnswer({ ...owner, competitionId, roundId, attemptId, activityId, xmlData, time: 0 }),
    );
  }
  // From here on the round is no longer open in the store, as when the learner has left the module
  // and the answers go out later.
  store.dispatch(clearCompetitionRound());

  // The standing has to be loaded before the answers are sent. Otherwise there would be no earlier
  // score to compare with.
  await store.dispatch(loadUserCompetition('aurora', userId, competitionId));
  const points = () => selectUserCompetition(store.getState()).score;
  const before = points()!;
  const { achievements } = sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
  // An unlocked achievement that is not yet announced. The reply to an answer is expected to carry
  // it, which the last expectation reads from `competitionRoundAnswer`.
  achievements[0]!.user_achievements = [
    { user_id: userId, registration_date: '2026-03-02T12:00:00Z', is_announced: false },
  ];
  await store.dispatch(sendOfflineAnswers());
  // Polls, because the score may be loaded again after the run has ended:
  // `setCompetitionRoundAnswer`, for one, doesn't wait for `reloadStanding` either.
  await vi.waitFor(() => expect(points()).toBeGreaterThan(before));
  const { ROOT } = selectEntity(store.getState(), 'competitionRoundAnswer');
  expect(ROOT?.ACHIEVEMENTS?.ACHIEVEMENT).toMatchObject({ name: achievements[0]!.name });
  await close();
});

// `minute` is when the learner answered, counted from the start of the attempt: 3 is within the
// limit of five minutes, 7 is two minutes past it. `stored` is the number of answers that the
// attempt holds in the end. Behind another answer it is 1 because the earlier one stays.
test.each([
  { answer: 'given in time', minute: 3, told: 'Respostas enviadas com sucesso', stored: 1 },
  { answer: 'given too late', minute: 7, told: /^Não contou: “Curva de torra”\. A/, stored: 0 },
  {
    answer: 'behind another one',
    minute: 3,
    before: '1',
    told: /^Você já tinha respondido: “Curva de torra”\./,
    stored: 1,
  },
  { answer: 'to what was deleted', minute: 3, isDeleted: true, told: /foi removida/, stored: 0 },
  { answer: 'in a track that was taken away', minute: 3, status: 403, told: /foi removida/, stored: 0 },
])(
  'an answer $answer is sent before the request that ends the try, and the learner reads what became of it',
  async (row) => {
    // Without fake timers this mocks only the date. Timeouts still run, which the delayed reply
    // below needs.
    vi.setSystemTime(Date.now() + 2000);
    const { store, sandbox, signIn, close } = await startWorld();
    const { userId } = signIn('aurora', 'ana');
    const [competitionId, roundId] = [201, TIMED];
    const load = (attemptId?: string) =>
      store.dispatch(loadCompetitionRound('aurora', userId, competitionId, roundId, attemptId));
    await load();
    const { attemptID: attemptId = '' } = selectCurrentRound(store.getState());
    // Loads the round once more, now naming the attempt whose id the first load has returned.
    await load(attemptId);
    const { activityId, ALTERNATIVE } = selectCurrentActivities(store.getState())[0]!;
    const alternatives = asList(ALTERNATIVE);
    const choose = (place: number) =>
      choiceAnswer(alternatives, new Set([alternatives[place]!.alternativeId]));

    // Finds the sandbox's own object, not a copy, so the expectations at the end see what the
    // requests have changed in it. Ids are numbers here and texts in the store, hence the
    // template.
    const attempt = sandbox.world.instances[0]!.attempts.find(
      ({ attempt_id }) => `${attempt_id}` === attemptId,
    )!;
    // For minute 3 this is the start plus 180,000 ms, for minute 7 the start plus 420,000 ms.
    const answeredAt = Date.parse(attempt.started_at!) + row.minute * 60_000;
    const answer = { customerId: 'aurora', userId, competitionId, roundId, attemptId, activityId, time: 0 };
    // Stores the second alternative, while the device will hold the first. The two choices then
    // differ, as in "11=false;12=true;" against "11=true;12=false;", and `hasOtherAnswer` reports
    // `notFirst`.
    if (row.before) await store.dispatch(setCompetitionRoundAnswer({ ...answer, xmlData: choose(1) }));
    // Removes the first activity, which must be the one answered here: `selectCurrentActivities`
    // is expected to keep the sandbox's order.
    if (row.isDeleted) findRound(sandbox.world.instances[0]!, roundId).round.activities.shift();
    store.dispatch(clearCompetitionRound());
    // `answeredAt` comes after the spread so that it replaces the time that `dateAnswer` may have
    // set.
    saveOfflineAnswer({ ...dateAnswer({ ...answer, xmlData: choose(0) }), answeredAt });
    // The service's clock passes the limit of five minutes before anything is sent. An answer from
    // minute 3 can therefore count only by the time at which it was given, not by its arrival.
    sandbox.clock.advance(10 * 60_000);

    const alert = () => store.getState().ui.alert;
    // The delay gives the loading of the tracks 300 ms to overtake the answer. If it didn't wait
    // for the run, it would end the attempt first. Rows without a `status` are only slowed down.
    sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', delay: 300, status: row.status });
    // With the round refused as well, the answer counts as removed. If only the sending is
    // refused, it stays on the device, as the test with the firewall shows.
    if (row.status) sandbox.faults.add({ on: 'GET /ws/getRound.aspx', status: row.status });
    // Not awaited yet, so that the tracks are requested while the answer is still on its way.
    const run = store.dispatch(sendOfflineAnswers());
    await store.dispatch(loadCompetitionTracks('aurora', userId, competitionId));
    await run;
    // Rejections are told in an alert, success only in a notification, so the latest notification
    // is read where there is no alert.
    expect(alert()?.message ?? store.getState().ui.notifications.at(-1)?.message).toMatch(row.told);
    expect(attempt.answers).toHaveLength(row.stored);
    expect(attempt.ended_at).not.toBeNull();
    expect(hasOfflineAnswers({ customerId: 'aurora', userId })).toBe(false);
    await close();
  },
);

/**
 * Opens an untimed-by-default round and returns `send`, which gives the same answer "1" to its
 * first activity on each call. A repeated call after a failure thus finds an equal answer on the
 * device and keeps that one instead of dating a new one.
 */
async function openRound() {
  const { store, sandbox, signIn, close } = await startWorld();
  const { userId } = signIn('aurora', 'ana');
  await store.dispatch(loadCompetitionRound('aurora', userId, 201, 2010207));
  const { attemptID: attemptId = '' } = selectCurrentRound(store.getState());
  const [{ activityId } = { activityId: '' }] = selectCurrentActivities(store.getState());
  const ids = { customerId: 'aurora', userId, competitionId: 201, roundId: 2010207, attemptId, activityId };
  const send = () => store.dispatch(setCompetitionRoundAnswer({ ...ids, xmlData: '1', time: 0 }));
  return { store, sandbox, send, ids, close };
}

test('the notice to try again disappears once the answer is sent', async () => {
  const { store, sandbox, send, close } = await openRound();
  // The fault has to be used up by the first request, because the second `send` is expected to
  // succeed.
  sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await expect(send()).rejects.toThrow();
  // The notice is already there when `send` rejects, since `setCompetitionRoundAnswer` waits for
  // `tellFailure` before it throws the error again.
  expect(store.getState().ui.notifications).toHaveLength(1);
  await send();
  // Polls, because the notices are taken back without being awaited, so `send` may resolve
  // earlier.
  await vi.waitFor(() => expect(store.getState().ui.notifications).toEqual([]));
  await close();
});

test.each([
  { what: 'an answer', refused: ['/ws/setAnswers.aspx'] },
  { what: 'everything', refused: ['/ws/setAnswers.aspx', '/ws/getRound.aspx', '/api/*/related'] },
])('an answer stays on the device while a firewall refuses $what', async ({ refused }) => {
  const { store, sandbox, send, ids, close } = await openRound();
  // One refusal for each path. They are spent by the failed `send`, so `sendOfflineAnswers` below
  // gets through.
  for (const path of refused) sandbox.faults.add({ on: `GET ${path}`, status: 403 });
  await expect(send()).rejects.toThrow();
  expect(hasOfflineAnswers(ids)).toBe(true);
  expect(store.getState().ui.alert).toBeNull();
  await store.dispatch(sendOfflineAnswers());
  expect(hasOfflineAnswers(ids)).toBe(false);
  await close();
});

test('a reply is also read if its `ROOT` is written in small letters', async () => {
  const { store, sandbox, send, close } = await openRound();
  const { ROOT: root } = selectEntity(store.getState(), 'competitionRound');
  // The reply is the round as it was loaded, under `root` instead of `ROOT`.
  sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 200, body: { root } });
  // "sent" rules out only the reason `gone`; other rejections resolve to it, too. That the reply
  // was read shows in the next expectation.
  expect(await send()).toBe('sent');
  expect(selectEntity(store.getState(), 'competitionRoundAnswer').ROOT?.ROUND).toBeDefined();
  await close();
});

test('nobody is asked about an answer that ended an attempt, although its reply was lost and the next attempt has begun', async () => {
  const { store, sandbox, signIn, close } = await startWorld();
  const { userId } = signIn('aurora', 'ana');
  const [competitionId, roundId] = [201, 2010105];
  const { round } = findRound(sandbox.world.instances[0]!, roundId);
  // With a single activity left, one answer completes the attempt.
  round.activities.length = 1;
  round.attempts = [1, 2].map(() => ({ percentage_of_score: 100, release_period_in_days: 0 }));
  await store.dispatch(loadCompetitionRound('aurora', userId, competitionId, roundId));
  const { attemptID: attemptId = '' } = selectCurrentRound(store.getState());
  const [{ activityId } = { activityId: '' }] = selectCurrentActivities(store.getState());
  const ids = { customerId: 'aurora', userId, competitionId, roundId, attemptId, activityId };
  const wrong = { ...ids, xmlData: '310021=true;310022=false;310023=false;', time: 0, isTimed: false };
  // The service stores the answer but its reply never arrives, so the device still keeps it as
  // unsent.
  sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', lose: true });
  await expect(store.dispatch(setCompetitionRoundAnswer(wrong))).rejects.toThrow();
  store.dispatch(clearCompetitionRound());

  store.dispatch(sendOfflineAnswers());
  await vi.waitFor(() => expect(hasOfflineAnswers(ids)).toBe(false));
  expect(store.getState().ui.alert).toBeNull();
  const attempts = sandbox.world.instances[0]!.attempts.filter(({ round_id }) => round_id === roundId);
  // One answer in all of this user's attempts: sending it again has not put it into the next
  // attempt.
  expect(attempts.flatMap(({ answers, user_id }) => (user_id === userId ? answers : []))).toHaveLength(1);
  await close();
});

test('answers to an attempt that another device has completed don’t count, and the learner reads which', async () => {
  const { store, sandbox, signIn, close } = await startWorld();
  const { userId } = signIn('aurora', 'ana');
  const [competitionId, roundId] = [201, 2010105];
  const { round } = findRound(sandbox.world.instances[0]!, roundId);
  round.activities.length = 2;
  round.attempts = [1, 2].map(() => ({ percentage_of_score: 100, release_period_in_days: 0 }));
  await store.dispatch(loadCompetitionRound('aurora', userId, competitionId, roundId));
  const { attemptID: attemptId = '' } = selectCurrentRound(store.getState());
  // Prepares two different answers for each activity: the last alternative for the other device
  // and the first for this one. With three alternatives these are "a=false;b=false;c=true;" and
  // "a=true;b=false;c=false;".
  const answers = selectCurrentActivities(store.getState()).map(({ activityId, ALTERNATIVE }) => {
    const ids = { customerId: 'aurora', userId, competitionId, roundId, attemptId, activityId };
    const choices = asList(ALTERNATIVE).map(({ alternativeId }) => alternativeId);
    const choose = (id = '') => choiceAnswer(asList(ALTERNATIVE), new Set([id]));
    const request = { ...ids, time: 0, isTimed: false };
    return {
      there: { ...request, xmlData: choose(choices.at(-1)) },
      here: { ...request, xmlData: choose(choices[0]) },
    };
  });
  for (const { there } of answers) await store.dispatch(setCompetitionRoundAnswer(there));
  // Saved only after the others were sent, because `setCompetitionRoundAnswer` writes its own
  // answer to the device as well.
  for (const { here } of answers) saveOfflineAnswer(dateAnswer(here));
  store.dispatch(clearCompetitionRound());
  store.dispatch(clearCompetitionRoundAnswer());

  await store.dispatch(sendOfflineAnswers());
  expect(store.getState().ui.alert?.message).toMatch('“Altitude”, “Arábica”');
  await close();
});

test('the question whether to send answers given offline waits until the learner has read why one did not count', async () => {
  const { store, sandbox, send, ids, close } = await openRound();
  await send();
  const [, other] = selectCurrentActivities(store.getState());
  saveOfflineAnswer({
    ...dateAnswer({ ...ids, activityId: other!.activityId, xmlData: '1', time: 0 }),
    ...{ isTimed: false, isGivenOffline: true },
  });
  // Removes the activity that `send` answers, so that its second call is rejected as `gone` and
  // opens an alert.
  findRound(sandbox.world.instances[0]!, ids.roundId).round.activities.shift();
  await send();
  const alert = () => store.getState().ui.alert;
  expect(alert()?.message).toMatch('removida');
  // Awaiting the run here would never end, as it waits for the alert to be dismissed.
  const run = store.dispatch(sendOfflineAnswers());
  // Leaves the run time to replace the alert by its question, which it must not do.
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(alert()?.message).toMatch('removida');
  store.dispatch(dismissAlert());
  await vi.waitFor(() => expect(alert()?.onConfirm).toBeTruthy());
  // Closes the question without confirming it; the run has to end all the same.
  store.dispatch(dismissAlert());
  await run;
  await close();
});

test('people who discard what they answered offline keep their other answers, which are sent', async () => {
  const { store, sandbox, ids, close } = await openRound();
  const [first, second] = selectCurrentActivities(store.getState()).map(({ activityId }) => activityId);
  const keep = (activityId = '', isGivenOffline = false) =>
    saveOfflineAnswer({ ...dateAnswer({ ...ids, activityId, xmlData: '1', time: 0 }), isGivenOffline });
  keep(first, true);
  keep(second);
  const run = store.dispatch(sendOfflineAnswers());
  await vi.waitFor(() => expect(store.getState().ui.alert?.message).toMatch(/enquanto estava offline/));
  // Chooses to discard. The test calls the handler itself before it removes the alert, from which
  // the handler is read.
  store.getState().ui.alert?.onDismiss?.();
  store.dispatch(dismissAlert());
  await run;
  expect(hasOfflineAnswers(ids)).toBe(false);
  const attempt = sandbox.world.instances[0]!.attempts.find(
    ({ attempt_id }) => `${attempt_id}` === ids.attemptId,
  );
  expect(attempt?.answers.map(({ activity_id }) => `${activity_id}`)).toEqual([second]);
  await close();
});

test('an answer that is given offline while others are being sent waits for the question', async () => {
  const { store, sandbox, ids, close } = await openRound();
  const [first, second] = selectCurrentActivities(store.getState()).map(({ activityId }) => activityId);
  const keep = (activityId = '', isGivenOffline = false) =>
    saveOfflineAnswer({ ...dateAnswer({ ...ids, activityId, xmlData: '1', time: 0 }), isGivenOffline });
  keep(first);
  // Holds the reply back, so that the run is still busy when the second answer is saved. It must
  // be set up before the run starts.
  const reply = sandbox.faults.hold('GET /ws/setAnswers.aspx');
  const run = store.dispatch(sendOfflineAnswers());
  keep(second, true);
  await reply.release();
  await vi.waitFor(() => expect(store.getState().ui.alert?.message).toMatch(/enquanto estava offline/));
  const attempt = sandbox.world.instances[0]!.attempts.find(
    ({ attempt_id }) => `${attempt_id}` === ids.attemptId,
  );
  // While the question is open, only the first answer has reached the service. The second follows
  // once it is confirmed.
  expect(attempt?.answers.map(({ activity_id }) => `${activity_id}`)).toEqual([first]);
  store.getState().ui.alert?.onConfirm?.();
  store.dispatch(dismissAlert());
  await run;
  expect(attempt?.answers).toHaveLength(2);
  await close();
});

test('the next person’s answers are sent, too, if they sign in while the previous person’s are being sent', async () => {
  const { store, signIn, close } = await startWorld();
  const [competitionId, roundId] = [201, 2010207];
  // The order matters: `ana` signs in last, so the first run below is hers and `nara` is the one
  // who signs in during it.
  for (const login of ['nara', 'ana']) {
    const { userId } = signIn('aurora', login);
    await store.dispatch(loadCompetitionRound('aurora', userId, competitionId, roundId));
    const { attemptID: attemptId = '' } = selectCurrentRound(store.getState());
    const [{ activityId } = { activityId: '' }] = selectCurrentActivities(store.getState());
    const ids = { customerId: 'aurora', userId, competitionId, roundId, attemptId, activityId };
    saveOfflineAnswer(dateAnswer({ ...ids, xmlData: '1', time: 0 }));
    store.dispatch(clearCompetitionRound());
  }
  store.dispatch(sendOfflineAnswers());
  const { userId } = signIn('aurora', 'nara');
  // This call comes while the first run may still be going. It must not be dropped for that
  // reason, or the answer of `nara` would stay on the device.
  store.dispatch(sendOfflineAnswers());
  await vi.waitFor(() => expect(hasOfflineAnswers({ customerId: 'aurora', userId })).toBe(false));
  await close();
});
