/*
 * Checks the selector against a real app store rather than a mocked state. A row gives the
 * company's settings, the environment's settings and the expected answer; both groups are stored
 * as entities before the selector reads them.
 */
import { expect, test } from 'vitest';
import { setEntity } from '~/core/store/entities';
import { createAppStore } from '~/core/store/store';
import { selectIsLateWorthless } from './ActivitySideMenuScoreDetail';

const LATE = 'allow_score_for_late_answer';
const PARTIAL = 'count_partial_score_in_rankings';
const V2 = 'enable_new_environment_screen';
const stored = (settings: Record<string, boolean>) => ({
  results: Object.entries(settings).map(([settingId, enabled]) => ({ settingId, enabled, value: '' })),
});

// The last row proves which group wins: with V2 on, the company's LATE of true is passed over and
// the environment's false is used, so the result is true.
test.each([
  ['were never set', {}, {}, false],
  ['are both off', { [LATE]: false }, { [PARTIAL]: false }, true],
  ['score late answers', { [LATE]: true }, { [PARTIAL]: false }, false],
  ['count parts of a score', { [LATE]: false }, { [PARTIAL]: true }, false],
  ['are the environment’s own', { [LATE]: true, [V2]: true }, { [LATE]: false, [PARTIAL]: false }, true],
])('whether late answers are worth nothing if the settings %s', (_, company, environment, isWorthless) => {
  const store = createAppStore();
  store.dispatch(setEntity('instanceSettings', stored(company)));
  store.dispatch(setEntity('competitionSettings', stored(environment)));
  expect(selectIsLateWorthless(store.getState())).toBe(isWorthless);
});
