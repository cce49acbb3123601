/*
 * Checks the selectors that turn the service's track response into lists, and that work out
 * completion, the main track and the order of tracks. Responses are put straight into a fresh
 * store with `setEntity` and read back through the selectors, so nothing has to be loaded. Ids are
 * partly passed as numbers although the response has texts, because callers may use either.
 */
import { beforeEach, expect, test } from 'vitest';
import { setEntity } from '../store/entities';
import { type AppStore, createAppStore } from '../store/store';
import {
  completionOf,
  findTrackOrFirst,
  isTrackApproved,
  isTrackCompleted,
  selectCompetitionCompleted,
  selectCompetitionTracks,
  selectMainTrack,
} from './selectors';
import { selectTracks, selectUserTracksWithRounds } from './trackListSelectors';

let store: AppStore;
// A new store for each test keeps the tracks of one from showing up in the next, which matters
// most for the test of empty values.
beforeEach(() => {
  store = createAppStore();
});

const show = (tracks: unknown) =>
  store.dispatch(setEntity('competitionTracks', { ROOT: { TRACKS: { TRACK: tracks } } }));

/**
 * Names are capitalised here and camel-case in the link below, but both must be read as the
 * lower-case fields of `TrackRoundEntry`. The score arrives as a text and is expected as the
 * number 80.
 */
const done = { RoundId: '1', Status: 'done', Approved: 'true', Score: '80' };
const linkToTrack = { roundId: '2', status: 'not_done', typeRound: 'link', targetTypeLink: 'track' };

test('single records of a track and its module are read as lists', () => {
  show({ trackId: '7', typeId: 'lista', ROUND: done });
  const [track] = selectCompetitionTracks(store.getState());
  expect(track).toMatchObject({
    trackId: '7',
    round: [{ roundid: '1', score: 80, roundstatus: { status: 'status-aprovada' } }],
  });
  // `toBe` compares identity: unchanged state must give the same array again, or components that
  // select it would render needlessly.
  expect(selectCompetitionTracks(store.getState())).toBe(selectCompetitionTracks(store.getState()));
});

test('the dates of an exemption replace those of the module until the exemption ends', () => {
  const dates = { startDate: '01/02/2026 00:00', endDate: '31/03/2026 23:59' };
  const exemption = {
    startDateRoundExemption: '2026-02-01T08:00',
    endDateRoundExemption: '2096-12-31T23:59',
  };
  // The clock is real in this test. This period lasts a single day and is over, while the one
  // above ends decades ahead and still runs.
  const over = { ...exemption, endDateRoundExemption: '2026-02-02T08:00' };
  // An exemption for good has no period of its own, so the module's dates must stay instead of
  // being replaced by empty texts.
  const forGood = { startDateRoundExemption: '', endDateRoundExemption: '' };
  show({
    trackId: '7',
    ROUND: [dates, { ...dates, ...exemption }, { ...dates, ...over }, { ...dates, ...forGood }],
  });
  const [track] = selectCompetitionTracks(store.getState());
  // Only the second module takes the exemption's dates, rewritten from the ISO form into the
  // day-first form of the others.
  expect(track?.round.map(({ startdate, enddate }) => [startdate, enddate])).toEqual([
    ['01/02/2026 00:00', '31/03/2026 23:59'],
    ['01/02/2026 08:00', '31/12/2096 23:59'],
    ['01/02/2026 00:00', '31/03/2026 23:59'],
    ['01/02/2026 00:00', '31/03/2026 23:59'],
  ]);
});

test('selectors return empty values before the tracks have loaded', () => {
  // Before loading, callers get an empty list and an empty object, so they can read fields without
  // a check. No tracks must not count as all tracks completed.
  expect(selectCompetitionTracks(store.getState())).toEqual([]);
  expect(selectMainTrack(store.getState())).toEqual({});
  expect(selectCompetitionCompleted(store.getState())).toBe(false);
});

test('a link to another track counts towards the environment’s completion, and not towards its own track’s', () => {
  show([{ trackId: '7', ROUND: [done, linkToTrack] }]);
  expect(isTrackCompleted(selectCompetitionTracks(store.getState()), 7)).toBe(true);
  expect(isTrackApproved(selectCompetitionTracks(store.getState()), '7')).toBe(true);
  expect(selectCompetitionCompleted(store.getState())).toBe(false);

  // Only the link's target changes. Leading to a module, the same unfinished link now holds back
  // its own track.
  show([{ trackId: '7', ROUND: [done, { ...linkToTrack, targetTypeLink: 'round' }] }]);
  expect(isTrackCompleted(selectCompetitionTracks(store.getState()), 7)).toBe(false);
});

test('a track without a module has an empty entry and is not completed', () => {
  show([{ trackId: '8' }]);
  const [track] = selectCompetitionTracks(store.getState());
  // A missing ROUND still yields one entry, with a derived status but no `roundid`.
  expect(track?.round).toMatchObject([{ roundstatus: { status: 'status-aguardando' } }]);
  expect(isTrackCompleted(selectCompetitionTracks(store.getState()), 8)).toBe(false);
  expect(selectCompetitionCompleted(store.getState())).toBe(false);
});

test('a track without a module keeps no environment from being complete', () => {
  // Track 8 has no module and is left out of the sum, so the one finished module of track 7 makes
  // 100 percent.
  show([{ trackId: '7', ROUND: done }, { trackId: '8' }]);
  expect(selectCompetitionCompleted(store.getState())).toBe(true);
  expect(completionOf(selectCompetitionTracks(store.getState()))).toBe(100);
});

test('selectMainTrack finds the main track; findTrackOrFirst falls back to the first one', () => {
  show([{ trackId: '1' }, { trackId: '2', main: 'true' }]);
  expect(selectMainTrack(store.getState()).trackId).toBe('2');
  const tracks = selectCompetitionTracks(store.getState());
  expect(findTrackOrFirst(tracks, 2).trackId).toBe('2');
  // No track has the id 99, so the first one is returned.
  expect(findTrackOrFirst(tracks, 99).trackId).toBe('1');
});

test('selectTracks sorts by place, then by name, and modules are grouped by their track', () => {
  const rows = [
    { trackId: 10, description: 'beta', order: 1 },
    { trackId: 9, description: 'Alfa', order: 1 },
    { trackId: 8, description: 'Zeta', order: 0 },
  ];
  // Place 0 puts track 8 first. Tracks 9 and 10 share place 1, so 'Alfa' goes before 'beta'
  // although it was stored later.
  store.dispatch(setEntity('tracks', { results: rows }));
  expect(selectTracks(store.getState()).map(({ trackId }) => trackId)).toEqual([8, 9, 10]);

  // The index serves as `roundId`: modules 0 and 2 belong to track 10 and module 1 to track 9.
  // Track 8 has none and is missing from the result.
  const modules = [10, 9, 10].map((trackId, roundId) => ({ trackId, roundId }));
  store.dispatch(setEntity('tracks__homemain', { results: modules }));
  const ofUser = selectUserTracksWithRounds(store.getState());
  expect(ofUser.map(({ trackId, rounds }) => [trackId, rounds.map(({ roundId }) => roundId)])).toEqual([
    [9, [1]],
    [10, [0, 2]],
  ]);
});
