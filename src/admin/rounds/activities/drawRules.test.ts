/*
 * Checks how a draw rule becomes module fields, how it is read back from them, and which draws are
 * refused. Each accepted draw in the table has to survive the round trip through valuesOfDraw and
 * drawRuleOf.
 */
import { expect, test } from 'vitest';
import { ALL_ACTIVITIES, type Draw, drawRuleOf, faultOf, nextGroup, valuesOfDraw } from './drawRules';

const RANGE = 'vyx.admin.RoundFormActivitiesButtonsRules.MessageError';
const NO_GROUP = 'vyx.admin.RoundFormActivitiesButtonsRules.MessageErrorQuestionGroupId';
/**
 * The id may be a text because an empty one stands for a category not chosen yet.
 */
const of = (question_group_id: number | string, total_of_activities: number) => ({
  question_group_id,
  total_of_activities,
});

// The first case leaves 10 - (5 + 3) = 2. The second would leave 2 - 3 = -1, which is raised to 0.
test('a further category for a draw proposes the remaining number', () => {
  expect([nextGroup('1', 10, [of(1, 5), of(2, 3)]), nextGroup('1', 2, [of(1, 3)])]).toMatchObject([
    { round_id: 1, total_of_activities: 2 },
    { total_of_activities: 0 },
  ]);
});

test.each<[string, Draw, number, string | undefined]>([
  ['all in order', { rule: 'allOrder', count: 0, groups: [] }, ALL_ACTIVITIES, undefined],
  ['all, shuffled', { rule: 'allRandom', count: 0, groups: [] }, ALL_ACTIVITIES, undefined],
  ['some', { rule: 'partialRandom', count: 3, groups: [] }, 3, undefined],
  ['none, which can’t be played', { rule: 'partialRandom', count: 0, groups: [] }, 0, RANGE],
  ['more than there are', { rule: 'partialRandom', count: 6, groups: [] }, 6, RANGE],
  [
    'some of each category',
    { rule: 'partialByCategory', count: 0, groups: [of(1, 2), of(2, 1)] },
    3,
    undefined,
  ],
  ['more than a category has', { rule: 'partialByCategory', count: 0, groups: [of(1, 3)] }, 3, RANGE],
  ['none of any category', { rule: 'partialByCategory', count: 0, groups: [of(1, 0)] }, 0, RANGE],
  ['no category', { rule: 'partialByCategory', count: 0, groups: [of('', 1)] }, 1, NO_GROUP],
])('the draw rule %s is stored or refused', (_, draw, total, fault) => {
  // The total is checked for refused draws too, since valuesOfDraw doesn't validate.
  const values = valuesOfDraw(draw);
  expect(values.total_of_activities).toBe(total);
  // The module has 5 activities and each category 2, so drawing 6 in all or 3 from one category is
  // out of range.
  expect(faultOf(draw, 5, () => 2)).toBe(fault);
  if (!fault) expect(drawRuleOf(values)).toBe(draw.rule);
});
