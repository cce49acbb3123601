/*
 * Exercises the saving of a player's state against a simulated service and a device clock that
 * moves only as a test lets time pass. Before a test, a fresh world is started and its device
 * taken over. The test then opens one activity and gets helpers bound to it, some acting as this
 * player through the store, others changing the service's record directly, as another device
 * would. The outcomes are read from that record, from the alerts and notices in the store, and
 * from what saving resolves to: true once the player has to begin anew.
 */
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { takeDevice } from '../../../tests/timedDevice';
import { startWorld } from '../../../tests/world';
import { setCompetitionRoundAnswer } from './answers';
import { selectCurrentRound } from './currentRound';
import { keepLocation } from './keptLocations';
import { loadCompetitionRound } from './loads';
import {
  beginFromLocation,
  lookElsewhere,
  noteOpen,
  noteResult,
  sendUnsentLocations,
  setCompetitionRoundAnswerLocation,
} from './savedLocations';

// Waits made with `delay` end at once, so retries don't slow the tests. The rest of es-toolkit
// stays real.
vi.mock('es-toolkit', async (load) => ({ ...(await load<object>()), delay: async () => undefined }));

/** Seconds since the last saved state after which the learner may have continued on another device. */
const AWAY = 30;

let world: Awaited<ReturnType<typeof startWorld>>;
let device: ReturnType<typeof takeDevice>;
let tests = 0;
beforeEach(async () => {
  world = await startWorld();
  device = takeDevice(world);
  // All tests use the same attempt, and the tested code remembers when a state was last saved. A long pause
  // keeps one test from affecting the next.
  tests += 1;
  // The pause grows, 1000 seconds in the first test and 2000 in the second, so even tests whose
  // clocks start at the same time lie 1000 seconds apart.
  device.pass(1000 * tests);
});
afterEach(() => {
  device.stop();
  localStorage.clear();
  return world.close();
});

const alert = () => world.store.getState().ui.alert?.message;

/**
 * Signs in, loads the module and marks the activity as open. `attempt` is the sandbox's own
 * record, so changing it sends no request and leaves this player unaware of the change.
 */
async function openModule() {
  const { sandbox, store, signIn } = world;
  const { userId } = signIn('aurora', 'ana');
  await store.dispatch(loadCompetitionRound('aurora', userId, 201, 2010302));
  const { attemptID = '' } = selectCurrentRound(store.getState());
  const place = { activityId: 32001, attemptId: attemptID, roundId: 2010302, competitionId: 201 };
  const ids = { customerId: 'aurora', userId, ...place };
  const attempt = sandbox.world.instances
    .flatMap(({ attempts }) => attempts)
    .find(({ attempt_id }) => String(attempt_id) === attemptID)!;
  const close = noteOpen(ids);
  // Also runs when a test fails. A test that closes the player itself therefore closes it twice.
  onTestFinished(close);
  return {
    close,
    begin: (atService?: string) => beginFromLocation(ids, atService),
    look: () => store.dispatch(lookElsewhere(ids)),
    // Unlike `saveElsewhere`, this also leaves the state on the device, marked as sent, as a
    // second tab of the same browser would.
    saveInOtherTab(location: string) {
      keepLocation(ids, location, { isUnsent: false });
      attempt.locations[32001] = location;
    },
    save: (location: string) => store.dispatch(setCompetitionRoundAnswerLocation(ids, location)),
    answer(xmlData: string) {
      // Must come before the answer is dispatched, so that a save still under way already knows of
      // the result.
      noteResult(ids);
      return store.dispatch(setCompetitionRoundAnswer({ ...ids, xmlData, time: 0 }));
    },
    answersAtService: () => attempt.answers.map(({ text }) => text),
    atService: () => attempt.locations[32001],
    saveElsewhere(location: string) {
      attempt.locations[32001] = location;
    },
  };
}

test('after several states have failed, the newest is sent again, and the learner sees one notice', async () => {
  const { save, atService } = await openModule();
  world.sandbox.faults.add({ on: 'POST /ws/setLocation.aspx', status: 500, times: 2 });
  // Not awaited, so that the two later states arrive while this one is still being sent.
  const isOver = save('5 s');
  await Promise.all([save('10 s'), save('15 s')]);
  await isOver;
  expect(atService()).toBe('15 s');
  expect(world.store.getState().ui.notifications).toHaveLength(1);
});

test('a state that fails because the session has ended is sent after the next sign-in', async () => {
  const { save, atService } = await openModule();
  world.sandbox.faults.add({ on: 'POST /ws/setLocation.aspx', status: 401 });
  await save('5 s');
  expect(atService()).toBeUndefined();
  world.signIn('aurora', 'ana');
  await world.store.dispatch(sendUnsentLocations());
  expect(atService()).toBe('5 s');
});

test('a state that the service refuses is given up, and the next one is tried', async () => {
  const { begin, save, atService } = await openModule();
  begin();
  world.sandbox.faults.add({ on: 'POST /ws/setLocation.aspx', status: 404 });
  await save('5 s');
  // A kept state would reach the service here, because the fault strikes only one request. After a
  // 401, by contrast, the state is kept.
  await world.store.dispatch(sendUnsentLocations());
  expect(atService()).toBeUndefined();
  await save('10 s');
  expect(atService()).toBe('10 s');
});

test('a state that waited on the device goes out only if no other device has gone on', async () => {
  const { begin, save, atService, saveElsewhere } = await openModule();
  const { sandbox, store } = world;
  begin();
  await save('{"page":1}');
  device.pass(AWAY);
  // Services may escape the quotes of a state, which still counts as the state that was sent.
  saveElsewhere('{&quot;page&quot;:1}');
  await save('{"page":2}');
  expect(atService()).toBe('{"page":2}');

  sandbox.faults.add({ on: 'POST /ws/setLocation.aspx', status: 401 });
  await save('{"page":3}');
  saveElsewhere('{"page":9}');
  // Page 3 is still unsent, while the service has moved from page 2 to page 9, so sending must
  // drop page 3.
  device.pass(AWAY);
  world.signIn('aurora', 'ana');
  await store.dispatch(sendUnsentLocations());
  expect(atService()).toBe('{"page":9}');
  // A player that stayed open while the learner continued on another device has to start anew.
  expect(await save('{"page":4}')).toBe(true);
  // The argument is the state the module was loaded with. The newer one found at the service wins
  // over it.
  expect(begin('{"page":1}')).toBe('{"page":9}');
  expect(await save('{"page":10}')).toBe(false);
  expect(atService()).toBe('{"page":10}');
});

test('a film loads its module at its start and after a pause, not whenever it saves', async () => {
  const { begin, save } = await openModule();
  const requests = vi.spyOn(globalThis, 'fetch');
  const looks = () => requests.mock.calls.filter(([to]) => (to as Request).url.includes('getRound')).length;
  begin();
  for (let second = 5; second <= 60; second += 5) {
    device.pass(5);
    await save(`${second}`);
  }
  // Twelve saves cover 60 seconds, twice the limit, yet cause one look: the pause counts from the
  // last save, not from the last look.
  expect(looks()).toBe(1);
  device.pass(AWAY);
  await save('65');
  expect(looks()).toBe(2);
  requests.mockRestore();
});

test.each(['saveElsewhere', 'saveInOtherTab'] as const)(
  'after %s a player that was left open begins anew, and saves nothing more until then',
  async (goOn) => {
    const { begin, save, atService, ...there } = await openModule();
    begin();
    for (const second of [5, 10, 15]) await save(`question 1, ${second} s`);
    device.pass(AWAY);
    there[goOn]('200 points');
    expect(await save('question 1, 20 s')).toBe(true);
    // No time has passed since the refused save, so only the memory of being outdated holds this
    // one back.
    await save('question 1, 25 s');
    expect(atService()).toBe('200 points');
    // The message is an alert, because a notice would be gone before the learner comes back from the other
    // device.
    await vi.waitFor(() => expect(alert()).toMatch('outro aparelho'));

    expect(begin()).toBe('200 points');
    // The film may go on running on the other device, but from now on, this player's states are saved.
    there[goOn]('205 points');
    expect(await save('300 points')).toBe(false);
    expect(atService()).toBe('300 points');
  },
);

test.each(['saveElsewhere', 'saveInOtherTab'] as const)(
  'after %s an answer counts all the same, also when a last state came before it',
  async (goOn) => {
    const { begin, save, answer, answersAtService, atService, ...there } = await openModule();
    begin();
    await save('page 1');
    device.pass(AWAY);
    there[goOn]('page 5');
    // Left pending so that the answer overtakes it. The state is then dropped silently: it
    // resolves to false and raises no alert.
    const isOutdated = save('page 2, 100 points');
    await answer('100');
    expect(await isOutdated).toBe(false);
    expect(answersAtService()).toEqual(['100']);
    expect(atService()).toBe('page 5');
    expect(alert()).toBeUndefined();
  },
);

test('a player that closes with an outdated state tells nothing, and does not replace the newer one', async () => {
  const { begin, save, close, atService, saveElsewhere } = await openModule();
  begin();
  await save('page 1');
  device.pass(AWAY);
  saveElsewhere('page 5');
  // With the player closed, the same outdated save resolves to false instead of true, as nobody is
  // left to begin anew.
  close();
  expect(await save('page 2')).toBe(false);
  expect(atService()).toBe('page 5');
  expect(alert()).toBeUndefined();
});

test('a tab that saves its unchanged state doesn’t replace the state that another tab has saved', async () => {
  const { begin, save, atService, saveInOtherTab } = await openModule();
  begin();
  await save('page 1');
  saveInOtherTab('page 2');
  await save('page 1');
  expect(atService()).toBe('page 2');
});

test('looking for another device’s state finds it, however recently the player has saved', async () => {
  const { begin, save, look, atService, saveElsewhere } = await openModule();
  begin();
  await save('question 1');
  // The service still holds this player's own state, which doesn't count as another device's.
  expect(await look()).toBe(false);
  saveElsewhere('question 2');
  expect(await look()).toBe(true);
  expect(atService()).toBe('question 2');
});

test('a film that is opened again starts from the last saved second, not from the one that the module was loaded with', async () => {
  const { begin, save } = await openModule();
  begin('600');
  for (let second = 605; second <= 1900; second += 5) await save(`${second}`);
  // The module's state is still 600, but the 260 saves from 605 to 1900 have replaced it as the
  // starting point.
  expect(begin('600')).toBe('1900');
});
