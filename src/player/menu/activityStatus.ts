/*
 * Picks the status entry of one activity by testing cases in a fixed order: late, not done,
 * unmarked type, then the correction. The first match wins, so a late activity is shown as late
 * even if it was marked correct.
 */
import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';
import { readDate } from '~/core/time/dates';
import { ActivityStatus, type RoundStatusEntry } from '~/data/activityStatuses';
import { ACTIVITY_TYPES } from '../activityPlayers';

const BY_CORRECTION: Record<string, RoundStatusEntry> = {
  correct: ActivityStatus.DONE,
  partially_correct: ActivityStatus.PARTIALLY_CORRECT,
  waiting: ActivityStatus.WAITING_CORRECTION,
};

interface StatusFacts {
  activity: RoundActivity;
  round: Partial<Round>;
  /** Late answers earn nothing, and partial scores do not count. */
  isLateWorthless: boolean;
  now?: Date;
}

export function activityStatusOf({ activity, round, isLateWorthless, now = new Date() }: StatusFacts) {
  // Needs both an answer date and an end date, and the end must have been reached: an end equal to
  // now already counts.
  const isLate =
    isLateWorthless &&
    isTrue(activity.answeredLate) &&
    Boolean(activity.answerDate && round.endDate) &&
    readDate(round.endDate ?? '') <= now;
  if (isLate) return ActivityStatus.FORA_PRAZO;
  const type = ACTIVITY_TYPES[activity.type];
  // An undone activity is a miss only after the round is done, and not for types that are never
  // done; otherwise it stays CURRENT.
  if (!isTrue(activity.isDone))
    return round.status === 'done' && !type?.isNeverDone ? ActivityStatus.NOT_DONE : ActivityStatus.CURRENT;
  if (type?.isUnmarked) return ActivityStatus.DONE;
  // A missing or unlisted correction ends up as FAILED.
  return BY_CORRECTION[activity.isCorrect ?? ''] ?? ActivityStatus.FAILED;
}
