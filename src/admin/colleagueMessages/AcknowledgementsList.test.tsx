/*
 * These tests drive the moderation list through the administration page and check each step
 * against the sandbox's own records. Every test starts a fresh world and closes it afterwards, so
 * points, coins and statuses changed in one test don't reach the next. The first test walks
 * through the selects to a module, while the other two put the choices into the address. Failures
 * and other people's decisions are staged in the sandbox while the page is already open.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

/**
 * Ids of two modules: in the first, three recognitions between learners wait for approval; in the second,
 * recognitions need none.
 */
const MODERATED = 2020403;
const OPEN = 2020401;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Waits until the select holds more than one option before it chooses, because a select can be on
 * the page before its choices are loaded, and `selectOptions` throws for an option that isn't
 * there.
 */
async function choose(user: ReturnType<typeof openAdministration>, name: string, value: number | string) {
  const select = await screen.findByRole('combobox', { name });
  await waitFor(() => expect(within(select).getAllByRole('option').length).toBeGreaterThan(1));
  await user.selectOptions(select, String(value));
}

test('an approved recognition reaches its recipient with points and coins, and the approval can be withdrawn', async () => {
  const company = world.sandbox.world.instances[0]!;
  const [message] = company.colleague_messages.filter(({ round_id }) => round_id === MODERATED);
  // A function and not a value, so that each call reads the account as it is at that moment.
  const coins = () => company.accounts.find(({ user_id }) => user_id === message!.recipient_id)!.coins;
  // A recipient without an attempt in this module counts as having 0 points, so the comparison
  // also works if the approval creates the attempt.
  const points = () =>
    company.attempts.find(
      ({ round_id, user_id }) => round_id === MODERATED && user_id === message!.recipient_id,
    )?.points ?? 0;
  // Holds plain numbers, which later changes in the sandbox can't alter.
  const before = { coins: coins(), points: points() };

  const user = openAdministration(world, 'marina', '#/menu?editor=AcknowledgementEmbbeded');
  await choose(user, 'Ambiente', 202);
  await choose(user, 'Trilha', 20204);
  await choose(user, 'Módulo', MODERATED);
  await choose(user, 'Situação', 'awaiting_moderation');
  // Looks the row up anew on each call, because the list changes after a decision and an element
  // found earlier may have left the page.
  const row = async () => within(await screen.findByRole('row', { name: new RegExp(message!.text) }));
  await user.click((await row()).getByRole('button', { name: /^Aprovar/ }));
  // The approved recognition has left the list of waiting ones.
  await waitFor(() => expect(screen.getAllByRole('row')).toHaveLength(3));
  // One approval is worth 2 coins and 10 points to the recipient.
  expect({ coins: coins(), points: points() }).toEqual({
    coins: before.coins + 2,
    points: before.points + 10,
  });

  await choose(user, 'Situação', 'approved');
  await user.click((await row()).getByRole('button', { name: /^Reprovar/ }));
  // Withdrawing the approval must take back exactly what it gave, so both numbers return to where
  // they started.
  await waitFor(() => expect({ coins: coins(), points: points() }).toEqual(before));
});

test('a module whose recognitions can’t be loaded doesn’t show another module’s', async () => {
  const chosen = `competitionId=202&trackId=20204&acknowledgementRoundId=${MODERATED}`;
  const user = openAdministration(world, 'marina', `#/menu?editor=AcknowledgementEmbbeded&${chosen}`);
  // Four rows are the header and the module's three recognitions.
  await waitFor(() => expect(screen.getAllByRole('row')).toHaveLength(4));
  // Only the first request for the other module fails, so the retry further down gets an answer.
  world.sandbox.faults.add({ on: `GET /api/*/rounds/${OPEN}/acknowledgements`, status: 500, times: 1 });
  await choose(user, 'Módulo', OPEN);
  const alert = await screen.findByRole('alert');
  // The rows of the module chosen before must be gone, or they would pass for those of the new
  // one.
  expect(screen.queryByRole('row')).toBeNull();
  await user.click(within(alert).getByRole('button', { name: 'Tentar de novo' }));
  await waitFor(() => expect(screen.getAllByRole('row')).toHaveLength(4));
});

test('another moderator’s decision is shown before it can be changed', async () => {
  const company = world.sandbox.world.instances[0]!;
  const [message] = company.colleague_messages.filter(({ round_id }) => round_id === MODERATED);
  const chosen = `competitionId=202&trackId=20204&acknowledgementRoundId=${MODERATED}`;
  const user = openAdministration(world, 'marina', `#/menu?editor=AcknowledgementEmbbeded&${chosen}`);
  const row = async () => within(await screen.findByRole('row', { name: new RegExp(message!.text) }));
  const approval = (await row()).getByRole('button', { name: /^Aprovar/ });
  // Changes the record behind the page's back, so the button found above still belongs to a row
  // with the old status.
  message!.status_id = 'disapproved';
  await user.click(approval);
  await screen.findByText(/Outra pessoa já decidiu .* Reprovado/);
  // The click has sent nothing: the other moderator's decision still stands.
  expect(message!.status_id).toBe('disapproved');
  await (await row()).findByText('Reprovado');
  // The row now shows the stored status, so the same decision goes through this time.
  await user.click((await row()).getByRole('button', { name: /^Aprovar/ }));
  await waitFor(() => expect(message!.status_id).toBe('approved'));
});
