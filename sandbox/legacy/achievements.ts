import type { LegacyValue } from '../kit/legacyDocument';
import { takeNewAchievements } from '../world/achievements';
import type { Instance } from '../world/instance';
import type { Person } from '../world/people';

/** What somebody has just reached; each is told once. */
export const newAchievements = (instance: Instance, person: Person): LegacyValue => ({
  ACHIEVEMENT: takeNewAchievements(instance, person).map((achievement) => ({
    id: achievement.achievement_id,
    name: achievement.name,
    description: achievement.description,
    imageUrl: achievement.icon,
    notify: achievement.user_notification,
    includeOnAvatar: false,
  })),
});
