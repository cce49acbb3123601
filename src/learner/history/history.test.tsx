/*
 * Tests the history in two ways: the grouping in `historySections` directly with made-up results,
 * and the page itself against a simulated server. The page tests cover failed requests, the
 * shortened table and a history that has only a certificate. They look for Portuguese texts, so
 * they depend on the language of the learners chosen.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { historySections } from './historySections';
import { UserHistory } from './UserHistory';

/**
 * Builds one attempt. Modules below 20 belong to track 7 and the others to track 3, so the
 * module's id also decides the track.
 */
const result = (roundId: number, attemptScore: number, day: string, isTrackCompleted = false) => ({
  competitionId: 9,
  competitionName: 'Environment',
  trackId: roundId < 20 ? 7 : 3,
  trackName: 'Track',
  roundId,
  roundName: `Module ${roundId}`,
  attemptScore,
  attemptLastUpdateDate: `2024-${day}T10:00:00`,
  isTrackCompleted,
  isCompetitionCompleted: false,
});

test('the history lists each module, track and environment once, with all points and the last date', () => {
  // Module 12 appears twice and must be merged into one row. Module 21 belongs to a track that
  // isn't completed, so it is listed as a module while its track 3 is missing.
  const results = [result(12, 30, '03-01', true), result(12, 20, '02-01', true), result(21, 5, '01-01')];
  const rowsOf = Object.fromEntries(
    historySections({ results, purchasedItems: null, achievements: [] }).map(({ id, rows }) => [id, rows]),
  );
  // The points add up, 30 + 20 = 50, and the later of the two dates wins, here 1 March over 1
  // February.
  const sum = { attemptScore: 50, attemptLastUpdateDate: '2024-03-01T10:00:00' };
  expect(rowsOf).toMatchObject({
    tracks: [{ trackId: 7, ...sum }],
    rounds: [{ roundId: 12, ...sum }, { roundId: 21 }],
  });
  // No result has a completed environment, so that section is missing altogether rather than
  // empty.
  expect(rowsOf.competitions).toBeUndefined();
});

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const open = (login: string) => {
  const routes = [{ path: '/home', element: <UserHistory /> }];
  return openScreens({ world, routes, addresses: ['/home'], customerId: 'veloz', login });
};
/**
 * Limits later queries to the section under a heading, because several tables can offer buttons
 * with the same text.
 */
const section = async (name: string) => {
  const heading = await screen.findByRole('heading', { name });
  return within(heading.closest('section')!);
};

test('a long list in the history shows its first entries until the learner opens all', async () => {
  world.sandbox.faults.add({ on: 'GET /api/*/users/*/history/summaryDetails', status: 500 });
  // The achievements fail twice, so the first retry isn't enough and the page has to offer another
  // one.
  world.sandbox.faults.add({ on: 'GET /api/*/users/*/achievements', status: 500, times: 2 });
  const { user } = await open('rafael');
  for (const missing of ['summary', 'achievements']) {
    const retry = await screen.findByRole('button', { name: 'Tentar de novo' });
    await user.click(retry);
    // Waits until the clicked button has left the document. Otherwise the next round could find
    // the same button again instead of the one for the second failure.
    await waitFor(() => expect(retry.isConnected, missing).toBe(false));
  }
  const items = await section('Itens comprados na loja de produtos');
  // The header counts as a row too: 1 + 3 before expanding, and 1 + 4 after it for the four items
  // bought.
  expect(items.getAllByRole('row')).toHaveLength(1 + 3);
  await user.click(items.getByRole('button', { name: /^Exibir tudo \S/ }));
  expect(items.getAllByRole('row')).toHaveLength(1 + 4);
  items.getByRole('button', { name: /^Exibir menos/ });
});

test('a learner who only has a certificate sees it in their history', async () => {
  await open('tiago');
  const certificates = await section('Certificados emitidos');
  certificates.getByText('Certificado da estrada');
  certificates.getByRole('button', { name: /^Visualizar / });
});
