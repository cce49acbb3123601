/*
 * Runs `useCreation` against a simulated service and compares what that service has stored with
 * the tracks that were asked for. The tests make requests fail, lose their responses or take
 * minutes, and call `goOn` until the creation is done; each record must then exist exactly once.
 * `world` holds the service and the signed-in store and is replaced before each test, so the
 * helpers read it only when called.
 */
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { useCreation } from './useCreation';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  localStorage.clear();
  world = await startWorld();
  world.signIn('aurora', 'marina');
});
afterEach(() => world.close());

const company = () => world.sandbox.world.instances[0]!;
const jobs = () => world.sandbox.world.jobs.filter(({ kind }) => kind === 'training');

/**
 * Two tracks with two modules each make four modules. The second track's modules share a name, so
 * a lookup after a lost response can't go by the name alone.
 */
const TRACKS = [
  { name: 'Começo', rounds: [{ name: 'A casa' }, { name: 'As pessoas' }] },
  { name: 'Café', rounds: [{ name: 'O grão' }, { name: 'O grão' }] },
];

/**
 * Each test needs an id of its own: `localStorage.clear()` doesn't empty the map in creations.ts,
 * which keeps progress in memory too.
 */
const open = (id: string) =>
  renderHook(() => useCreation(id, { language: 'PT_BR' }), {
    wrapper: ({ children }) => <Provider store={world.store}>{children}</Provider>,
  }).result;

/** The tracks and modules of all environments added after the first `before` ones. */
function created(before: number) {
  return company()
    .environments.slice(before)
    .map(({ tracks }) =>
      tracks.map(({ record, rounds }) => ({
        name: record.description,
        rounds: rounds.map(({ name }) => ({ name })),
      })),
    );
}

/**
 * The queue comes last, although the first track's introduction uses it before any module is
 * created. That step has finished by then, so this fault meets the picture of the first module.
 */
const FAULTS = [
  'POST /api/aurora/competitions',
  'PUT /api/aurora/competitions/*/menu/items',
  'PUT /api/aurora/competitions/*/settings/*',
  'POST /api/aurora/tracks',
  'POST /api/aurora/rounds/notRecurrents',
  'POST /sls/zenu/queue/send',
];

test.each([{ lose: true }, { status: 500 }])(
  'creating an environment continues after each failure (%j)',
  async (fault) => {
    const before = company().environments.length;
    const creation = open(JSON.stringify(fault));
    for (const on of FAULTS) {
      // After a lost response, the application looks for the record at once; that request fails too.
      world.sandbox.faults.add({ on, ...fault });
      world.sandbox.faults.add({ on: 'GET /api/aurora/*', status: 503 });
      await act(() => creation.current.goOn(TRACKS));
    }
    world.sandbox.faults.clear();
    // Without an argument, `goOn` has to continue with the tracks given before.
    await act(() => creation.current.goOn());

    expect(creation.current.status).toBe('done');
    expect(created(before)).toEqual([TRACKS]);
    expect(company().environments.at(-1)!.record).toMatchObject({
      competition_id: creation.current.competitionId,
      name: 'Academia 1',
      show_name_in_ranking_above_score: -2,
      show_group_name_in_ranking_above_score: -2,
    });
    // The AI assistant gets two requests for each module, for a picture and an activity, and one more for the
    // first track.
    expect(jobs()).toHaveLength(9);
  },
);

test('names that were corrected after a lost response are given to the records that the service has stored', async () => {
  const before = company().environments.length;
  const creation = open('corrected');
  const TRIES = [
    { on: 'POST /api/aurora/tracks', look: 'GET /api/aurora/tracks/v2', track: 'Começo', round: 'A casa' },
    {
      on: 'POST /api/aurora/rounds/notRecurrents',
      look: 'GET /api/aurora/allRounds',
      track: 'Início',
      round: 'A casa',
    },
    { track: 'Início', round: 'A empresa' },
  ];
  // The first attempt stores the track as 'Começo'. The second finds it by that name, renames it
  // to 'Início' and stores the module as 'A casa'; the third finds the module and renames it to 'A
  // empresa'. The last entry has no faults, so it reaches the end.
  for (const { on, look, track, round } of TRIES) {
    if (on) world.sandbox.faults.add({ on, lose: true });
    if (look) world.sandbox.faults.add({ on: look, status: 503 });
    await act(() => creation.current.goOn([{ name: track, rounds: [{ name: round }] }]));
  }

  expect(creation.current.status).toBe('done');
  expect(created(before)).toEqual([[{ name: 'Início', rounds: [{ name: 'A empresa' }] }]]);
});

test('a record that the service takes minutes to store is created once', async () => {
  const before = company().environments.length;
  const creation = open('slow');
  // Only `setTimeout` is faked. Each POST then moves that clock on by five minutes before it is
  // passed on, so a shorter timer set for the request would fire first.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const { fetch } = globalThis;
  const slow = vi.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    if ((input as Request).method === 'POST') await vi.advanceTimersByTimeAsync(5 * 60_000);
    return fetch(input, init);
  });
  await act(() => creation.current.goOn(TRACKS));
  slow.mockRestore();
  vi.useRealTimers();
  expect(creation.current.status).toBe('done');
  expect(created(before)).toEqual([TRACKS]);
});
