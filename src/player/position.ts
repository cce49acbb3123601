import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';

/** Number of the first activity that is not done, counting from 1; undefined when all are. */
function getStarterActivity(activities: RoundActivity[]): number | undefined {
  const index = activities.findIndex(({ isDone }) => !isTrue(isDone));
  return index === -1 ? undefined : index + 1;
}

/**
 * Number of the activity that is shown: the one that the learner came to, but in a module with fixed order the first
 * undone one. Whoever has come past the end goes on with what is still undone, or has yet to be sent.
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
