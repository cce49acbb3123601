import { expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { loadUserCompetition, selectUserCompetition } from '../environment/userCompetitions';
import { sendOfflineAnswers } from './answers';
import { selectCurrentActivities, selectCurrentRound } from './currentRound';
import { clearCompetitionRound, loadCompetitionRound } from './loads';
import { saveOfflineAnswer } from './offlineAnswers';

test('answers that are sent later count at once where the points show', async () => {
  const { store, signIn, close } = await startWorld();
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
  await store.dispatch(sendOfflineAnswers(owner));
  await vi.waitFor(() => expect(points()).toBeGreaterThan(before));
  await close();
});
