import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';

/** Number of the first activity that is not done, counting from 1. */
function getStarterActivity(activities: RoundActivity[]): number | undefined {
  const index = activities.findIndex(({ isDone }) => !isTrue(isDone));
  return index === -1 ? undefined : index + 1;
}

/**
 * Number of the activity to show: the one that the learner chose, or the first unfinished one if the open
 * module has a fixed order or the learner is past its end.
 */
export function getCurrentActivity(
  { allowNavigation, status }: Partial<Round>,
  activities: RoundActivity[],
  reached: number,
  unsent = activities.length,
): number {
  const isPastEnd = reached > activities.length;
  const isFree = isTrue(allowNavigation) || status === 'done';
  if (isFree && !isPastEnd) return reached;
  return getStarterActivity(activities) ?? (isPastEnd ? unsent : reached);
}
