import { expect, test } from 'vitest';
import { setEntity } from '~/core/store/entities';
import { createAppStore } from '~/core/store/store';
import { selectIsLateWorthless } from './ActivitySideMenuScoreDetail';

const LATE = 'allow_score_for_late_answer';
const switchedOn = (ids: string[]) => ({
  results: ids.map((settingId) => ({ settingId, enabled: true, value: '' })),
});

test.each([
  ['where they were never set', [], [], true],
  ['where the company scores them', [LATE], [], false],
  ['where the V2 screens leave that to the environment', [LATE, 'enable_new_environment_screen'], [], true],
  ['where parts of a score count', [], ['count_partial_score_in_rankings'], false],
])('late answers are told apart %s', (_, company, environment, isWorthless) => {
  const store = createAppStore();
  store.dispatch(setEntity('instanceSettings', switchedOn(company)));
  store.dispatch(setEntity('competitionSettings', switchedOn(environment)));
  expect(selectIsLateWorthless(store.getState())).toBe(isWorthless);
});
