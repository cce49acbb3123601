import { sumBy } from 'es-toolkit';
import type { RoundValues } from '../roundValues';

/** Value that stands for all activities of a module. */
export const ALL_ACTIVITIES = 999;

/** Rules for choosing among a module's activities, with translation keys. */
export const DRAW_RULES = {
  allOrder: 'vyx.admin.RoundFormActivitiesButtonsRules.RulesInOrder',
  allRandom: 'vyx.admin.RoundFormActivitiesButtonsRules.RulesRandom',
  partialRandom: 'vyx.admin.RoundFormActivitiesButtonsRules.RulesPartialRandom',
  partialByCategory: 'vyx.admin.RoundFormActivitiesButtonsRules.RulesPartialRandomCategoryr',
} as const;

export type DrawRule = keyof typeof DRAW_RULES;

type DrawValues = Pick<RoundValues, 'randomize_activities' | 'total_of_activities' | 'question_group_rules'>;

export function drawRuleOf({
  question_group_rules,
  total_of_activities,
  randomize_activities,
}: DrawValues): DrawRule {
  if (question_group_rules?.length) return 'partialByCategory';
  if (!randomize_activities) return 'allOrder';
  return total_of_activities === ALL_ACTIVITIES ? 'allRandom' : 'partialRandom';
}

export interface Draw {
  rule: DrawRule;
  /** number of activities to draw */
  count: number;
  groups: DrawGroup[];
}

export type DrawGroup = NonNullable<RoundValues['question_group_rules']>[number];

/** A new category, which draws as many activities as the other categories leave. */
export function nextGroup(roundId: string, all: number, groups: DrawGroup[] = []): DrawGroup {
  const left = all - sumBy(groups, ({ total_of_activities }) => Number(total_of_activities));
  return { round_id: Number(roundId), question_group_id: 0, total_of_activities: Math.max(0, left) };
}

/** Fields of a module that together hold its rule for drawing activities. */
export const DRAW_FIELDS: (keyof DrawValues)[] = [
  'randomize_activities',
  'total_of_activities',
  'question_group_rules',
];
export const DRAW_NAMES = Object.fromEntries(
  DRAW_FIELDS.map((field) => [field, 'vyx.admin.RoundFormActivitiesButtonsRules.Rules']),
);

/** Turns a rule for drawing activities into the values of the module's fields. */
export function valuesOfDraw({ rule, count, groups }: Draw): Required<DrawValues> {
  const ofGroups = sumBy(groups, ({ total_of_activities }) => Number(total_of_activities));
  const total = { partialByCategory: ofGroups, partialRandom: count }[rule as string] ?? ALL_ACTIVITIES;
  return {
    randomize_activities: rule !== 'allOrder',
    total_of_activities: total,
    question_group_rules: rule === 'partialByCategory' ? groups : [],
  };
}

/**
 * Translation key of the error in a rule for drawing activities. A module that draws no activities could not
 * be played.
 */
export function faultOf(
  { rule, count, groups }: Draw,
  all: number,
  inGroup: (id: unknown) => number,
): string | undefined {
  if (rule === 'partialRandom' && !(count >= 1 && count <= all)) {
    return 'vyx.admin.RoundFormActivitiesButtonsRules.MessageError';
  }
  if (rule !== 'partialByCategory') return;
  if (groups.some(({ question_group_id }) => !Number(question_group_id))) {
    return 'vyx.admin.RoundFormActivitiesButtonsRules.MessageErrorQuestionGroupId';
  }
  const isTooMuch = groups.some(
    ({ question_group_id, total_of_activities: asked }) => asked < 0 || asked > inGroup(question_group_id),
  );
  const isNothing = groups.every(({ total_of_activities }) => !Number(total_of_activities));
  return isTooMuch || isNothing ? 'vyx.admin.RoundFormActivitiesButtonsRules.MessageError' : undefined;
}
