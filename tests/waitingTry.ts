import { findPerson } from '../sandbox/world/people';
import { handOutAttempt } from '../sandbox/world/playing';
import { findRound } from '../sandbox/world/rounds';
import type { startWorld } from './world';

/**
 * Gives Ana an attempt with a time limit at a module, as if she had begun before the module got its
 * prerequisite.
 */
export function giveWaitingTry({ sandbox: { world } }: Awaited<ReturnType<typeof startWorld>>, id: number) {
  const instance = world.instances[0]!;
  const place = findRound(instance, id);
  const { prerequisite } = place.round;
  Object.assign(place.round, { limit_time: 300, prerequisite: null });
  const person = findPerson(instance, 101);
  const attempt = handOutAttempt({ ...place, instance, person, world, now: new Date() })!;
  place.round.prerequisite = prerequisite;
  return attempt;
}
