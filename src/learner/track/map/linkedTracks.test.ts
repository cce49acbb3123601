/*
 * Tests both ways of calculating progress in linked tracks: followLinks, which loads maps and
 * states through the given sources, and combineRows, which works on rows that are already loaded.
 * The cases cover circular links, long chains and tracks without data.
 */
import { expect, it, vi } from 'vitest';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { combineRows, followLinks, type Sources } from './linkedTracks';

const track = (trackId: string, ...states: (string | undefined)[]) =>
  ({ trackId, round: states.map((status) => ({ status })) }) as CompetitionTrack;

const sources = (own: Partial<Sources>): Sources => ({
  tracks: [],
  // By default, maps have no links and other environments have no modules, so each test states
  // only what it needs.
  linksOf: async () => [],
  statesOf: async () => [],
  ...own,
});

it('a link’s progress counts the track’s modules and the tracks that its own map leads to', async () => {
  const shares = await followLinks(
    [{ trackId: '1' }, { trackId: '2', competitionId: '9' }, { trackId: '3' }, { trackId: 'gone' }],
    sources({
      tracks: [track('1', 'done', 'not_started', undefined), track('3', 'done')],
      linksOf: async (id) => {
        if (id === 'gone') throw new Error('offline');
        return id === '3' ? [{ trackId: 1 }] : [];
      },
      // Modules that were started or missed do not count as done.
      statesOf: async () => ['aprovado', 'em_andamento', 'nao_realizado', 'reprovado'],
    }),
  );
  // Track 1 has 100 and 0, as the module without a status is left out. Track 2 has two finished
  // states of four. Track 3 is the mean of its own 100 and the 50 of track 1. The link that fails
  // to load is dropped.
  expect(shares).toEqual([
    { trackId: '1', percentage: 50 },
    { trackId: '2', percentage: 50 },
    { trackId: '3', percentage: 75 },
  ]);
});

it('followLinks reads each of twelve maps once, though all lead to each other', async () => {
  const ids = Array.from({ length: 12 }, (_, index) => index + 1);
  const links = ids.map((trackId) => ({ trackId }));
  const linksOf = vi.fn(async (id: string) => links.filter(({ trackId }) => String(trackId) !== id));
  const tracks = ids.map((id) => track(String(id), 'done'));
  expect(await followLinks(links, sources({ tracks, linksOf }))).toHaveLength(12);
  expect(linksOf).toHaveBeenCalledTimes(12);

  const rows = ids.map((track_id) => ({
    track_id,
    percentual: 100,
    links: ids.filter((id) => id !== track_id),
  }));
  // Twelve tracks that all link to each other exceed the limit of 10,000 links, so this result
  // comes from the second pass with five levels.
  expect(combineRows(rows, () => true)[0]).toEqual({ trackId: '1', percentage: 100 });
});

it('combineRows counts all tracks of a long chain', () => {
  const rows = [1, 2, 3, 4, 5, 6, 7, 8].map((track_id) => ({
    track_id,
    percentual: track_id === 8 ? 100 : 0,
    links: [track_id + 1].filter((id) => id <= 8),
  }));
  // The mean is 100 / 8 = 12.5, rounded to 13. Stopping after five levels would miss track 8 and
  // give 0.
  expect(combineRows(rows, (id) => id === 1)).toEqual([{ trackId: '1', percentage: 13 }]);
});

it('combineRows counts a linked track without a row as not begun, and returns only the wanted tracks', () => {
  const rows = [
    { track_id: 1, percentual: 100, links: [2, 3] },
    { track_id: 2, percentual: 50, links: [1] },
  ];
  // (100 + 50 + 0) / 3 = 50. The link from track 2 back to track 1 is skipped, because track 1 is
  // already on the path.
  expect(combineRows(rows, (id) => id === 1)).toEqual([{ trackId: '1', percentage: 50 }]);
});
