import { expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { selectCurrentRound } from './currentRound';
import { loadCompetitionRound } from './loads';
import { setCompetitionRoundAnswerLocation } from './savedLocations';

vi.mock('es-toolkit', async (load) => ({ ...(await load<object>()), delay: async () => undefined }));

test('of the states that fail, the newest is sent again, and the learner hears of it once', async () => {
  const { sandbox, store, signIn, close } = await startWorld();
  const { userId } = signIn('aurora', 'ana');
  await store.dispatch(loadCompetitionRound('aurora', userId, 201, 2010302));
  const { attemptID = '' } = selectCurrentRound(store.getState());
  const ids = { customerId: 'aurora', userId, activityId: 32001, attemptId: attemptID, roundId: 2010302 };
  const save = (location: string) =>
    store.dispatch(setCompetitionRoundAnswerLocation({ ...ids, competitionId: 201 }, location));

  sandbox.faults.add({ on: 'POST /ws/setLocation.aspx', status: 500, times: 2 });
  const isOver = save('5 s');
  await Promise.all([save('10 s'), save('15 s')]);
  await isOver;
  const attempt = sandbox.world.instances
    .flatMap(({ attempts }) => attempts)
    .find(({ attempt_id }) => String(attempt_id) === attemptID);
  expect(attempt?.locations).toEqual({ 32001: '15 s' });
  expect(store.getState().ui.notifications).toHaveLength(1);
  await close();
});
