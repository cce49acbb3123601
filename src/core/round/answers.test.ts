import { expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { loadUserCompetition, selectUserCompetition } from '../environment/userCompetitions';
import { selectEntity } from '../store/entities';
import { sendOfflineAnswers } from './answers';
import { selectCurrentActivities, selectCurrentRound } from './currentRound';
import { clearCompetitionRound, loadCompetitionRound } from './loads';
import { saveOfflineAnswer } from './offlineAnswers';

test('answers that are sent later count at once where the points show, and tell what they unlock', async () => {
  const { store, sandbox, signIn, close } = await startWorld();
  const { userId } = signIn('aurora', 'ana');
  const owner = { customerId: 'aurora', userId };
  const [competitionId, roundId] = [201, 2010207];
  await store.dispatch(loadCompetitionRound('aurora', userId, competitionId, roundId));
  const { attemptID: attemptId = '' } = selectCurrentRound(store.getState());
  for (const { activityId } of selectCurrentActivities(store.getState())) {
    const xmlData = '310241=true;310242=true;310243=true;';
    saveOfflineAnswer({ ...owner, competitionId, roundId, attemptId, activityId, xmlData, time: 0 });
  }
  store.dispatch(clearCompetitionRound());

  await store.dispatch(loadUserCompetition('aurora', userId, competitionId));
  const points = () => selectUserCompetition(store.getState()).score;
  const before = points()!;
  const { achievements } = sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
  achievements[0]!.user_achievements = [
    { user_id: userId, registration_date: '2026-03-02T12:00:00Z', is_announced: false },
  ];
  await store.dispatch(sendOfflineAnswers(owner));
  await vi.waitFor(() => expect(points()).toBeGreaterThan(before));
  const { ROOT } = selectEntity(store.getState(), 'competitionRoundAnswer');
  expect(ROOT?.ACHIEVEMENTS?.ACHIEVEMENT).toMatchObject({ name: achievements[0]!.name });
  await close();
});
