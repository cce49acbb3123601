/*
 * Checks which ids a link carries from one administration screen to another. Each address is
 * parsed into filters, narrowed by `placesAround` and turned back into a query to compare;
 * `placesOf` is tested directly.
 */
import { expect, test } from 'vitest';
import { editorQuery, querystringToFilter } from '~/shell/routes/useEditorRoute';
import { placesAround, placesOf } from './places';

const MODULE = 'competitionId=1&trackId=2&roundId=3&attemptId=9';
const ACTIVITY = 'competitionId=1&trackId=2&roundId=3&activityId=4&activityTypeId=externa';

test.each([
  ['track/add', 'competitionId=1', 'competitionId=1'],
  ['trackV2/add', 'competitionId=1&trackId=2', 'competitionId=1'],
  ['roundV2/edit', 'competitionId=1&trackId=2', 'competitionId=1&trackId=2'],
  ['activity/add', MODULE, MODULE],
  ['skill/edit', 'competitionId=1&skillId=5', ''],
  // An activity's module, or a module's track, may be in another environment, so its editor gets no ids.
  ['round/edit', ACTIVITY, ''],
  ['trackV2/edit', MODULE, ''],
])('a link to %s from %s passes on the ids %s', (command, here, expected) => {
  const along = placesAround(command, querystringToFilter(here));
  // The command only serves to build a query. It is cut off again, and `slice(1)` drops the "&"
  // before the first id.
  expect(editorQuery('skill/all', along).replace('?editor=skill/all', '').slice(1)).toBe(expected);
});

test('a link to an editor passes on the ids above its record, and none below it', () => {
  expect(placesOf('competitionV2/edit', { competitionId: '1', trackId: '2' })).toEqual({
    competitionId: '1',
  });
});
