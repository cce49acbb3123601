import { isTrue } from '~/core/legacy';
import type { RoundActivity } from '~/core/round/payload';
import { activityFeedbacks } from '~/core/round/selectors';
import { ACTIVITY_TYPES } from './activityPlayers';

export interface Feedback {
  message: string;
  /** How the answer was marked: "unmarked" for activities without right and wrong answers. */
  isCorrect?: string;
}

/** The module's feedback to the last answer, if it has any. */
export function feedbackOf(activity: Partial<RoundActivity>): Feedback | undefined {
  if (!isTrue(activity.isDone)) return;
  const isCorrect =
    activity.type && ACTIVITY_TYPES[activity.type]?.isUnmarked ? 'unmarked' : activity.isCorrect;
  const kind = ['correct', 'unmarked'].includes(isCorrect ?? '') ? 'correto' : 'incorreto';
  const message = activityFeedbacks(activity).find(({ typeID }) => typeID === kind)?.text;
  return message ? { message, isCorrect } : undefined;
}
