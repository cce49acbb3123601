/*
 * Checks that sorting by progress isn't simply descending: finished environments go last, behind
 * those not started.
 */
import { expect, test } from 'vitest';
import { byProgress } from './environmentOrder';

// The second row shows that 99.5 still counts as begun and that equal percentages are all kept.
test.each([
  [
    [0, 50, 100, 33],
    [50, 33, 0, 100],
  ],
  [
    [33, 0, 33, 99.5],
    [99.5, 33, 33, 0],
  ],
  [
    [100, 0],
    [0, 100],
  ],
])('environments with a progress of %s are ordered as %s, begun ones first', (percents, expected) => {
  const environments = percents.map((percentOfCompetition) => ({ percentOfCompetition }));
  const shown = byProgress(environments).map(({ percentOfCompetition }) => percentOfCompetition);
  expect(shown).toEqual(expected);
});
