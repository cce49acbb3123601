/*
 * Checks the map's calculations, drawing and clicks against small maps built by the helpers below.
 * The progress and date tests call pure functions, the drawing tests run drawMap on a detached
 * element and inspect the result, and the click tests pass choose a mock in place of the
 * application's send. Shared rounds and linked tracks are chosen so that each wrong way of
 * counting gives another number.
 */
import { expect, it, vi } from 'vitest';
import type { PinAction, TrackLayer } from '~/core/trackMap/layers';
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { choose } from './choose';
import { drawMap } from './drawMap';
import type { TrackMap } from './map';
import { progressOf } from './progress';
import { shortDate } from './shortDate';

/**
 * roundOrder counts from 1, so this pin leads to the first round in the list.
 */
const ROUND_PIN = { id: 'goRound', roundOrder: 1 } as const;

/**
 * Further attributes are spread last, so a test can override the shape or add showTrackProgress.
 */
const pin = (layerId: string, action: PinAction, more = {}) =>
  ({
    type: 'pin',
    label: layerId,
    layerId,
    attr: { action, shape: { id: 'default' }, showRoundNumber: true, showStatusIcon: true, ...more },
  }) as TrackLayer;

/**
 * The spread is shallow: passing a roundstatus replaces the default one entirely.
 */
const round = (roundid: string, status: string, more = {}) =>
  ({ roundid, status, name: roundid, roundstatus: { status: 'status-ativa' }, ...more }) as TrackRoundEntry;

const mapOf = (layers: TrackLayer[], more: Partial<TrackMap> = {}): TrackMap => ({
  layers,
  isPreview: false,
  ...more,
});

/**
 * The ids are strings here but numbers in LINKED, so the tests also cover the comparison as text.
 */
const TO_TWO = [pin('a', { id: 'goTrack', trackId: '7' }), pin('b', { id: 'goTrack', trackId: '8' })];
const FOUR = ['done', 'current', 'not_started', 'not_done'].map((status, index) => round(`${index}`, status));
const LINKED = [50, 100].map((percentage, index) => ({ trackId: index + 7, percentage, trackStatus: '' }));
/**
 * No pin leads to track 99. If it were counted with FOUR, the result would be 200 / 5 = 40 instead
 * of 25.
 */
const ELSEWHERE = { trackId: 99, percentage: 100, trackStatus: '' };

// One of four modules done gives 25. With both links, the sum is 100 + 50 + 100 over six shares,
// 41.7, rounded to 42. In the case of links alone, the empty round has no roundid and drops out,
// which leaves 150 / 2 = 75.
it.each<[string, TrackMap, number | undefined]>([
  ['modules', mapOf([], { rounds: FOUR }), 25],
  ['modules and linked tracks', mapOf(TO_TWO, { rounds: FOUR, linkedTracks: LINKED }), 42],
  ['links alone', mapOf(TO_TWO, { rounds: [{} as TrackRoundEntry], linkedTracks: LINKED }), 75],
  ['no track that the map does not lead to', mapOf([], { rounds: FOUR, linkedTracks: [ELSEWHERE] }), 25],
  ['nothing before the tracks are known', mapOf(TO_TWO, { rounds: FOUR }), undefined],
])('progressOf counts %s', (_, map, expected) => {
  expect(progressOf(map)).toBe(expected);
});

// Amounts are cut, not rounded: 5.5 hours become 5, and 49 hours since the end become 2 days. An
// end 97 hours ago makes 4 days, which is past the limit and gives an empty text.
it.each([
  ['09/03/2026 12:00', '11/03/2026 17:30', 'EndIn 5 Hours'],
  ['01/03/2026 12:00', '09/03/2026 11:00', 'MissionEnded 2 Days'],
  ['01/03/2026 12:00', '07/03/2026 11:00', ''],
  ['11/03/2026 12:30', '20/03/2026 12:00', 'StartIn 30 Minutes'],
  ['logo', 'depois', ''],
])('a module from %s to %s has the date text "%s"', (startdate, enddate, expected) => {
  // The 40 seconds check the rounding to the minute; without it, the start at 12:30 would be 29
  // minutes away.
  const now = new Date('2026-03-11T12:00:40-03:00').getTime();
  const text = shortDate(
    round('1', 'current', { startdate, enddate }),
    (key) => key.split('_')[1] ?? '',
    now,
  );
  expect(text).toBe(expected);
});

it('draws only pins for the learner’s modules and tracks, named after their targets', () => {
  const root = document.createElement('div');
  const box = document.createElement('div');
  // The second round hides the pin "not mine", and the pin "missing" points past the end of the
  // list.
  const rounds = [round('Moagem', 'current'), round('Torra', 'not_participate')];
  const layers = [
    pin('mine', ROUND_PIN),
    pin('not mine', { id: 'goRound', roundOrder: 2 }),
    pin('missing', { id: 'goRound', roundOrder: 5 }),
    // This pin led to a module earlier, so it still has a `roundOrder`.
    pin('link', { id: 'goTrack', trackId: '7', roundOrder: 2 }, { showTrackProgress: true }),
  ];
  // Queries again on each call, because the pins change between the two draws.
  const namesNow = () => [...root.querySelectorAll('.pin')].map(({ id }) => id);
  drawMap(root, mapOf(layers, { rounds }), box);
  expect(namesNow()).toEqual(['mine', 'link']);
  // Without data about the linked track, the pin looks as if the track were open, and shows no progress.
  expect(root.querySelector('#link')?.className).toContain('status-ativa');
  expect(root.querySelector('.trackProgress')).toBeNull();

  const before = root.querySelector('#mine');
  expect(before?.getAttribute('aria-label')).toBe('Moagem');
  // A preview has no learner, so the two hidden pins appear as well.
  drawMap(root, mapOf(layers, { isPreview: true }), box);
  expect(namesNow()).toHaveLength(4);
  // Compares identity: the second draw has to reuse the existing element instead of building a new
  // one.
  expect(root.querySelector('#mine')).toBe(before);
});

// Covers styles that have no picture of their own and borrow one of the three: work awaiting
// correction looks done, a failed module looks open. The late but approved style has a null entry
// and falls back to the done picture.
it.each([
  ['status-aprovada', 'Done'],
  ['status-fora-prazo-aprovado', 'Done'],
  ['status-aguardando-correcao', 'Done'],
  ['status-reprovada', 'Open'],
  ['status-not-done', 'Open'],
  ['status-fora-prazo', 'Late'],
  // The map hides modules that are still locked.
  ['status-aguardando', ''],
])('a map with three pictures shows a module with the style "%s" by "%s"', (status, expected) => {
  const root = document.createElement('div');
  // The words after the comma aren't real image data, just markers that the test reads back from
  // the style.
  const imageBinaryByStatus = {
    'status-ativa': 'data:image/png;base64,Open',
    'status-aprovada': 'data:image/png;base64,Done',
    'status-fora-prazo': 'data:image/png;base64,Late',
    'status-fora-prazo-aprovado': null,
  };
  const shape = { id: 'imageByStatus', imageBinaryByStatus };
  const layers = [
    pin('module', ROUND_PIN, { shape }),
    // Without `showTrackProgress`, the pin must not show that the linked track is completed.
    pin('link', { id: 'goTrack', trackId: '8' }, { shape }),
  ];
  // The status stays 'done' while the style class varies, so isHidden doesn't remove the pin.
  const rounds = [round('1', 'done', { roundstatus: { status } })];
  drawMap(root, mapOf(layers, { rounds, linkedTracks: LINKED }), document.createElement('div'));
  const pictureOf = (id: string) =>
    root.querySelector<HTMLElement>(`#${id}`)?.style.backgroundImage.match(/,(\w+)/)?.[1] ?? '';
  expect(pictureOf('module')).toBe(expected);
  // Track 8 is at 100 percent in LINKED, so a pin that ignored the missing setting would show the
  // done picture.
  expect(pictureOf('link')).toBe('Open');
});

it('draws no stored markup, style or outside address', () => {
  const root = document.createElement('div');
  // Closes an attribute and a tag, so it would create an img element wherever it was inserted as
  // markup. It serves as layer id, track id and position.
  const evil = '"><img src=x onerror=alert(1)>';
  const shape = { id: 'image', imageBinary: 'https://example.com/spy.png', width: '10px;color:red' };
  const bar = { color1: 'red;}', color2: 'url(//example.com)', desktopX: evil };
  const layers = [
    pin(evil, { id: 'goTrack', trackId: evil }, { shape, showTrackProgress: true }),
    { type: 'progressBar', layerId: 'bar', attr: bar } as TrackLayer,
  ];
  drawMap(root, mapOf(layers, { isPreview: true }), document.createElement('div'));
  expect(root.querySelector('img')).toBeNull();
  // Searches inside style attributes, because the text may well appear harmlessly escaped in
  // others, such as an id.
  expect(root.innerHTML).not.toMatch(/style="[^"]*(example|red)/);
});

// The third value is the message name and its data; an empty list means that nothing is sent.
it.each<[string, PinAction, unknown[]]>([
  ['its module', ROUND_PIN, ['roundOnClick', { round: FOUR[0] }]],
  ['a track here', { id: 'goTrack', trackId: 12 }, ['goTrack', { trackId: 12 }]],
  [
    'a track elsewhere',
    { id: 'goTrack', trackId: 12, competitionId: 3 },
    ['goCompetitionWithTrack', { trackId: 12, competitionId: 3 }],
  ],
  ['no track', { id: 'goTrack', competitionId: 3 }, []],
  ['a ranking', { id: 'goLeaderboard' }, ['goLeaderboard', {}]],
  ['a script', { id: 'goExternalUrl', url: 'javascript:alert(1)' }, []],
])('a click on a pin leads to %s', (_, action, expected) => {
  const send = vi.fn();
  // The mock keeps the test from opening a window and records whether one was asked for.
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  choose(mapOf([], { rounds: FOUR }), pin('a', action), send);
  // Flattening turns a single call into its list of arguments, and no call into an empty list.
  expect(send.mock.calls.flat()).toEqual(expected);
  expect(open).not.toHaveBeenCalled();
});

it('leads to an outside address without its scheme', () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  choose(mapOf([]), pin('a', { id: 'goExternalUrl', url: 'www.example.com/cafe' }), vi.fn());
  expect(open.mock.calls[0]?.[0]).toBe('https://www.example.com/cafe');
});
