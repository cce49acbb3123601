/*
 * Plays modules in the rendered application against a sandbox service, and compares what learners
 * see with what the device keeps and what the service has stored. Helpers read these places:
 * `notices` the store, `keptAnswers` the device, `answersAtService` the sandbox. Faults fail,
 * delay, lose or hold requests, which puts events in an order that real timing would leave to
 * chance. Tests also change the sandbox's data directly: before `play` to shape a module, after it
 * to simulate that something happened meanwhile. Where an effect must not occur, a short delay
 * comes before the check.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import type { UserEvent } from '@testing-library/user-event';
import { delay } from 'es-toolkit';
import { useEffect } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { NativeShell } from '~/core/device/nativeShell';
import { reloadData } from '~/core/requests/reload';
import { selectCurrentRound } from '~/core/round/currentRound';
import { listOfflineAnswers } from '~/core/round/offlineAnswers';
import { sendOfflineAnswers } from '~/core/round/sendOfflineAnswers';
import { selectIdentity } from '~/core/store/auth';
import { findRound } from '../../sandbox/world/rounds';
import { playRound, playTimedRound, sendGivenOffline } from '../../tests/playRound';
import { giveWaitingTry } from '../../tests/waitingTry';
import { setOnline, startWorld } from '../../tests/world';
import { ACTIVITY_TYPES } from './activityPlayers';
import type { ActivityPlayerProps } from './contract';

/**
 * A module of five activities in a fixed order. Its first one offers `O fruto amadurece devagar`,
 * its second `Nasceu no Brasil`.
 */
const FIVE_QUESTIONS = 2010105;
/**
 * A module of five activities in which the menu can open the third one while the first two are
 * still unanswered.
 */
const FREE_ORDER = 2010201;
/** A module of five minutes with two attempts. */
const TIMED = 2010202;
/**
 * A module that the learner has already finished, with the heading `Da flor ao fruto`.
 */
const DONE = 2010101;
/** A module with true-or-false statements, then an essay. */
const ESSAY = 2010207;
/** A module of three pages to read, the last with a framed page and a link. */
const PAGES = 2010302;
/** A module that stays closed until `Curvas de torra` is done. */
const WAITING = 2010208;
/** A module in which learners can challenge a colleague. */
const DUEL = 2010205;
/** A module that links to a module of another environment. */
const LINK = 2010213;
/** An activity that learners complete by confirming their presence. */
const IN_PERSON = 32_007;
const LAST_OF_ITS_ENVIRONMENT = 2070101;

/**
 * The helpers below read this variable when they are called, not when they are defined, so they
 * work on the world of the running test.
 */
let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
// Undoes what single tests change outside `world`: faked timers, the stubbed `opener`, the mobile
// shell, stored data and the network state. It also runs after a test that fails halfway, so these
// don't leak into the next one.
afterEach(async () => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  window.orvaneShell = undefined;
  localStorage.clear();
  setOnline(true);
  await world.close();
});

const play = (roundId: number) => playRound(world, roundId);

/** Lets a test skip the time of timers that start from now on. */
const fakeTimers = () =>
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true });
/**
 * Moves the faked clock inside `act`, so that React has applied the updates when the promise
 * resolves; `skip(1.2)` moves it by 1200 ms. Timers that began before `fakeTimers()` are real and
 * don't move. The faked clock also follows real time, so faked timers still run out without a
 * skip. `Date` isn't faked.
 */
const skip = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));

/**
 * Looks the button up anew at each call, because the next activity may bring another element. It
 * throws if the button is missing.
 */
const confirmButton = () => screen.getByTestId('Activity__Confirm');
/**
 * Contains the notifications but not the alert dialog, which the store holds apart in `ui.alert`.
 */
const notices = () => world.store.getState().ui.notifications.map(({ message }) => message);
/** Finds the learner's attempt at a module, as the service has stored it. */
const attemptAtService = (roundId: number) =>
  world.sandbox.world.instances
    .flatMap(({ attempts }) => attempts)
    .findLast(({ round_id, user_id }) => round_id === roundId && user_id === 101);
/**
 * Lists the answers of whoever is signed in at the moment of the call. Tests in which the identity
 * may change meanwhile take an `owner` beforehand and list that learner's answers instead.
 */
const keptAnswers = () => listOfflineAnswers(selectIdentity(world.store.getState()));
/**
 * Reads the latest attempt only. A missing attempt gives an empty list, just like an attempt
 * without answers, so an empty result doesn't tell these two apart.
 */
const answersAtService = (roundId = FIVE_QUESTIONS) => attemptAtService(roundId)?.answers ?? [];

test('a double click on Confirm sends an answer once, and an answer that could not be sent stays', async () => {
  const { user } = await play(FIVE_QUESTIONS);
  const choice = await screen.findByLabelText('O fruto amadurece devagar');
  await user.click(choice);
  // The delay keeps the first request under way while the second click arrives. One request uses
  // the fault up, so a second request would succeed, and the check for an empty list below would
  // fail.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500, delay: 50 });
  await user.dblClick(confirmButton());
  await waitFor(() => expect(notices()).toEqual([expect.stringContaining('tente de novo')]));
  expect(answersAtService()).toEqual([]);
  // The choice must survive the failure, because the learner confirms the same entry again below.
  expect(choice).toHaveProperty('checked', true);

  setOnline(false);
  await user.click(confirmButton());
  await waitFor(() => expect(confirmButton().textContent).toBe('Confirmar'));
  // Compares different texts, not their number: the failure without a network may repeat the
  // notice, but must not add one with other words.
  expect(new Set(notices()).size).toBe(1);
  setOnline(true);
  await user.click(confirmButton());
  await screen.findByRole('alertdialog');
  expect(answersAtService()).toHaveLength(1);
});

test('a module that was opened offline loads as soon as the network is back', async () => {
  setOnline(false);
  // Keeps the promise instead of awaiting it, because the network has to come back while the
  // module is still opening.
  const opening = play(DONE);
  // Looks every millisecond, so that the network returns as soon as the page's frame is there.
  await waitFor(() => expect(document.querySelector('.Activity')).not.toBeNull(), { interval: 1 });
  setOnline(true);
  window.dispatchEvent(new Event('online'));
  await opening;
  await screen.findByText(/Quanto tempo leva, no café arábica/);
});

test('a module played before opens although the service doesn’t respond, and its late response takes effect', async () => {
  const { user, router } = await play(FIVE_QUESTIONS);
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  await user.click(confirmButton());
  await user.click(within(await screen.findByRole('alertdialog')).getByRole('button'));
  await router.navigate('/competition/201/track/20101');
  await screen.findByRole('heading', { name: 'Trilha' });

  // The visit above has left a response on the device. Holding the new one until `release()` means
  // that the module can open only with what was stored before.
  const late = world.sandbox.faults.hold('GET /ws/getRound.aspx');
  // Has to come before the navigation: a timer that the page starts while opening would otherwise
  // be real, and `skip(5)` couldn't shorten the wait.
  fakeTimers();
  await act(() => router.navigate(`/competition/201/round/${FIVE_QUESTIONS}`));
  await skip(5);
  const choice = await screen.findByLabelText('Nasceu no Brasil');
  await user.click(choice);
  // Renames the module while its response is held. The new name can reach the heading only through
  // the late response, so it proves that this response took effect.
  place(FIVE_QUESTIONS).round.name = 'Perguntas novas';
  await late.release();
  await screen.findByRole('heading', { name: 'Perguntas novas' });
  // Compares the element itself: if the late response rendered the activity from scratch, there
  // would be a new input, and the learner's choice would be lost.
  expect(screen.getByLabelText('Nasceu no Brasil')).toBe(choice);
  expect(choice).toHaveProperty('checked', true);
});

test('a module opens after another one was left while it was loading and its waiting answer has been sent', async () => {
  const { user, router } = await play(FIVE_QUESTIONS);
  // So many repetitions also catch the requests that the application sends by itself after leaving
  // the module. The answer therefore waits until `faults.clear()`.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', drop: true, times: 99 });
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  await user.click(confirmButton());
  await waitFor(() => expect(notices()).toHaveLength(1));
  const leave = async () => {
    await router.navigate('/competition/201/track/20101');
    await screen.findByRole('heading', { name: 'Trilha' });
  };
  await leave();
  const late = world.sandbox.faults.hold('GET /ws/getRound.aspx');
  await router.navigate(`/competition/201/round/${FIVE_QUESTIONS}`);
  // Once the track's heading is gone, the module is the page that is loading. Leaving earlier
  // would not test a module that was left while it was loading.
  await waitFor(() => expect(screen.queryByRole('heading', { name: 'Trilha' })).toBeNull());
  await leave();
  await late.release();
  // Lets the late response take whatever effect it has on the store before the waiting answer is
  // sent.
  await delay(100);
  world.sandbox.faults.clear();
  await act(() => world.store.dispatch(sendOfflineAnswers()));
  expect(keptAnswers()).toEqual([]);
  // Opens a module other than the one that was left, so leftovers of the earlier loading would
  // show here.
  await router.navigate(`/competition/201/round/${ESSAY}`);
  await screen.findAllByRole('radio', { name: 'Verdadeiro' });
});

test('in the mobile shell, learners continue a module offline, and their answers are sent later', async () => {
  // An empty object is enough to play as in the mobile shell. It is set before the module opens.
  window.orvaneShell = {} as NativeShell;
  const { user, router } = await play(FIVE_QUESTIONS);
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  setOnline(false);
  await user.click(confirmButton());
  // Without a network there is no reply and so no alert to close: the second activity follows the
  // first directly.
  await user.click(await screen.findByLabelText('Nasceu no Brasil'));
  await user.click(confirmButton());
  await screen.findByText('Verdadeiro ou falso?');
  screen.getByText('2 de 5 atividades concluídas');

  setOnline(true);
  const owner = selectIdentity(world.store.getState());
  // Fails one request. Of the two waiting answers, the first sending therefore stores one and
  // keeps one, which gives `[1, 1]`; the second sending stores the other, which gives `[2, 0]`.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await sendGivenOffline(world);
  expect([answersAtService().length, listOfflineAnswers(owner).length]).toEqual([1, 1]);
  await sendGivenOffline(world);
  expect([answersAtService().length, listOfflineAnswers(owner).length]).toEqual([2, 0]);
  // Compares the whole list: the learner hears once about the success, and nothing about the
  // partial failure before it.
  await waitFor(() => expect(notices()).toEqual(['Respostas enviadas com sucesso']));

  setOnline(false);
  const address = router.state.location.pathname;
  await router.navigate('/competition/201/track/20101');
  // Opens the module again without a network, so both the module and the progress of two out of
  // five must come from the device.
  await router.navigate(address);
  await screen.findByText('2 de 5 atividades concluídas');
});

test.each([
  { who: 'outside the module', status: 500 },
  { who: 'signed out', status: 401 },
])('the device keeps the failed answer of a learner who is $who meanwhile', async ({ status }) => {
  const { user, router } = await play(FIVE_QUESTIONS);
  const owner = selectIdentity(world.store.getState());
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  // The delay leaves time to open the track before the request fails, so the failure finds the
  // learner outside the module.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status, delay: 100 });
  await user.click(confirmButton());
  // With status 401 the test doesn't navigate: the refused request itself leads to the sign-in
  // page, whose heading is `Entrar`.
  if (status === 500) await router.navigate('/competition/201/track/20101');
  await screen.findByRole('heading', { name: /^(Trilha|Entrar)$/ });

  world.signIn('aurora', 'ana');
  // Repeats the sending together with the check. One stored answer at the end also shows that
  // repeated sendings don't store it twice.
  await waitFor(async () => {
    await world.store.dispatch(sendOfflineAnswers());
    expect([answersAtService().length, listOfflineAnswers(owner).length]).toEqual([1, 0]);
  });
});

test('an answer that could not be sent can be changed, and counts as given once the learner has left', async () => {
  const { user, router } = await play(ESSAY);
  for (const choice of await screen.findAllByRole('radio', { name: 'Verdadeiro' })) await user.click(choice);
  await user.click(confirmButton());
  await user.click(within(await screen.findByRole('alertdialog')).getByRole('button'));
  await user.type(await screen.findByRole('textbox'), 'Torrei demais');
  // One request uses this fault up. It makes the answer wait on the device, where the next
  // keystroke finds it.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await user.click(confirmButton());
  await waitFor(() => expect(keptAnswers()).toHaveLength(1));
  // One more character turns the waiting answer back into a draft, so the device must drop the old
  // text; otherwise `Torrei demais` could be sent without the full stop.
  await user.type(screen.getByRole('textbox'), '.');
  expect(keptAnswers()).toEqual([]);
  // Unlike the single fault above, this one lasts, so the answer is still unsent when the learner
  // comes back.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', drop: true, times: 99 });
  await user.click(confirmButton());
  await waitFor(() => expect(confirmButton().textContent).toBe('Confirmar'));

  const address = router.state.location.pathname;
  await router.navigate('/competition/201/track/20102');
  await screen.findByRole('heading', { name: 'Trilha' });
  await router.navigate(address);
  // After leaving, the waiting answer counts as given: its text is shown but locked, although the
  // service doesn't have it yet.
  expect(await screen.findByRole('textbox')).toMatchObject({ value: 'Torrei demais.', disabled: true });
  // Confirm stays usable on a locked answer and tries to send it again. A further failure must not
  // unlock the text.
  await user.click(confirmButton());
  await waitFor(() => expect(confirmButton().textContent).toBe('Confirmar'));
  expect(screen.getByRole('textbox')).toHaveProperty('disabled', true);
  world.sandbox.faults.clear();
  await user.click(confirmButton());
  // Takes the last answer, because the one to the statements was stored before the essay.
  await waitFor(() => expect(answersAtService(ESSAY).at(-1)?.text).toBe('Torrei demais.'));
  expect(keptAnswers()).toEqual([]);
});

test('answers that the service refuses each time stay open to change, and the module continues behind them', async () => {
  const { user, router } = await play(ESSAY);
  const address = router.state.location.pathname;
  const comeBack = async () => {
    await router.navigate('/competition/201/track/20102');
    await screen.findByRole('heading', { name: 'Trilha' });
    await router.navigate(address);
  };
  // The service refuses these requests with status 400. In contrast to the dropped requests of the
  // test above, the answers stay open to change after the learner has left.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 400, times: 99 });
  for (const choice of await screen.findAllByRole('radio', { name: 'Verdadeiro' })) await user.click(choice);
  await user.click(confirmButton());
  await waitFor(() => expect(notices()).toHaveLength(1));
  await comeBack();
  await user.type(await screen.findByRole('textbox'), 'Torrei <b');
  await user.click(confirmButton());
  // Two answers wait now: the one to the statements and the essay. The refused first answer hasn't
  // kept the learner from the second activity.
  await waitFor(() => expect(keptAnswers()).toHaveLength(2));
  await comeBack();
  const [said] = await screen.findAllByRole('radio', { name: 'Verdadeiro' });
  // Opens at the first activity again, with its choice still made and open to change. `Próximo`
  // then leads past it without confirming.
  expect(said).toMatchObject({ checked: true, disabled: false });
  await user.click(screen.getByRole('button', { name: 'Próximo' }));
  expect(await screen.findByRole('textbox')).toMatchObject({ value: 'Torrei <b', disabled: false });

  // Two backspaces take `<b` away from `Torrei <b`, and `bem` completes the text to `Torrei bem`.
  await user.type(screen.getByRole('textbox'), '{Backspace}{Backspace}bem');
  world.sandbox.faults.clear();
  await user.click(confirmButton());
  await waitFor(() => expect(keptAnswers()).toEqual([]));
  // Confirming the essay also gets the refused answer to the statements sent. It arrives second,
  // so the order here is the reverse of the order in the module.
  expect(answersAtService(ESSAY).map(({ text }) => text)).toEqual(['Torrei bem', expect.any(String)]);
});

test.each([
  { outcome: 'can be confirmed if that fails', status: 500, stored: 'Torrei bem' },
  { outcome: 'shows what the service has if that succeeds', stored: 'Torrei' },
])('an answer that is changed while it is being sent again $outcome', async ({ status, stored }) => {
  const { round } = place(ESSAY);
  // Removes the statements, so that the module begins with the essay and can hold no more than one
  // answer.
  round.activities = round.activities.slice(1);
  const { user, router } = await play(ESSAY);
  const address = router.state.location.pathname;
  await user.type(await screen.findByRole('textbox'), 'Torrei');
  // Two failures are needed: one for Confirm, and one for the sending that follows when the
  // learner opens the track. The number of notices shows that each has happened.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500, times: 2 });
  await user.click(confirmButton());
  await waitFor(() => expect(notices()).toHaveLength(1));
  await router.navigate('/competition/201/track/20102');
  await waitFor(() => expect(notices()).toHaveLength(2));
  // Holds the third request, which sends `Torrei` again. In the second row `status` is undefined,
  // so the request succeeds once it is released.
  const again = world.sandbox.faults.hold('GET /ws/setAnswers.aspx', { status });
  await router.navigate(address);
  await user.type(await screen.findByRole('textbox'), ' bem');
  await user.click(confirmButton());
  // The button shows that the earlier sending is still under way, although the text on the screen
  // has become `Torrei bem`.
  expect(confirmButton().textContent).toBe('Enviando...');
  await again.release();
  if (status) {
    await waitFor(() => expect(confirmButton().textContent).toBe('Confirmar'));
    await user.click(confirmButton());
  }
  // If the held request fails, the second Confirm stores `Torrei bem`. If it succeeds, `Torrei` is
  // the stored answer, and the field must go back to it, because a later text doesn't replace an
  // answer that counts.
  await waitFor(() => expect(answersAtService(ESSAY)).toMatchObject([{ text: stored }]));
  await waitFor(() => expect(screen.getByRole('textbox')).toMatchObject({ value: stored, disabled: true }));
  expect(keptAnswers()).toEqual([]);
});

test.each([
  { outcome: 'stays if sending fails because people leave the page', seconds: 0, kept: 1 },
  { outcome: 'is a draft if sending fails after people have chosen to stay', seconds: 1.2, kept: 0 },
])('a confirmed answer that people change while it is being sent $outcome', async ({ seconds, kept }) => {
  const { user } = await play(FREE_ORDER);
  await user.click(await screen.findByLabelText('Ele perde água'));
  // The reply stays open until `release()`, so the learner can change the choice while the
  // confirmed answer is on its way.
  const reply = world.sandbox.faults.hold('GET /ws/setAnswers.aspx', { status: 500 });
  await user.click(confirmButton());
  await user.click(screen.getByLabelText('Ele estala'));
  // Comes before `beforeunload`, so that timers started by that event are faked and `skip` can
  // move them.
  fakeTimers();
  window.dispatchEvent(new Event('beforeunload'));
  // With 0 seconds the failure follows `beforeunload` at once, as when the page is closing, and
  // the confirmed answer is kept. After 1.2 seconds the page is evidently still open, so the
  // changed entry is a draft and nothing is kept.
  await skip(seconds);
  await reply.release();
  await waitFor(() => expect(notices()).toHaveLength(1));
  // Leaves time for a late write or removal, so that the count below is the final one.
  await delay(50);
  expect(keptAnswers()).toHaveLength(kept);
});

test('Confirm sends the draft on the screen, not the refused answer that still waits', async () => {
  const { user, router } = await play(FREE_ORDER);
  const address = router.state.location.pathname;
  await user.click(await screen.findByLabelText('Ele perde água'));
  // Three requests fail: Confirm's, the one after opening the track, and the one after coming
  // back. The fourth, from the second Confirm, reaches the service. The delay leaves time to
  // change the choice before the first failure.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', delay: 300, status: 500, times: 3 });
  await user.click(confirmButton());
  await user.click(screen.getByLabelText('Ele estala'));
  // Makes the device keep the confirmed answer although the screen already shows another choice,
  // as in the test above.
  window.dispatchEvent(new Event('beforeunload'));
  await waitFor(() => expect(notices()).toHaveLength(1));
  await router.navigate('/competition/201/track/20102');
  await waitFor(() => expect(notices()).toHaveLength(2));
  await router.navigate(address);
  expect(await screen.findByLabelText('Ele estala')).toMatchObject({ checked: true, disabled: false });
  // Waits until the sending that began on return has failed, too. Until then, Confirm would meet a
  // request that is still under way.
  await waitFor(() => expect(confirmButton().textContent).toBe('Confirmar'));
  const [{ xmlData = '' } = {}] = keptAnswers();
  await user.click(confirmButton());
  await waitFor(() => expect(answersAtService(FREE_ORDER)).toHaveLength(1));
  expect(answersAtService(FREE_ORDER)[0]!.text).not.toBe(xmlData);
});

test('an answer that the service has stored, though its reply was lost, counts once', async () => {
  const { user, router } = await play(FIVE_QUESTIONS);
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  // The service stores the answer, but its reply doesn't arrive. The device must treat this as a
  // failure, so for a while both places have the answer: `[1, 1]`.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', lose: true });
  await user.click(confirmButton());
  await waitFor(() => expect(notices()).toHaveLength(1));
  expect([keptAnswers().length, answersAtService().length]).toEqual([1, 1]);
  await router.navigate('/competition/201/track/20101');
  await screen.findByRole('heading', { name: 'Trilha' });
  // Opening the track sends the waiting answer again. The service has it already, and the learner
  // is told of a success.
  await waitFor(() => expect(notices()).toEqual(['Respostas enviadas com sucesso']));
  // The repeated answer must not be taken for a second one, which would bring up the alert that
  // the first answer counts.
  expect(world.store.getState().ui.alert).toBeNull();
  expect(keptAnswers()).toEqual([]);
  expect(answersAtService()).toHaveLength(1);
});

test('a module with a fixed order continues behind the answer that could not be sent', async () => {
  const { user, router } = await play(FIVE_QUESTIONS);
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await user.click(confirmButton());
  await waitFor(() => expect(keptAnswers()).toHaveLength(1));
  const address = router.state.location.pathname;
  await router.navigate('/competition/201/track/20101');
  await screen.findByRole('heading', { name: 'Trilha' });
  await router.navigate(address);
  // The module opens at the second activity, because the waiting answer to the first one counts as
  // given.
  await user.click(await screen.findByLabelText('Nasceu no Brasil'));
  await user.click(confirmButton());
  // Both answers must have arrived by now, whichever request took the waiting one along.
  await waitFor(() => expect(answersAtService()).toHaveLength(2));
  expect(world.store.getState().ui.alert).toBeNull();
  expect(keptAnswers()).toEqual([]);
});

test('a module that loads again keeps the learner at their activity with their entries', async () => {
  const { user } = await play(FIVE_QUESTIONS);
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  await user.click(confirmButton());
  await user.click(within(await screen.findByRole('alertdialog')).getByRole('button'));
  const choice = await screen.findByLabelText('Nasceu no Brasil');
  await user.click(choice);
  // Loads the module again while a choice is made but not confirmed. The same input element must
  // survive, as a new one would lose the choice.
  await act(() => world.store.dispatch(reloadData('competitionRound')));
  expect(screen.getByLabelText('Nasceu no Brasil')).toBe(choice);
  expect(choice).toHaveProperty('checked', true);
});

/**
 * Returns the sandbox's own objects, so changing `round`, `track` or `environment` changes what
 * the service answers next. Tests further up can use this constant, because their bodies run after
 * the whole module has been evaluated.
 */
const place = (roundId: number) => findRound(world.sandbox.world.instances[0]!, roundId);
/**
 * Finds the alert by its accessible name, and expects exactly one button in it: `getByRole` throws
 * if there are several.
 */
const closeAlert = async (user: UserEvent, text: RegExp) =>
  user.click(within(await screen.findByRole('alertdialog', { name: text })).getByRole('button'));

test('the first of two answers counts, and the learner who gave the second one is told', async () => {
  const { user } = await play(FIVE_QUESTIONS);
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  const { round } = place(FIVE_QUESTIONS);
  const { alternatives } = world.sandbox.world.instances[0]!.activities.find(
    ({ activity_id }) => activity_id === round.activities[0]!.activity_id,
  )!;
  // Needs another alternative than the one on the screen, so that the stored answer and the
  // learner's own differ.
  const other = alternatives.find(({ text }) => text !== 'O fruto amadurece devagar')!;
  // Puts an answer straight into the attempt, as if the learner had given it elsewhere. The page
  // doesn't know of it until its own answer arrives second.
  attemptAtService(FIVE_QUESTIONS)!.answers.push({
    ...{ activity_id: round.activities[0]!.activity_id, text: `${other.alternative_id}=true;` },
    ...{ answered_at: new Date().toISOString(), is_late: false, share: 0, feedback: '' },
  });
  await user.click(confirmButton());
  await closeAlert(user, /Vale a primeira resposta/);
});

test('a learner whose attempt was deleted begins a new one', async () => {
  const { user } = await play(FIVE_QUESTIONS);
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  const instance = world.sandbox.world.instances[0]!;
  const deleted = attemptAtService(FIVE_QUESTIONS);
  // Deletes the attempt at the service while the page still shows it, so the next answer belongs
  // to no attempt.
  instance.attempts = instance.attempts.filter((attempt) => attempt !== deleted);
  await user.click(confirmButton());
  await screen.findByRole('alertdialog');
  // The introduction to the new attempt must not open together with the alert. It follows once the
  // alert is closed.
  expect(screen.queryByRole('dialog')).toBeNull();
  await closeAlert(user, /foi removida/);
  await user.click(await screen.findByRole('button', { name: 'Iniciar módulo' }));
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  await user.click(confirmButton());
  // `answersAtService` reads the latest attempt, which is the new one. It has the answer given
  // after the restart and nothing from the deleted attempt.
  await waitFor(() => expect(answersAtService()).toHaveLength(1));
});

test('a learner is told once about an activity that was deleted meanwhile, and continues with the others', async () => {
  const { user, router } = await play(FIVE_QUESTIONS);
  const { round, track } = place(FIVE_QUESTIONS);
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  // Removes the first activity at the service while the learner is answering it. The module
  // remains, so the learner goes on to the second.
  round.activities.shift();
  await user.click(confirmButton());
  await closeAlert(user, /foi removida/);
  await user.click(await screen.findByLabelText('Nasceu no Brasil'));

  // This time the module itself is removed. There is nothing left to continue with, so closing the
  // alert leads to the track.
  track.rounds = track.rounds.filter((other) => other !== round);
  await user.click(confirmButton());
  await closeAlert(user, /foi removida/);
  expect(router.state.location.pathname).toBe('/competition/201/track/20101');
  // Refused answers must not stay on the device, where they would be sent again and again without
  // a place to count.
  expect(keptAnswers()).toEqual([]);
});

test('a learner who is taken out of the track while playing comes to the track', async () => {
  const { user, router } = await play(FIVE_QUESTIONS);
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  // Takes the learner out of the tracks but leaves the module in place. The learner sees the same
  // alert as after a deletion.
  place(FIVE_QUESTIONS).environment.members.find(({ user_id }) => user_id === 101)!.tracks = [];
  await user.click(confirmButton());
  await closeAlert(user, /foi removida/);
  expect(router.state.location.pathname).toBe('/competition/201/track/20101');
  expect(keptAnswers()).toEqual([]);
});

test('a text that does not count is shown to copy, and is still there if its activity comes back', async () => {
  const { round } = place(ESSAY);
  const [, essay] = round.activities;
  round.activities = [essay!];
  const { user, router } = await play(ESSAY);
  await user.type(await screen.findByRole('textbox'), 'Torrei demais');
  // Empties the module only after the text has been typed, so the service no longer knows the
  // activity that is being confirmed.
  round.activities = [];
  await user.click(confirmButton());
  const refusal = within(await screen.findByRole('alertdialog', { name: /foi removida/ }));
  // A long text would be a loss to the learner, so the alert repeats it in a field from which it
  // can be copied.
  expect(refusal.getByRole('textbox')).toHaveProperty('value', 'Torrei demais');
  await user.click(refusal.getByRole('button'));

  // Brings the same activity back. The text must reappear in its field, although its answer was
  // refused.
  round.activities = [essay!];
  const address = router.state.location.pathname;
  await router.navigate('/competition/201/track/20102');
  await screen.findByRole('heading', { name: 'Trilha' });
  await router.navigate(address);
  expect(await screen.findByRole('textbox')).toHaveProperty('value', 'Torrei demais');
});

test('the only activity of a module disappears once it is deleted', async () => {
  const { round } = place(FIVE_QUESTIONS);
  // Keeps only the first activity, so that its deletion leaves the module empty.
  round.activities.length = 1;
  const { user } = await play(FIVE_QUESTIONS);
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  round.activities = [];
  await user.click(confirmButton());
  await closeAlert(user, /foi removida/);
  await screen.findByText('Este módulo ainda não possui atividades.');
});

test.each([
  { who: 'comes too early', roundId: 2010212, says: /^Ainda não está disponível\. Começa em \d/ },
  { who: 'is exempt', roundId: 2010211, says: 'Você tem dispensa deste módulo' },
  { who: 'has an address from before it was deleted', roundId: 2010299, says: 'Este módulo foi removido.' },
  { who: 'may not look back at what they have finished', roundId: DONE, says: /não pode revê-lo/ },
])('a learner who $who is told so in the module, and led back', async ({ roundId, says }) => {
  // Set for all rows, but it concerns only the last one, which opens `DONE`.
  place(DONE).round.allow_review_after_finishing_mission = false;
  const { user, router } = await play(roundId);
  // Searches within the message's own status area, so that a `Voltar` elsewhere on the page can't
  // be clicked instead.
  const message = within((await screen.findByText(says)).closest('[role="status"]')!);
  await user.click(message.getByRole('button', { name: 'Voltar' }));
  // Accepts the environment's page as well as the tracks 20101 and 20102.
  expect(router.state.location.pathname).toMatch(/^\/competition\/201(\/track\/2010[12])?$/);
});

test('the address of a module that is a link opens the linked module', async () => {
  const { router } = await play(LINK);
  // The slash at the end of the pattern requires that the address continues after the module's id.
  await waitFor(() =>
    expect(router.state.location.pathname).toMatch(/^\/competition\/203\/round\/2030101\//),
  );
  await screen.findByText('O que usar para descarregar o torrador?');
});

test('a module that requires a challenge asks for it at its own address, too', async () => {
  // Changed before the module opens, so that the page learns of the requirement with its first
  // response.
  place(DUEL).round.challenge.is_challenge_required = true;
  const { user } = await play(DUEL);
  await user.click(await screen.findByRole('button', { name: 'Desafiar um colega' }));
  await user.type(await screen.findByPlaceholderText('Digite o nome de um colega'), 'toma');
  await user.click(await screen.findByText(/^Tomás/));
  // Choosing a colleague isn't enough: the module can't be started until the challenge has been
  // sent.
  expect(screen.queryByRole('button', { name: 'Iniciar módulo' })).toBeNull();
  await user.click(screen.getByRole('button', { name: 'Enviar desafio' }));
  await user.click(await screen.findByRole('button', { name: 'Iniciar módulo' }));
  await screen.findByTestId('Activity__Confirm');
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('a module that ends with an answer from the device shows its result', async () => {
  const { round } = place(TIMED);
  // With a single activity, the one answer that waits on the device is also the one that ends the
  // module.
  round.activities.length = 1;
  // Without permission to look back, the finished module can't show its activities, so the result
  // has to appear instead.
  round.allow_review_after_finishing_mission = false;
  const { user, router } = await playTimedRound(world, TIMED);
  await user.click(await screen.findByLabelText('A temperatura do grão ao longo do tempo'));
  setOnline(false);
  await user.click(confirmButton());
  await waitFor(() => expect(keptAnswers()).toHaveLength(1));
  const address = router.state.location.pathname;
  await router.navigate('/competition/201/track/20102');
  // Waits until the store has let go of the module. Otherwise the return below might find the old
  // state instead of loading the module.
  await waitFor(() => expect(selectCurrentRound(world.store.getState()).roundId).toBeUndefined());

  setOnline(true);
  // The delay keeps the answer on its way while the module opens. The sending isn't awaited for
  // the same reason.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', delay: 300 });
  world.store.dispatch(sendOfflineAnswers());
  await router.navigate(address);
  const result = await screen.findByRole('dialog', { name: /Módulo concluído!/ });
  await within(result).findByText('Aprovado');
});

test('the activities of an attempt that has ended can be looked at, but not answered', async () => {
  const now = new Date().toISOString();
  // Turns the waiting try into one that has begun, ended and failed, without playing it.
  Object.assign(giveWaitingTry(world, ESSAY), { started_at: now, ended_at: now, status_id: 'reprovado' });
  // Allows a single attempt. With a second one, the module would offer a further try instead of
  // showing the ended one.
  const attempts = [{ percentage_of_score: 100, release_period_in_days: 0 }];
  Object.assign(place(ESSAY).round, { attempts, allow_review_after_finishing_mission: true });
  const { user } = await play(ESSAY);
  const [radio] = await screen.findAllByRole('radio');
  expect(radio).toHaveProperty('disabled', true);
  await user.click(screen.getByRole('button', { name: 'Próximo' }));
  expect(await screen.findByRole('textbox')).toHaveProperty('disabled', true);
  // Confirm must be absent, not just disabled, as an ended attempt takes no more answers.
  expect(screen.queryByTestId('Activity__Confirm')).toBeNull();
  await screen.findByText('Esta tentativa terminou');
});

test('a further try is offered first, and its time runs from when the learner starts it', async () => {
  const { user, router } = await playTimedRound(world, TIMED);
  await screen.findAllByRole('radio');
  // Ends the first attempt as failed directly at the service. The module allows two, so the next
  // visit offers the second.
  Object.assign(attemptAtService(TIMED)!, { ended_at: new Date().toISOString(), status_id: 'reprovado' });
  const address = router.state.location.pathname;
  // Declines the try in the first round and starts it in the second. Seeing it unstarted again in
  // the second round proves that looking at the introduction and declining it costs no time.
  for (const choice of ['Voltar', 'Iniciar módulo']) {
    await router.navigate('/competition/201/track/20102');
    await screen.findByRole('heading', { name: 'Trilha' });
    await router.navigate(address);
    const intro = await screen.findByRole('dialog', { name: 'Curvas de torra' });
    within(intro).getByText('Tentativa 2 de 2');
    within(intro).getByText('05:00 minutos');
    expect(attemptAtService(TIMED)?.started_at).toBeNull();
    await user.click(within(intro).getByRole('button', { name: choice }));
  }
  await screen.findAllByRole('radio');
  const { attempt_id, started_at } = attemptAtService(TIMED)!;
  expect(started_at).not.toBeNull();
  // The address must end with the id of the new attempt, although the learner came by the address
  // of the first one.
  await waitFor(() => expect(router.state.location.pathname).toMatch(new RegExp(`/${TIMED}/${attempt_id}$`)));
});

test('Back leads away from a further try that the learner has declined', async () => {
  const { user, router } = await playTimedRound(world, TIMED);
  await screen.findAllByRole('radio');
  Object.assign(attemptAtService(TIMED)!, { ended_at: new Date().toISOString(), status_id: 'reprovado' });
  const address = router.state.location.pathname;
  await router.navigate('/competition/201/track/20102');
  await screen.findByRole('heading', { name: 'Trilha' });
  await router.navigate(address);
  const intro = await screen.findByRole('dialog', { name: 'Curvas de torra' });
  await user.click(within(intro).getByRole('button', { name: 'Voltar' }));
  await screen.findByRole('heading', { name: 'Trilha' });
  // If declining left the module's address in the history, Back would lead to the introduction
  // again instead of the track.
  await router.navigate(-1);
  expect(router.state.location.pathname).toBe('/competition/201/track/20102');
});

test('a further try that could not start is offered again with its full time', async () => {
  const { user, router } = await playTimedRound(world, TIMED);
  await screen.findAllByRole('radio');
  Object.assign(attemptAtService(TIMED)!, { ended_at: new Date().toISOString(), status_id: 'reprovado' });
  const address = router.state.location.pathname;
  await router.navigate('/competition/201/track/20102');
  await screen.findByRole('heading', { name: 'Trilha' });
  await router.navigate(address);
  const begin = () => screen.findByRole('button', { name: 'Iniciar módulo' });
  // Waits for the introduction before the fault is added. Otherwise the request that loads the
  // introduction would use the fault up, and starting would succeed.
  await begin();
  // Lets a minute pass at the service. A try that had begun when it was offered would have lost
  // that minute of its five.
  world.sandbox.clock.advance(60_000);
  world.sandbox.faults.add({ on: 'GET /ws/getRound.aspx', status: 500 });
  await user.click(await begin());
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
  // The failed start must leave the attempt unstarted, because its time would run while the
  // learner can't see any activity.
  expect(attemptAtService(TIMED)?.started_at).toBeNull();
  await user.click(await begin());
  await screen.findAllByRole('radio');
  expect(attemptAtService(TIMED)?.started_at).not.toBeNull();
});

/** Simulates that another tab has sent an answer. */
async function hearAnswerElsewhere() {
  // Browsers send `storage` events to other tabs, not to the one that made the change, so the test
  // sends it by hand. A value that becomes null means that the last waiting answer is gone.
  window.dispatchEvent(
    new StorageEvent('storage', { key: 'answer', oldValue: '{"1_1":{}}', newValue: null }),
  );
  // Leaves time for the reaction. Tests that expect no reaction need this time as well.
  await delay(200);
}

test('after an answer in another tab, an attempt in play loads again, but none starts by itself', async () => {
  const { round } = place(TIMED);
  // With two activities, the answer from the other tab leaves exactly one for this tab, which then
  // ends the module.
  round.activities.length = 2;
  const { user, router } = await play(TIMED);
  const start = await screen.findByRole('button', { name: 'Iniciar módulo' });
  await hearAnswerElsewhere();
  // The module is still showing its introduction. Loading it again here must not start the attempt
  // and its time.
  expect(attemptAtService(TIMED)!.started_at).toBeNull();

  await user.click(start);
  // The attempt's id at the end of the address shows that the attempt is in play, so the next
  // event may load it again.
  await waitFor(() => expect(router.state.location.pathname).toMatch(/round\/\d+\/\d+$/));
  await act(async () => undefined);
  const attempt = attemptAtService(TIMED)!;
  fakeTimers();
  // Stores the other tab's answer before the event is sent, so that the reload finds it.
  attempt.answers.push({
    ...{ activity_id: round.activities[0]!.activity_id, text: '', answered_at: new Date().toISOString() },
    ...{ is_late: false, share: 0, feedback: '' },
  });
  await hearAnswerElsewhere();
  await screen.findByText('1 de 2 atividades concluídas');

  await user.click((await screen.findAllByRole('radio')).at(-1)!);
  // Confirm is locked for a moment after an activity appears without the learner's doing, so the
  // test skips that time.
  await skip(2);
  await user.click(confirmButton());
  await user.click(within(await screen.findByRole('alertdialog')).getByRole('button'));
  await screen.findByRole('dialog', { name: /Módulo concluído!/ });
  await hearAnswerElsewhere();
  // Compares the attempt itself: `attemptAtService` returns the latest one, so a second attempt
  // begun by the event would be found here.
  expect(attemptAtService(TIMED)).toBe(attempt);
});

test('an answer that a page has reported by itself can be sent by Confirm if its request failed', async () => {
  // Comes before the module opens, because each page holds Confirm back for a moment, and
  // `skip(1)` has to move those timers.
  fakeTimers();
  const { user } = await play(PAGES);
  for (const page of [/Três coisas/, /Da moagem à xícara/]) {
    await screen.findByText(page);
    await skip(1);
    await user.click(confirmButton());
  }
  const frame = await screen.findByTitle<HTMLIFrameElement>('Ponto do leite');
  // The page starts listening to messages from the frame only a moment after the frame appears.
  await act(async () => undefined);
  // Fails the request that the page sends by itself, so the reported answer stays on the device
  // for Confirm.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  const data = JSON.stringify({ message: 'setAnswer', param: { score: 80 } });
  // The message carries the frame's own origin and window, as a real message from the framed page
  // would.
  const { origin } = new URL(frame.src);
  window.dispatchEvent(new MessageEvent('message', { data, origin, source: frame.contentWindow }));
  await waitFor(() => expect(keptAnswers()).toHaveLength(1));
  await user.click(confirmButton());
  // Pages that are only read store an empty text, and the framed page stores its score, so the
  // three answers are two empty texts and `80`.
  await waitFor(() => expect(answersAtService(PAGES).map(({ text }) => text)).toEqual(['', '', '80']));
});

test('after an activity that ends by itself, the next one can only be confirmed once people have seen it', async () => {
  // Puts the activity in front of the five others. Order 0 makes it the first one that the learner
  // meets.
  place(FIVE_QUESTIONS).round.activities.unshift({ activity_id: IN_PERSON, order: 0, weight: 1 });
  const { user } = await play(FIVE_QUESTIONS);
  // Has to come before the click that ends the first activity, because that is when the next one
  // appears and its lock begins.
  fakeTimers();
  await user.click(await screen.findByTestId('ExternalActivity__Access'));
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  await skip(1);
  // Still locked after one second, and open after the second `skip(1)`. The lock uses
  // `aria-disabled`, because a button with `disabled` would lose its place in the tab order.
  expect(confirmButton().getAttribute('aria-disabled')).toBe('true');
  // A learner who presses Tab meanwhile must not skip the button.
  expect(confirmButton().tabIndex).toBe(0);
  await skip(1);
  await user.click(confirmButton());
  await user.click(within(await screen.findByRole('alertdialog')).getByRole('button'));

  await user.click(await screen.findByLabelText('Nasceu no Brasil'));
  await user.click(confirmButton());
  // Counts the confirmed presence and the two answers that followed it.
  await waitFor(() => expect(answersAtService()).toHaveLength(3));
});

test('a state saved while leaving belongs to its attempt, and is restored on the next visit', async () => {
  const page = ACTIVITY_TYPES.informativo!;
  const started: unknown[] = [];
  // A small player that notes the saved state it starts with, and saves a new one when it is
  // removed from the page. That is the moment of leaving, when the application may already have
  // moved on to another page.
  function Film({ activity, getLocation, onActivitySaveLocation }: ActivityPlayerProps) {
    // biome-ignore lint/correctness/useExhaustiveDependencies: from its start to its end
    useEffect(() => {
      started.push(getLocation());
      return () => void onActivitySaveLocation(activity, `${started.length} min`);
    }, []);
    return <h2>Filme</h2>;
  }
  ACTIVITY_TYPES.informativo = { ...page, Player: Film };
  const { router } = await play(PAGES);
  await screen.findByRole('heading', { name: 'Filme' });
  const address = router.state.location.pathname;
  await router.navigate('/competition/201/track/20103');
  // On the first visit `started` has one entry, so the player saves `1 min` as it closes. The text
  // must arrive at the attempt under the activity's id.
  await waitFor(() => expect(attemptAtService(PAGES)?.locations).toMatchObject({ 32001: '1 min' }));
  await router.navigate(address);
  await screen.findByRole('heading', { name: 'Filme' });
  ACTIVITY_TYPES.informativo = page;
  // The first visit starts without a saved state, the second with the one from the first.
  expect(started).toEqual([undefined, '1 min']);
});

test('a late reply to one module doesn’t change the module that was opened after it', async () => {
  const { user, router } = await play(FIVE_QUESTIONS);
  await user.click(await screen.findByLabelText('O fruto amadurece devagar'));
  // Held without a status, so the answer succeeds, but only after the learner has opened another
  // module.
  const sending = world.sandbox.faults.hold('GET /ws/setAnswers.aspx');
  await user.click(confirmButton());
  await router.navigate(`/competition/201/round/${DONE}`);
  await screen.findByRole('heading', { name: 'Da flor ao fruto' });
  await sending.release();
  expect(answersAtService()).toHaveLength(1);
  // Gives the late reply time to do harm. Then the other module must still be shown, without a
  // dialog that belongs to the first.
  await new Promise((resolve) => setTimeout(resolve, 50));
  screen.getByRole('heading', { name: 'Da flor ao fruto' });
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('by keyboard, the menu of activities keeps the focus, returns it, and opens the chosen activity', async () => {
  const { user } = await play(FREE_ORDER);
  const opener = await screen.findByRole('button', { name: 'Ver pontuação' });
  await user.click(opener);
  const menu = screen.getByRole('dialog', { name: 'Ver pontuação' });
  // Moves backwards, the direction in which the focus could most easily slip out of the menu to
  // the page before it.
  await user.tab({ shift: true });
  expect(menu.contains(document.activeElement)).toBe(true);
  await user.keyboard('{Escape}');
  expect(document.activeElement).toBe(opener);

  await user.click(opener);
  // Uses the element found before the menu was closed, so the menu has to keep its element when it
  // opens again.
  within(menu).getByRole('button', { name: /^3/ }).focus();
  await user.keyboard('{Enter}');
  expect(screen.queryByRole('dialog')).toBeNull();
  // After a choice, the focus goes to the chosen activity and not back to the opener, as it does
  // after Escape. The `\S` requires that the activity's label has a title after the colon.
  expect(document.activeElement).toBe(screen.getByRole('group', { name: /^Atividade 3 de 5: \S/ }));
});

test('a module that has to wait for another one says so and leads back', async () => {
  const { user, router } = await play(WAITING);
  await user.click(
    within(await screen.findByRole('alertdialog', { name: /Curvas de torra/ })).getByRole('button'),
  );
  // Closing the alert leads to the module's own track, since the module can't be played yet.
  expect(router.state.location.pathname).toBe('/competition/201/track/20102');
  expect(screen.queryByRole('alertdialog')).toBeNull();

  // Back opens the module again, with the alert that another module must be done first. The alert must also
  // close when people leave by another address.
  await router.navigate(-1);
  await screen.findByRole('alertdialog');
  await router.navigate('/competition/201/track/20101');
  await waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull());
});

test('a try does not begin while its module has to wait for another one', async () => {
  const attempt = giveWaitingTry(world, WAITING);
  const { user, router } = await play(WAITING);
  const alert = await screen.findByRole('alertdialog', { name: /Curvas de torra/ });
  // Learners take a moment to read the alert.
  await delay(1000);
  await user.click(within(alert).getByRole('button'));
  expect(router.state.location.pathname).toBe('/competition/201/track/20102');
  // Leaves time for a request that would start the try late, for example one sent while leaving.
  await delay(200);
  expect(attempt.started_at).toBeNull();
});

test('another learning system is told about the end together with the last answer, before the window can close', async () => {
  const host = { postMessage: vi.fn() };
  // Makes the page believe that another window has opened it. Messages to that window end up in
  // the spy.
  vi.stubGlobal('opener', host);
  const { track, environment } = place(LAST_OF_ITS_ENVIRONMENT);
  // Keeps one module in the track, so that a single answer completes the environment.
  track.rounds.length = 1;
  const withoutModules = { ...track.record, track_id: 20799, order: 99, is_main: false };
  // Adds a track without modules. It has nothing to complete, so it must neither hold up the
  // message nor be missing from it.
  environment.tracks.push({ ...track, record: withoutModules, rounds: [] });
  const { user } = await playRound(world, LAST_OF_ITS_ENVIRONMENT, 'aurora', 'silvia');
  await user.click(await screen.findByLabelText('De doze a dezoito horas'));
  await user.click(confirmButton());
  await waitFor(() => expect(host.postMessage).toHaveBeenCalled());
  const competitionTracks = [{ trackId: '20701' }, { trackId: '20799' }];
  const message = { message: 'onCompetitionCompleted', param: { competitionTracks } };
  // Compares all calls, so exactly one message may be sent. It is a JSON text in which the ids are
  // strings, and it names the empty track 20799, too.
  expect(host.postMessage.mock.calls).toEqual([[JSON.stringify(message), '*']]);
});
