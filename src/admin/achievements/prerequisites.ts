import type { AchievementCondition } from './achievementRecords';

/** "Select" stands for nothing. */
export const isChosen = (id: string | number) => Number(id) > 0;

export const newCondition = (): AchievementCondition => ({
  achievement_pre_requisite_id: 0,
  achievement_pre_requisite_condition_details: [{ achievement_id: '0' }],
});

/** Without what was left open. A stored group goes out empty, by which the service knows that it is to go. */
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

/** Takes a group away: one that is stored stays without anything in it, until it is saved. */
export const withoutCondition = (conditions: AchievementCondition[], place: number) =>
  conditions.flatMap((condition, index) => {
    if (index !== place) return [condition];
    if (condition.achievement_pre_requisite_id === 0) return [];
    return [{ ...condition, achievement_pre_requisite_condition_details: [] }];
  });
