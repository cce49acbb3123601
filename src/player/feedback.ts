import { isTrue } from '~/core/legacy';
import type { RoundActivity } from '~/core/round/payload';
import { activityFeedbacks } from '~/core/round/selectors';
import { ACTIVITY_TYPES } from './players';

export interface Feedback {
  message: string;
  /** how the answer was marked; "unmarked" where none is right or wrong */
  isCorrect?: string;
}

/** What the module says to the answer just given; nothing when it has no words for it. */
export function feedbackOf(activity: Partial<RoundActivity>): Feedback | undefined {
  if (!isTrue(activity.isDone)) return;
  const isCorrect =
    activity.type && ACTIVITY_TYPES[activity.type]?.isUnmarked ? 'unmarked' : activity.isCorrect;
  const kind = ['correct', 'unmarked'].includes(isCorrect ?? '') ? 'correto' : 'incorreto';
  const message = activityFeedbacks(activity).find(({ typeID }) => typeID === kind)?.text;
  return message ? { message, isCorrect } : undefined;
}
