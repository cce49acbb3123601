import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';

/** Number of the first activity that is not done, counting from 1; undefined when all are. */
function getStarterActivity(activities: RoundActivity[]): number | undefined {
  const index = activities.findIndex(({ isDone }) => !isTrue(isDone));
  return index === -1 ? undefined : index + 1;
}

/**
 * Number of the shown activity: the one that the learner came to, but in a module with fixed order the first undone
 * one. Past the end, it is one that is undone or not sent yet.
 */
export function getCurrentActivity(
  { allowNavigation }: Partial<Round>,
  activities: RoundActivity[],
  reached: number,
  unsent = activities.length,
): number {
  const isPastEnd = reached > activities.length;
  if (isTrue(allowNavigation) && !isPastEnd) return reached;
  return getStarterActivity(activities) ?? (isPastEnd ? unsent : reached);
}
