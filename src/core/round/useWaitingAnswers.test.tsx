/*
 * Runs the hook against a simulated service under a fake clock, to pin down when an answer kept on
 * the device is sent again. Each test may first register a fault for the sending address, then
 * calls keepAnswer, which stores one answer and mounts the hook. From there the tests move time or
 * change the page's visibility, and look at the number of requests, the notices and whether the
 * device still keeps the answer.
 */
import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { dismissAlert, showAlert } from '../store/ui';
import { selectCurrentActivities, selectCurrentRound } from './currentRound';
import { clearCompetitionRound, loadCompetitionRound } from './loads';
import { dateAnswer, hasOfflineAnswers, saveOfflineAnswer } from './offlineAnswers';
import { useWaitingAnswers } from './useWaitingAnswers';

/**
 * Faults for this address hit only the sending of answers, so the round that keepAnswer loads
 * first still arrives.
 */
const TO_POST = 'GET /ws/setAnswers.aspx';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  // The fake clock also moves along with real time. Without that, the faked setTimeout that pass()
  // awaits would never fire and the tests would hang.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'], shouldAdvanceTime: true });
});
afterEach(async () => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  localStorage.clear();
  await world.close();
});

/**
 * Returns the store's own array, so comparing two results with toBe shows whether any notice was
 * added or replaced in between.
 */
const notices = () => world.store.getState().ui.notifications;

/** Keeps an answer on the device, then shows a page that sends it. */
async function keepAnswer(isGivenOffline = false) {
  // The round is loaded only to obtain the ids of an attempt and an activity that exist in the
  // simulated service, and is then cleared before the hook mounts.
  const { store, signIn } = world;
  const { userId } = signIn('aurora', 'ana');
  const place = { competitionId: 201, roundId: 2010207 };
  await store.dispatch(loadCompetitionRound('aurora', userId, place.competitionId, place.roundId));
  const { attemptID: attemptId = '' } = selectCurrentRound(store.getState());
  const [{ activityId } = { activityId: '' }] = selectCurrentActivities(store.getState());
  store.dispatch(clearCompetitionRound());
  const answer = { ...place, customerId: 'aurora', userId, attemptId, activityId, xmlData: '1', time: 0 };
  saveOfflineAnswer({ ...dateAnswer(answer), isGivenOffline });

  // The spy must be in place before the hook mounts, because the first try is sent on mounting and
  // counts as number one.
  const requests = vi.spyOn(globalThis, 'fetch');
  const wrapper = ({ children }: { children: ReactNode }) => (
    <Provider store={store}>
      <MemoryRouter>{children}</MemoryRouter>
    </Provider>
  );
  renderHook(() => useWaitingAnswers(false), { wrapper });
  /** Counts how often the answer was sent. */
  const tries = () =>
    requests.mock.calls.filter(([request]) => (request as Request).url.includes('setAnswers')).length;
  return { tries, isKept: () => hasOfflineAnswers(answer) };
}

/** Lets time pass, then waits until a try has had its response. */
async function pass(seconds: number) {
  // Responses arrive in real time, which a jump of the fake clock doesn't give them. The further
  // 100 ms do, and they move the fake clock by about as much.
  vi.advanceTimersByTime(seconds * 1000);
  await new Promise((resolve) => setTimeout(resolve, 100));
}

function setSeen(visibilityState: DocumentVisibilityState) {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(visibilityState);
  document.dispatchEvent(new Event('visibilitychange'));
}

test('an answer that could not be sent is sent again, less and less often, and people read only once that it waits', async () => {
  // The pause doubles from 30 seconds and stops at 300, since 2 * 240 = 480 is over the limit. The
  // try on mounting and the first five repeats use up the six faults, so the seventh request,
  // after the last pause, succeeds.
  const pauses = [30, 60, 120, 240, 300, 300];
  world.sandbox.faults.add({ on: TO_POST, status: 500, times: pauses.length });
  const { tries, isKept } = await keepAnswer();
  await vi.waitFor(() => expect(notices()).toHaveLength(1));
  const told = notices();
  for (const [index, pause] of pauses.entries()) {
    expect(notices()).toBe(told);
    // Five seconds before a pause ends nothing more may have been sent. The margin is wide enough
    // for the 100 ms that each pass() adds.
    await pass(pause - 5);
    expect(tries()).toBe(index + 1);
    await pass(5);
    expect(tries()).toBe(index + 2);
  }
  expect(isKept()).toBe(false);
  expect(notices()).toMatchObject([{ message: 'Respostas enviadas com sucesso' }]);
  await pass(600);
  // Once no answer waits, the hook must have cleared its timer instead of going on without work.
  expect(vi.getTimerCount()).toBe(0);
});

test('a waiting answer is sent again when people come back to the page, but not while they are away', async () => {
  world.sandbox.faults.add({ on: TO_POST, status: 500 });
  const { tries, isKept } = await keepAnswer();
  await vi.waitFor(() => expect(notices()).toHaveLength(1));
  setSeen('hidden');
  // The timer goes on while the page is hidden: it fires after 30, 90, 210 and 450 seconds, and
  // each of these four tries must be skipped.
  await pass(600);
  expect(tries()).toBe(1);
  setSeen('visible');
  await vi.waitFor(() => expect(isKept()).toBe(false));
});

test('people are not asked again and again about an answer that they gave offline', async () => {
  const { tries, isKept } = await keepAnswer(true);
  const alert = () => world.store.getState().ui.alert;
  await vi.waitFor(() => expect(alert()?.message).toMatch(/enquanto estava offline/));
  world.store.dispatch(dismissAlert());
  // Lets the dismissal take effect before the long jump, in which several further tries fall due.
  await pass(0);
  await pass(600);
  expect([alert(), tries(), isKept()]).toEqual([null, 0, true]);
});

test('a question that people have not answered yet stays open', async () => {
  world.sandbox.faults.add({ on: TO_POST, status: 500 });
  const { tries, isKept } = await keepAnswer();
  await vi.waitFor(() => expect(notices()).toHaveLength(1));
  world.store.dispatch(showAlert({ message: 'Sair?' }));
  await pass(30);
  // The try due after 30 seconds sends nothing while another question is open. The next one comes
  // 60 seconds later, when that question is gone.
  expect(tries()).toBe(1);
  world.store.dispatch(dismissAlert());
  await pass(60);
  await vi.waitFor(() => expect(isKept()).toBe(false));
});
