import { expect, test } from 'vitest';
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { roundDetails, shortRoundTitle } from './roundTexts';

/**
 * Every module has a score and both dates unless a case overrides them, so a line missing from a
 * result was left out by roundDetails.
 */
const round = (
  status: string,
  fields: Partial<TrackRoundEntry> = {},
  showscore?: 'false',
): TrackRoundEntry => ({
  name: 'Torra',
  score: 70,
  startdate: '01/03',
  enddate: '31/03',
  ...fields,
  roundstatus: { icon: '', status, textStatus: '', longTextStatus: '', showscore },
});
/**
 * There is no targetname, which is why the title test below expects an empty title.
 */
const link = (targettypelink: string) => ({ typeround: 'link', targettypelink, linkprogress: '40' });

test.each([
  ['open', round('status-ativa'), false, ['expiresin 31/03']],
  ['open, with the score so far', round('status-ativa'), true, ['expiresin 31/03', '70 points']],
  ['open without an end', round('status-ativa', { enddate: '' }), false, []],
  ['still to open', round('status-aguardando'), true, ['startsin 01/03']],
  ['passed', round('status-aprovada'), false, ['70 points']],
  ['passed, its score hidden', round('status-aprovada', {}, 'false'), true, []],
  ['a link to a module', round('status-aprovada', link('round')), false, ['ProgressModule 40%', '70 points']],
  ['a link to a track', round('status-aprovada', link('track')), false, ['ProgressTrack 40%']],
])('the details of a module that is %s', (_, entry, countsPartialScore, lines) => {
  // Reduces a translation key to its last part: "vyx.track.expiresin" becomes "expiresin".
  const lastWord = (key: string) => key.slice(key.lastIndexOf('.') + 1);
  expect(roundDetails(entry, lastWord, String, String, countsPartialScore)).toEqual(lines);
});

test('shortRoundTitle cuts titles above 60 characters, and returns none for a link without a title', () => {
  const titled = (name: string, fields = {}) => shortRoundTitle(round('', { name, ...fields }));
  expect(titled('x'.repeat(60))).toBe('x'.repeat(60));
  // The dots count towards the limit: 57 characters and 3 dots make 60.
  expect(titled('x'.repeat(61))).toBe(`${'x'.repeat(57)}...`);
  expect(titled('Torra', link('track'))).toBe('');
});
