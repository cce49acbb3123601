/*
 * Checks both ways of proving attendance, typing a code and scanning one, against a sandbox of the
 * service. Each test gets a fresh world; `attend` trims the round to one activity and opens it,
 * and the tests then compare the notices shown and the answers stored.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { NativeShell } from '~/core/device/nativeShell';
import { findRound } from '../../../../sandbox/world/rounds';
import { playRound } from '../../../../tests/playRound';
import { startWorld } from '../../../../tests/world';

const ROUND = 2020301;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
// Removes the fake shell too, since one left on `window` would make the next test run as if inside
// the native app.
afterEach(() => {
  window.orvaneShell = undefined;
  return world.close();
});

/**
 * Opens a module whose only activity is a class in person. Returns the code that proves attendance, and the
 * answers that the service has received.
 */
async function attend() {
  const { round } = findRound(world.sandbox.world.instances[0]!, ROUND);
  // Keeps just the second activity, which is why its id is read from index 0 further down.
  round.activities = [round.activities[1]!];
  const { user } = await playRound(world, ROUND);
  const enterCode = await screen.findByRole('button', { name: 'Digitar código de confirmação' });
  // A function, so that each poll of `waitFor` reads the attempts as they are at that moment.
  const answers = () =>
    world.sandbox.world.instances[0]!.attempts.filter(
      ({ round_id, user_id }) => round_id === ROUND && user_id === 101,
    ).flatMap((attempt) => attempt.answers.map(({ text }) => text));
  return { user, enterCode, answers, code: String(round.activities[0]!.activity_id) };
}

const notices = () => world.store.getState().ui.notifications.map(({ message }) => message);

test('a typed code is sent with its last digit, and a wrong one is refused', async () => {
  const { user, enterCode, answers, code } = await attend();
  await user.click(enterCode);
  const field = screen.getByRole('spinbutton');
  // Five digits are as long as the code, so the error appears; the sixth digit typed next is
  // refused and the value stays '99999'.
  await user.type(field, '99999');
  expect(screen.getByRole('alert').textContent).toContain('não é válido');
  await user.type(field, '1');
  expect(field).toHaveProperty('value', '99999');
  await user.clear(field);
  // Makes the first sending fail. The confirm button must then send the code again without the
  // learner retyping it.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await user.type(field, code);
  await waitFor(() => expect(notices()).toEqual([expect.stringContaining('tente de novo')]));
  await user.click(screen.getByTestId('Activity__Confirm'));
  await waitFor(() => expect(notices()).toContain('Código lido com sucesso!'));
  await waitFor(() => expect(answers()).toEqual([`aurora_${ROUND}_${code}`]));
  await screen.findByText('Presença confirmada!');
});

test.each([
  { what: 'the code of this class', scanned: 'aurora_CODE', counts: 1 },
  { what: 'an older poster', scanned: 'aurora_77_CODE', counts: 1 },
  { what: 'the code of another company', scanned: 'veloz_CODE', counts: 0 },
])('scanning $what sends $counts answers', async ({ scanned, counts }) => {
  const scan = vi.fn<NativeShell['scan']>();
  // Must be in place before the module opens, because the scan button is drawn only inside the
  // native app.
  window.orvaneShell = { scan } as Partial<NativeShell> as NativeShell;
  const { user, answers, code } = await attend();
  // The cancelled scan carries a valid code on purpose: it must be ignored for being cancelled,
  // with no notice.
  scan.mockResolvedValueOnce({ text: `aurora_${code}`, cancelled: true });
  scan.mockResolvedValueOnce({ text: scanned.replace('CODE', code), cancelled: false });
  const button = screen.getByRole('button', { name: 'Ler QR Code' });
  await user.click(button);
  expect(notices()).toEqual([]);
  await user.click(button);
  // A refused code leaves the answers empty, which they are from the start, so the notice is
  // awaited first to be sure that the scan was handled.
  if (!counts) await waitFor(() => expect(notices()).toEqual([expect.stringContaining('não é válido')]));
  // Both accepted forms are stored alike, with this round's id: 'aurora_77_CODE' doesn't keep its
  // 77.
  await waitFor(() => expect(answers()).toEqual(Array(counts).fill(`aurora_${ROUND}_${code}`)));
});
