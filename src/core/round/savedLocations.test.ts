import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { selectCurrentRound } from './currentRound';
import { loadCompetitionRound } from './loads';
import { sendUnsentLocations, setCompetitionRoundAnswerLocation } from './savedLocations';

vi.mock('es-toolkit', async (load) => ({ ...(await load<object>()), delay: async () => undefined }));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/** Opens a module as Ana, with a way to save the state of its first activity and one to see what the service has. */
async function openModule() {
  const { sandbox, store, signIn } = world;
  const { userId } = signIn('aurora', 'ana');
  await store.dispatch(loadCompetitionRound('aurora', userId, 201, 2010302));
  const { attemptID = '' } = selectCurrentRound(store.getState());
  const ids = { customerId: 'aurora', userId, activityId: 32001, attemptId: attemptID, roundId: 2010302 };
  return {
    save: (location: string) =>
      store.dispatch(setCompetitionRoundAnswerLocation({ ...ids, competitionId: 201 }, location)),
    atService: () =>
      sandbox.world.instances
        .flatMap(({ attempts }) => attempts)
        .find(({ attempt_id }) => String(attempt_id) === attemptID)?.locations[32001],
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
