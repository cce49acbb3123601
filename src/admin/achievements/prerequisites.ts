import type { AchievementCondition } from './achievementRecords';

/** False for the entry "Select" of a list, whose id is 0. */
export const isChosen = (id: string | number) => Number(id) > 0;

export const newCondition = (): AchievementCondition => ({
  achievement_pre_requisite_id: 0,
  achievement_pre_requisite_condition_details: [{ achievement_id: '0' }],
});

/**
 * Leaves out conditions for which no achievement is chosen. An empty group that the service has stored is
 * sent, so that the service deletes it.
 */
export const conditionsToSend = (conditions: AchievementCondition[]): AchievementCondition[] =>
  conditions
    .map((condition) => ({
      ...condition,
      achievement_pre_requisite_condition_details:
        condition.achievement_pre_requisite_condition_details.filter(({ achievement_id }) =>
          isChosen(achievement_id),
        ),
    }))
    .filter(
      ({ achievement_pre_requisite_id: id, achievement_pre_requisite_condition_details: details }) =>
        id !== 0 || details.length > 0,
    );

export const hasPrerequisite = (conditions: AchievementCondition[] = []) =>
  conditionsToSend(conditions).some(
    (condition) => condition.achievement_pre_requisite_condition_details.length > 0,
  );

/**
 * Removes a group of achievements. A stored group stays without achievements until the save, so that the
 * service deletes it.
 */
export const withoutCondition = (conditions: AchievementCondition[], place: number) =>
  conditions.flatMap((condition, index) => {
    if (index !== place) return [condition];
    if (condition.achievement_pre_requisite_id === 0) return [];
    return [{ ...condition, achievement_pre_requisite_condition_details: [] }];
  });
