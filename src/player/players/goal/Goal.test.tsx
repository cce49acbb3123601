/*
 * Plays a goal whose first load fails with status 500, then retries and checks the progress, the
 * first place and the absence of a confirm button.
 */
import { screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { playRound } from '../../../../tests/playRound';
import { startWorld } from '../../../../tests/world';

/** The goal `Cinquenta degustações`. */
const TASTINGS = 2010305;

test('a goal can be loaded again after a failure, and shows the learner’s progress', async () => {
  const world = await startWorld();
  // The fault has to be in place before the round is played, because the goal loads as soon as its
  // player appears.
  world.sandbox.faults.add({ on: 'GET /ws/getRecurrentRound.aspx', status: 500 });
  const { user } = await playRound(world, TASTINGS);
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));

  await screen.findByText('32 de 50');
  // Picks the row of the first place by its text, so that the name is looked for in that row
  // alone.
  const [first] = screen.getAllByRole('listitem').filter((item) => item.textContent?.startsWith('1º'));
  within(first!).getByText('Davi Moreira');
  expect(screen.queryByTestId('Activity__Confirm')).toBeNull();
  await world.close();
});
