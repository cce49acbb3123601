import { addMinutes } from 'date-fns';
import type { Instance } from './instance';
import { openRenewals } from './recertifications';
import { applyAudiences } from './targetAudiences';
import type { World } from './world';

const MINUTES_BETWEEN = 5;

/**
 * Opens the tracks that people have to repeat by now, and gives people the tracks of their target audiences.
 * Runs only every few minutes, because it goes through everybody.
 */
export function updateTraining(world: World, instance: Instance, now: Date) {
  const { training_updated_at: last } = instance;
  if (last && now < addMinutes(last, MINUTES_BETWEEN)) return;
  instance.training_updated_at = now.toISOString();
  openRenewals(world, instance, now);
  applyAudiences(instance, now);
}
