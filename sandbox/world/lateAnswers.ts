import type { Environment } from './environments';
import type { Instance } from './instance';
import { openingOf, type RoundPlace } from './rounds';
import { findSetting, isEnabled } from './settings';

/**
 * Finds a setting about late answers. Companies with `enable_new_environment_screen` set it for each
 * environment, others once for the whole company.
 */
const lateRule = (
  { settings }: Instance,
  environment: Environment,
  id: 'allow_late_answer' | 'allow_score_for_late_answer',
) => findSetting(isEnabled(settings, 'enable_new_environment_screen') ? environment.settings : settings, id);

export const scoresLateAnswers = (instance: Instance, environment: Environment) =>
  lateRule(instance, environment, 'allow_score_for_late_answer')?.enabled === true;

/**
 * Whether a person can't play a module now. Modules stay open after their end, unless late answers are
 * switched off.
 */
export function isClosedTo(
  instance: Instance,
  { environment, round }: Pick<RoundPlace, 'environment' | 'round'>,
  userId: number,
  now: Date,
): boolean {
  const opening = openingOf(instance, round, userId, now);
  if (opening === 'over') return lateRule(instance, environment, 'allow_late_answer')?.enabled === false;
  return opening !== 'open';
}
