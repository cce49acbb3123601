/*
 * Plays a module with a five-minute limit on a simulated device and checks that the learner gets
 * the time due, whatever happens to the clock, the network or a slow request. Every case runs
 * through the same test: the sandbox's module is adjusted, the module is opened, something
 * happens, and then the clock or the time-up text is compared along with the answers stored at the
 * service. Order matters within a case: a fault has to be added before the request that it should
 * hold back, and time passes only once the attempt has started.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { delay } from 'es-toolkit';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { dateText } from '../../../sandbox/kit/serviceDates';
import { findRound } from '../../../sandbox/world/rounds';
import { playTimedRound } from '../../../tests/playRound';
import { takeDevice } from '../../../tests/timedDevice';
import { startWorld } from '../../../tests/world';

/** A module of five activities with five minutes and two attempts. */
const TIMED = 2010202;
/**
 * In seconds, the unit in which the device passes time, whereas endsIn counts minutes.
 */
const FIVE_MINUTES = 300;
/** An activity that is answered with a picture. */
const PICTURE = 33_001;
/** An activity that is answered with a text. */
const ESSAY = 32_009;

type Device = ReturnType<typeof takeDevice>;
type Visit = Awaited<ReturnType<typeof playTimedRound>>;

let world: Awaited<ReturnType<typeof startWorld>>;
/**
 * Taken inside the test and not in beforeEach, because its time zone comes from the case.
 */
let device: Device;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(async () => {
  device.stop();
  localStorage.clear();
  await world.close();
});

interface Case {
  what: string;
  /** Id of an activity that replaces the module's first question. */
  asks?: number;
  zone?: string;
  /** Minutes from the start of the attempt to the end of the module. */
  endsIn?: number;
  /** The end of the module also ends every attempt. */
  endsTries?: boolean;
  /**
   * Runs once the clock is shown and the attempt has started. The test awaits it, so it may be
   * synchronous or not.
   */
  happens?: (device: Device, visit: Visit) => unknown;
  /** Seconds left on the clock at the end of the test; undefined if the learner reads that time is up. */
  left?: number;
  /**
   * Answers stored in the attempt at the end of the test; none are expected if this is left out.
   */
  answers?: number;
}

/**
 * Reads the sandbox's own data, not the screen. The test expects exactly one started attempt, so a
 * second one begun by opening the module again would make it fail.
 */
const triesAtService = () =>
  world.sandbox.world.instances[0]!.attempts.filter(
    ({ round_id, user_id, started_at }) => round_id === TIMED && user_id === 101 && started_at,
  );

/**
 * Does not wait for the service's reply, so a case can let time pass while the answer is on its
 * way.
 */
const answer = async ({ user }: Visit) => {
  const [choice] = await screen.findAllByRole('radio');
  await user.click(choice!);
  await user.click(screen.getByTestId('Activity__Confirm'));
};

/** Opens the module again, as after a reload. */
async function comeBack({ router }: Visit) {
  // Has to be read before leaving, because the next navigation changes it.
  const address = router.state.location.pathname;
  await router.navigate('/competition/201/track/20102');
  await router.navigate(address);
}

const cases: Case[] = [
  {
    what: 'an answer is on its way as time runs out',
    async happens(device, visit) {
      // Leaves three seconds. The two that pass after confirming leave about one, which is less
      // than the 2500 ms for which the answer is held back.
      device.pass(FIVE_MINUTES - 3);
      world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', delay: 2500 });
      await answer(visit);
      device.pass(2);
    },
    answers: 1,
  },
  {
    what: 'an answer takes longer than the rest of the time',
    async happens(device, visit) {
      // The answer is confirmed with 30 seconds left, and the 60 that pass next put its arrival
      // about 30 seconds after the end. It must be stored all the same.
      device.pass(FIVE_MINUTES - 30);
      world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', delay: 1500 });
      await answer(visit);
      device.pass(60);
      const word = await screen.findByRole('alertdialog', { name: /No eixo/ });
      await visit.user.click(within(word).getByRole('button'));
    },
    answers: 1,
  },
  {
    what: 'a file is on its way as time runs out',
    asks: PICTURE,
    async happens(device, { user }) {
      await screen.findByText('Escolher arquivo');
      const chooser = document.querySelector<HTMLInputElement>('input[type=file]');
      await user.upload(chooser!, new File(['picture'], 'coracao.jpg', { type: 'image/jpeg' }));
      device.pass(FIVE_MINUTES - 3);
      // Holds back the upload, not the answer. The answer follows the upload, so it is sent when
      // the time has been over for about 57 seconds.
      world.sandbox.faults.add({ on: 'POST /ws/fileUpload/FileUploader.ashx', delay: 2500 });
      await user.click(screen.getByRole('button', { name: 'Enviar' }));
      device.pass(60);
    },
    answers: 1,
  },
  {
    what: 'a text is typed until the end, which the learner can then copy',
    asks: ESSAY,
    async happens(device, { user }) {
      await user.type(await screen.findByRole('textbox'), 'O lote de maio');
      device.pass(FIVE_MINUTES + 1);
      const word = await screen.findByRole('alertdialog', { name: 'Tempo esgotado!' });
      // The case names no answers, so the unsent text may appear in this dialog but must not be
      // stored at the service.
      expect(within(word).getByRole('textbox')).toHaveProperty('value', 'O lote de maio');
    },
  },
  {
    what: 'an answer given without a network can be sent only after the end',
    async happens(device, visit) {
      device.setOnline(false);
      await answer(visit);
      device.pass(FIVE_MINUTES + 60);
      device.setOnline(true);
    },
    answers: 1,
  },
  {
    what: 'the network returns to a module that has closed without one',
    async happens(device, visit) {
      device.setOnline(false);
      await answer(visit);
      device.pass(FIVE_MINUTES + 1);
      // The module has to close while the device is still offline; otherwise this would repeat the
      // case before.
      await screen.findByText(/Tempo esgotado/);
      device.setOnline(true);
    },
    answers: 1,
  },
  {
    what: 'a clock put ten minutes ahead has closed a module without a network',
    async happens(device) {
      device.setOnline(false);
      // 600 seconds are more than the 300 of the attempt, so the offline device takes the time to
      // be over. Back online, all 300 must be there again.
      device.correctClock(600);
      await screen.findByText(/Tempo esgotado/);
      device.setOnline(true);
    },
    left: 300,
  },
  {
    what: 'the clock is ten minutes ahead, and an answer can be sent only after the end',
    async happens(device, visit) {
      device.setOnline(false);
      device.correctClock(600);
      device.setOnline(true);
      // Waits until the clock shows more than four minutes again, so that the wrong device time is
      // corrected before the network goes.
      await waitFor(() =>
        expect(document.querySelector('.ActivityHeader time')?.textContent).toMatch(/04.*5/),
      );
      device.setOnline(false);
      await answer(visit);
      device.pass(FIVE_MINUTES + 1);
      await screen.findByText(/Tempo esgotado/);
      device.setOnline(true);
    },
    answers: 1,
  },
  {
    what: 'an answer is given while the service is asked whether time is up',
    async happens(device, visit) {
      // Keeps the question about the round open for two seconds. The answer falls into this gap,
      // ten seconds after the end, and must be refused, leaving nothing stored.
      world.sandbox.faults.add({ on: 'GET /ws/getRound.aspx', delay: 2000 });
      device.pass(FIVE_MINUTES + 10);
      await answer(visit);
      const word = await screen.findByRole('alertdialog', { name: /^Não contou: “Curva de torra”/ });
      await visit.user.click(within(word).getByRole('button'));
      const result = await screen.findByRole('dialog', { name: /Tempo esgotado!/ });
      expect(result.textContent).toContain('0 de 5 atividades concluídas');
    },
  },
  {
    what: 'the device is an hour east of the service',
    zone: 'America/Noronha',
    endsIn: 62,
    endsTries: true,
    left: 300,
  },
  {
    what: 'the clock is two minutes ahead, and tries end with their module',
    endsIn: 4,
    endsTries: true,
    // The module's end cuts the attempt to 240 seconds. If the fast clock counted, 120 would be
    // left, which is outside the tolerance.
    happens: (device) => device.correctClock(120),
    left: 240,
  },
  { what: 'the device is in Tokyo', zone: 'Asia/Tokyo', endsIn: 2, endsTries: true, left: 120 },
  {
    what: 'the module’s own time ends meanwhile',
    endsIn: 1,
    // The module ended a minute ago, but without endsTries the attempt keeps its own time: 300 -
    // 120 leaves 180, and the answer is stored.
    async happens(device, visit) {
      device.pass(120);
      await answer(visit);
      await screen.findByRole('alertdialog');
    },
    left: 180,
    answers: 1,
  },
  { what: 'the clock is put an hour ahead', happens: (device) => device.correctClock(3600), left: 300 },
  { what: 'the clock is put an hour back', happens: (device) => device.correctClock(-3600), left: 300 },
  { what: 'the device sleeps for two minutes', happens: (device) => device.sleep(120), left: 180 },
  { what: 'the device sleeps for an hour', happens: (device) => device.sleep(3600) },
  {
    what: 'the clock is put four minutes ahead without a network',
    // Offline, the device has only its own clock to go by, so the change costs time: 300 - 240
    // leaves 60.
    happens(device) {
      device.setOnline(false);
      device.correctClock(240);
    },
    left: 60,
  },
  {
    what: 'the network returns after that',
    async happens(device) {
      device.setOnline(false);
      device.correctClock(240);
      // Gives the page more than a second on the changed clock before the network returns and
      // restores the time.
      await delay(1100);
      device.setOnline(true);
    },
    left: 300,
  },
  {
    what: 'the module is opened again offline, two minutes later',
    async happens(device, visit) {
      device.setOnline(false);
      device.pass(120);
      await comeBack(visit);
    },
    left: 180,
  },
  {
    what: 'the module is opened again offline, an hour later',
    async happens(device, visit) {
      device.setOnline(false);
      device.pass(3600);
      await comeBack(visit);
    },
  },
];

test.each(cases)('when $what, an attempt has its full time', async (row) => {
  const { sandbox } = world;
  device = takeDevice(world, row.zone);
  const { round } = findRound(sandbox.world.instances[0]!, TIMED);
  if (row.asks) round.activities[0]!.activity_id = row.asks;
  if (row.endsIn) {
    // For a device an hour east, 62 minutes tell a right reading from a wrong one: taken as local
    // time, the text would leave only 2 minutes instead of the full 5.
    round.end_date = dateText(new Date(sandbox.clock.now().getTime() + row.endsIn * 60_000));
    round.equalize_mission_time_with_round_end_date = Boolean(row.endsTries);
  }
  const visit = await playTimedRound(world, TIMED);
  const clock = () => document.querySelector('.ActivityHeader time')?.getAttribute('datetime');
  // Without this wait, a case could move the time before the attempt has begun.
  await waitFor(() => expect([clock(), triesAtService().length]).toEqual([expect.any(String), 1]));

  await row.happens?.(device, visit);
  await delay(1100);
  // NaN while no clock is shown. NaN is below no limit, so the waitFor that uses it goes on
  // trying.
  const seconds = () => Number(/\d+/.exec(clock() ?? '')?.[0]);
  if (row.left) {
    // Cases whose attempt ends with the module are allowed a minute more, because their time comes
    // from the end date's text.
    await waitFor(() => expect(Math.abs(seconds() - row.left!)).toBeLessThan(row.endsTries ? 66 : 6));
    expect(screen.queryByText(/Tempo esgotado/)).toBeNull();
  } else await screen.findByText(/Tempo esgotado/);

  expect(triesAtService().map(({ answers }) => answers.length)).toEqual([row.answers ?? 0]);
});
