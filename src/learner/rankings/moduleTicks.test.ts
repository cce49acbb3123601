/*
 * Replays presses on the options for tracks and modules, then checks both the ids for the service
 * and the marks on the options.
 */
import { expect, test } from 'vitest';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { idsOfTicked, moduleOptions, tick } from './moduleTicks';

const track = (trackId: string, ...modules: string[]) =>
  ({ trackId, description: '', round: modules.map((roundid) => ({ roundid })) }) as CompetitionTrack;

/** Tracks and modules are numbered separately, so a track and a module can have the same id. */
const TRACKS = [track('1', '1', '2'), track('2', '3'), track('3')];

// The marks follow the order of the options: track 1, modules 1 and 2, track 2, module 3, track 3.
// In the first case, "1,1,2" is therefore track 1 followed by its modules 1 and 2.
test.each([
  ['a track carries its modules', [['track', '1', true]], '1,1,2', [true, true, true, false, false, false]],
  [
    'a track that lacks one of its modules does not stand for all of them',
    [
      ['track', '1', true],
      ['module', '2', false],
    ],
    '1',
    ['partly', true, false, false, false, false],
  ],
  ['nothing is narrowed by an empty track', [['track', '3', true]], '', Array(6).fill(false)],
] as const)('%s', (_, presses, ids, shown) => {
  let ticked: string[] = [];
  // Each press starts from the result of the one before; `isHighlighted` tells `tick` that the
  // value is a track's id.
  for (const [kind, value, isOn] of presses) {
    const isHighlighted = kind === 'track';
    ticked = tick(TRACKS, ticked, { value, isHighlighted, label: '', isChecked: !isOn }, isOn);
  }
  const options = moduleOptions(TRACKS, ticked, 'Trilha');
  expect(idsOfTicked(TRACKS, ticked)).toBe(ids);
  expect(options.map(({ isChecked, isPartial }) => (isPartial ? 'partly' : isChecked))).toEqual(shown);
});
