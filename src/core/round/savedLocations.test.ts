import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { runningTime } from '../time/runningTime';
import { setCompetitionRoundAnswer } from './answers';
import { selectCurrentRound } from './currentRound';
import { keepLocation } from './keptLocations';
import { loadCompetitionRound } from './loads';
import { beginFromLocation, sendUnsentLocations, setCompetitionRoundAnswerLocation } from './savedLocations';

vi.mock('es-toolkit', async (load) => ({ ...(await load<object>()), delay: async () => undefined }));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => {
  localStorage.clear();
  return world.close();
});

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
  return {
    begin: (atService?: string, loadedAt?: number) => beginFromLocation(ids, atService, loadedAt),
    saveInOtherTab(location: string) {
      keepLocation(ids, location, { isUnsent: false });
      attempt.locations[32001] = location;
    },
    save: (location: string) => store.dispatch(setCompetitionRoundAnswerLocation(ids, location)),
    answer: (xmlData: string) => store.dispatch(setCompetitionRoundAnswer({ ...ids, xmlData, time: 0 })),
    answersAtService: () => attempt.answers.map(({ text }) => text),
    atService: () => attempt.locations[32001],
    saveElsewhere(location: string) {
      attempt.locations[32001] = location;
    },
  };
}

test('of the states that fail, the newest is sent again, and the learner hears of it once', async () => {
  const { save, atService } = await openModule();
  world.sandbox.faults.add({ on: 'POST /ws/setLocation.aspx', status: 500, times: 2 });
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
  const { save, atService } = await openModule();
  world.sandbox.faults.add({ on: 'POST /ws/setLocation.aspx', status: 404 });
  await save('5 s');
  await world.store.dispatch(sendUnsentLocations());
  expect(atService()).toBeUndefined();
  await save('10 s');
  expect(atService()).toBe('10 s');
});

test('a waiting state goes out only while no other device has gone on', async () => {
  const { begin, save, atService, saveElsewhere } = await openModule();
  const { sandbox, store } = world;
  begin();
  await save('{"page":1}');
  sandbox.faults.add({ on: 'POST /ws/setLocation.aspx', status: 500 });
  const isSaved = save('{"page":2}');
  // Some services escape the quotes of a state. It still counts as the state that was sent.
  saveElsewhere('{&quot;page&quot;:1}');
  await isSaved;
  expect(atService()).toBe('{"page":2}');

  sandbox.faults.add({ on: 'POST /ws/setLocation.aspx', status: 401 });
  await save('{"page":3}');
  saveElsewhere('{"page":9}');
  world.signIn('aurora', 'ana');
  await store.dispatch(sendUnsentLocations());
  // A player that was open all along must not overwrite the newer state.
  await save('{"page":4}');
  expect(atService()).toBe('{"page":9}');
  expect(begin('{"page":1}')).toBe('{"page":9}');
  await save('{"page":10}');
  expect(atService()).toBe('{"page":10}');
});

test('a player that was left open replaces nothing newer, however often it saves, and ends nothing', async () => {
  const { begin, save, answer, answersAtService, atService, saveElsewhere } = await openModule();
  begin();
  for (const second of [5, 10, 15]) await save(`question 1, ${second} s`);
  saveElsewhere('200 points');
  await save('question 1, 20 s');
  expect(atService()).toBe('200 points');
  // An alert, because a notice would be gone before the learner comes back from the other device.
  expect(world.store.getState().ui.alert?.message).toMatch('outro aparelho');
  await answer('0');
  expect(answersAtService()).toEqual([]);
  begin();
  await answer('100');
  expect(answersAtService()).toEqual(['100']);
});

test('a device at which people begin takes over from one at which only the clock runs', async () => {
  const { begin, save, atService, saveElsewhere } = await openModule();
  begin('question 1, 5 s', runningTime());
  saveElsewhere('question 1, 10 s');
  await save('question 2');
  await save('question 3');
  expect(atService()).toBe('question 3');
});

test('what is open in another tab since before is not heard once the learner has gone on here', async () => {
  const { begin, save, atService, saveInOtherTab } = await openModule();
  begin();
  saveInOtherTab('page 5');
  await save('page 1');
  expect(atService()).toBe('page 5');
  expect(begin('page 5')).toBe('page 5');
  await save('page 6');
  expect(atService()).toBe('page 6');
});

test('a film that was watched for long goes on from there, not from where its module was opened', async () => {
  const { begin, save } = await openModule();
  begin('600');
  for (let second = 605; second <= 1900; second += 5) await save(`${second}`);
  expect(begin('600')).toBe('1900');
});
