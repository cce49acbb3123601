import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';

/** Number of the first activity that is not done, counting from 1; undefined when all are. */
export function getStarterActivity(activities: RoundActivity[]): number | undefined {
  const index = activities.findIndex(({ isDone }) => !isTrue(isDone));
  return index === -1 ? undefined : index + 1;
}

/** The activity that is shown: in a module with fixed order the first undone one, else the one the learner chose. */
export const getCurrentActivity = (
  { allowNavigation }: Partial<Round>,
  activities: RoundActivity[],
  chosen: number,
): number => (isTrue(allowNavigation) ? chosen : (getStarterActivity(activities) ?? chosen));

/** Where the learner goes after an activity. After the last one of a free module, to the first undone. */
export function getNextActivity(
  { allowNavigation }: Partial<Round>,
  activities: RoundActivity[],
  current: number,
): number {
  if (current < activities.length) return current + 1;
  return isTrue(allowNavigation) ? (getStarterActivity(activities) ?? 1) : current;
}
