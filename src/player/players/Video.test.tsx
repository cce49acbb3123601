/*
 * Checks that an open film player picks up a new address after its file fails to load. The sandbox
 * plays the service, so changing the activity there imitates an administrator's edit.
 */
import { fireEvent, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { findActivity } from '../../../sandbox/world/activities';
import { findRound } from '../../../sandbox/world/rounds';
import { playRound } from '../../../tests/playRound';
import { startWorld } from '../../../tests/world';

const ROUND = 2010105;
const FILM = 34001;

test('a film that an administrator has replaced while its module was open plays there', async () => {
  const world = await startWorld();
  const company = world.sandbox.world.instances[0]!;
  const { round } = findRound(company, ROUND);
  round.activities = [{ ...round.activities[0]!, activity_id: FILM }];
  await playRound(world, ROUND);
  const sources = () => [...document.querySelectorAll('source')];
  await waitFor(() => expect(sources()).not.toHaveLength(0));

  findActivity(company, FILM).file = 'https://files.example/novo.mp4';
  // Browsers try the sources in order, so an error on the last one means that none could be
  // played.
  fireEvent.error(sources().at(-1)!);
  await waitFor(() => expect(sources()[0]?.src).toContain('novo.mp4'));
  world.close();
});
