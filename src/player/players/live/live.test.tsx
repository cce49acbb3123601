/*
 * Checks when the button that joins a class is disabled, and what the page does when the class's
 * times fail to load or the reply to joining has no address. Each test gets a fresh world, cuts a
 * module down to one class with a chosen end, plays it and looks at the page. The spy on
 * `window.open` is shared by the tests, so its calls are cleared after each one.
 */
import { screen, waitFor } from '@testing-library/react';
import { addMinutes } from 'date-fns';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { findActivity } from '../../../../sandbox/world/activities';
import { findRound } from '../../../../sandbox/world/rounds';
import { playRound } from '../../../../tests/playRound';
import { takeDevice } from '../../../../tests/timedDevice';
import { startWorld } from '../../../../tests/world';

const ROUND = 2020303;

let world: Awaited<ReturnType<typeof startWorld>>;
const close = vi.fn();
const openWindow = vi.spyOn(window, 'open').mockReturnValue({ close, location: {} } as unknown as Window);
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => {
  vi.clearAllMocks();
  return world.close();
});

const notices = () => world.store.getState().ui.notifications.map(({ message }) => message);

/** Opens a module with a single class that ends in `endsIn` minutes. */
async function openClass(endsIn: number | undefined) {
  const instance = world.sandbox.world.instances[0]!;
  const { round } = findRound(instance, ROUND);
  round.activities = [round.activities[1]!];
  const activity = findActivity(instance, round.activities[0]!.activity_id);
  const now = world.sandbox.clock.now();
  // The end counts from the sandbox's clock, not the device's. `undefined` becomes an empty
  // string, which is the case of a class without an end date.
  const end_date = endsIn === undefined ? '' : addMinutes(now, endsIn).toISOString();
  activity.teams_activity = { start_date: end_date, end_date };
  return playRound(world, ROUND);
}

test.each([
  [1, false],
  [-1, true],
  [undefined, true],
])(
  'a class that ends in %s minutes is closed: %s, also where the clock is an hour fast',
  async (endsIn, isClosed) => {
    const device = takeDevice(world);
    onTestFinished(device.stop);
    // The class ends only a minute from now, so an hour's difference would turn the first case
    // around if the page compared the end with the device's own time.
    device.correctClock(3600);
    await openClass(endsIn);
    const join = await screen.findByRole('button', { name: 'Ingressar na reunião' });
    expect(join.getAttribute('aria-disabled') === 'true').toBe(isClosed);
  },
);

test('a class whose times can’t be loaded can be tried again, and one without an address opens nothing', async () => {
  world.sandbox.faults.add({ on: 'GET /api/*/activities/teams/*', status: 500 });
  const { user } = await openClass(30);
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  const join = await screen.findByRole('button', { name: 'Ingressar na reunião' });
  // Earlier steps may have left notices, so only those added after this point are compared.
  const before = notices().length;

  world.sandbox.faults.add({ on: 'POST /api/*/participants', status: 200, body: { result: {} } });
  await user.click(join);
  await waitFor(() => expect(notices().slice(before)).toEqual([expect.stringContaining('Não foi possível')]));
  expect([openWindow.mock.calls.length, close.mock.calls.length]).toEqual([1, 1]);
});
