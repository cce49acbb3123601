/*
 * Checks whether an answer that reaches the service after the module's end counts as late, and
 * what the learner is shown. The module's dates are set in the sandbox before it is opened, so
 * that it ends in ten minutes, and passing twelve goes beyond that end. Lateness is read from the
 * answers stored in the sandbox, so it shows the service's verdict and not the page's. The last
 * tests use a device that goes offline and sends its answer afterwards.
 */
import { screen, waitFor, within } from '@testing-library/react';
import type { UserEvent } from '@testing-library/user-event';
import { addMinutes, differenceInSeconds } from 'date-fns';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { NativeShell } from '~/core/device/nativeShell';
import { webServiceRequest } from '~/core/http/httpClients';
import { listOfflineAnswers } from '~/core/round/offlineAnswers';
import { selectIdentity } from '~/core/store/auth';
import { dateText, readDateText } from '../../../sandbox/kit/serviceDates';
import { findRound } from '../../../sandbox/world/rounds';
import { changeSetting } from '../../../sandbox/world/settings';
import { playRound, sendGivenOffline } from '../../../tests/playRound';
import { takeDevice } from '../../../tests/timedDevice';
import { startWorld } from '../../../tests/world';

const FIVE_QUESTIONS = 2010105;
/**
 * In seconds, as the device's methods expect.
 */
const MINUTE = 60;

let world: Awaited<ReturnType<typeof startWorld>>;
let device: ReturnType<typeof takeDevice>;
beforeEach(async () => {
  world = await startWorld();
  device = takeDevice(world);
});
afterEach(async () => {
  device.stop();
  // Some tests set a shell, which must not stay for the next one.
  window.orvaneShell = undefined;
  localStorage.clear();
  await world.close();
});

const choose = async (user: UserEvent, name: string) => user.click(await screen.findByLabelText(name));
/**
 * Does not wait for the button, so a choice must have been found on the page first.
 */
const confirm = (user: UserEvent) => user.click(screen.getByTestId('Activity__Confirm'));

/** Opens a module that began five minutes ago and ends in ten. */
function playUntilSoon() {
  const { round } = findRound(world.sandbox.world.instances[0]!, FIVE_QUESTIONS);
  const now = world.sandbox.clock.now();
  round.start_date = dateText(addMinutes(now, -5));
  round.end_date = dateText(addMinutes(now, 10));
  return playRound(world, FIVE_QUESTIONS);
}

/** Tells for each stored answer whether it came after the module's end. */
const lateness = () =>
  world.sandbox.world.instances[0]!.attempts.findLast(
    ({ round_id, user_id }) => round_id === FIVE_QUESTIONS && user_id === 101,
  )?.answers.map(({ is_late }) => is_late);

test.each([
  { answer: 'unchanged', isLate: false },
  { answer: 'changed after the end', isLate: true },
])(
  'an answer that failed in time and is sent again after the end, $answer, is late: $isLate',
  async (row) => {
    const { user } = await playUntilSoon();
    await choose(user, 'O fruto amadurece devagar');
    // Fails exactly the two confirmations in the loop; the third, after the end, gets through.
    world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500, times: 2 });
    for (const _ of ['first', 'second']) {
      await confirm(user);
      // The button has to be ready again before the next click. The length of 1 also shows that
      // the second failure replaces the kept answer instead of adding another.
      await waitFor(() => {
        expect(listOfflineAnswers(selectIdentity(world.store.getState()))).toHaveLength(1);
        expect(screen.getByTestId('Activity__Confirm').textContent).toBe('Confirmar');
      });
    }
    device.pass(12 * MINUTE);
    // Another choice after the end is a new answer and therefore late, while the unchanged one
    // still counts from when it was first confirmed.
    if (row.isLate) await choose(user, 'Recebe menos chuva');
    await confirm(user);
    await waitFor(() => expect(lateness()).toEqual([row.isLate]));
  },
);

test('an answer that is confirmed before the end, but arrives after it, is in time', async () => {
  const { user } = await playUntilSoon();
  const { round } = findRound(world.sandbox.world.instances[0]!, FIVE_QUESTIONS);
  await choose(user, 'O fruto amadurece devagar');
  // Worked out from the date text that the service uses, so the 30 seconds below hold even if the
  // text is less exact than the clock.
  const secondsLeft = differenceInSeconds(readDateText(round.end_date), world.sandbox.clock.now());
  device.pass(secondsLeft - 30);
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', delay: 500 });
  await confirm(user);
  // Goes from 30 seconds before the end to 30 after it while the answer is still held back.
  device.pass(MINUTE);
  await waitFor(() => expect(lateness()).toEqual([false]));
});

test('an answer after the module’s end is shown as late, in the module and in its track', async () => {
  const { round } = findRound(world.sandbox.world.instances[0]!, FIVE_QUESTIONS);
  // With a single activity, one answer completes the module and brings up the result. The cut has
  // to come before the module is opened.
  round.activities.length = 1;
  const { user } = await playUntilSoon();
  await choose(user, 'O fruto amadurece devagar');
  device.pass(12 * MINUTE);
  await confirm(user);
  const feedback = await screen.findByRole('alertdialog');
  // The feedback is closed first; the result is looked for after that.
  await user.click(within(feedback).getByRole('button'));
  const result = await screen.findByRole('dialog', { name: /Módulo concluído!/ });
  await within(result).findByText('Fora do prazo');
  expect(within(result).queryByText('Aprovado')).toBeNull();
});

test('a module without late answers closes after it has refused one', async () => {
  const [company] = world.sandbox.world.instances;
  // Set before the module is opened, so the refusal comes under this rule from the start.
  changeSetting(company!.settings, 'allow_late_answer', { enabled: false });
  const { user } = await playUntilSoon();
  await choose(user, 'O fruto amadurece devagar');
  device.pass(12 * MINUTE);
  await confirm(user);
  const refusal = await screen.findByRole('alertdialog', { name: /^Não contou/ });
  await user.click(within(refusal).getByRole('button'));
  await screen.findByText(/^Não foi realizado dentro do prazo/);
  // Once the module has closed, no further answer can be confirmed.
  expect(screen.queryByTestId('Activity__Confirm')).toBeNull();
});

// The first two clocks are wrong from the start, before the module is opened. The third is right
// at first and changes only when the device can no longer ask the service.
test.each([
  { clock: 'ten minutes fast', ahead: 10 * MINUTE },
  { clock: 'ten minutes slow', ahead: -10 * MINUTE },
  { clock: 'put ten minutes ahead without a network', ahead: 0, changed: 10 * MINUTE },
])('on a device whose clock is $clock, an answer given in time counts as in time', async (row) => {
  window.orvaneShell = {} as NativeShell;
  device.correctClock(row.ahead);
  const { user } = await playUntilSoon();
  await choose(user, 'O fruto amadurece devagar');
  device.setOnline(false);
  if (row.changed) device.correctClock(row.changed);
  await confirm(user);
  // The next question shows that the answer was accepted offline, before the twelve minutes pass.
  await screen.findByLabelText('Nasceu no Brasil');
  device.pass(12 * MINUTE);
  device.setOnline(true);
  await sendGivenOffline(world);
  // Read without waiting, so sendGivenOffline has to have finished sending by now.
  expect(lateness()).toEqual([false]);
});

test.each([
  { answer: 'sent by it later', isStored: false },
  { answer: 'given at another device meanwhile', isStored: true },
])(
  'a device that was offline leaves the learner at their activity when an answer was $answer',
  async (row) => {
    window.orvaneShell = {} as NativeShell;
    const { user } = await playRound(world, FIVE_QUESTIONS);
    await choose(user, 'O fruto amadurece devagar');
    device.setOnline(false);
    await confirm(user);
    const reached = await screen.findByLabelText('Nasceu no Brasil');
    device.setOnline(true);
    const { getState } = world.store;
    const [answer] = listOfflineAnswers(selectIdentity(getState()));
    if (row.isStored) {
      // Sends the same answer straight to the service, as another device would. The copy kept on
      // this device stays, so the later sending meets an answer that is already stored.
      const params = { ...answer, offline: undefined, returnFormat: 'json' };
      await webServiceRequest({ url: '/setAnswers.aspx', params }, getState);
    }
    await sendGivenOffline(world);
    await waitFor(() => expect(screen.getByText(/1 de 5 atividades/)).toBeTruthy());
    // The kept answer must be gone in both cases, also when the service already had it.
    expect(listOfflineAnswers(selectIdentity(getState()))).toEqual([]);
    // Compares the element itself, so the test also fails if the same question was built anew and
    // the learner's place on the page was lost.
    expect(screen.getByLabelText('Nasceu no Brasil')).toBe(reached);
  },
);
