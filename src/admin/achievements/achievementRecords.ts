import { defineLoad } from '~/core/loads/defineLoad';
import { MAX_TAKE } from '~/data/listConstants';
import { defineRecordLoad } from '../editors/useRecordLoads';

type Id = string | number;

/** Achievements that must all be there before another. Of several such groups one is enough. */
export interface AchievementCondition {
  /** 0 for a new group */
  achievement_pre_requisite_id: number;
  achievement_pre_requisite_condition_details: { achievement_id: Id }[];
}

export interface AchievementPrerequisite {
  conditions: AchievementCondition[];
}

/** Something of the store that learners get with the achievement. */
export interface AchievementRewardItem {
  item_id: Id;
  /** offers to put it on at once */
  incluir_no_avatar: boolean;
}

/** What must be the case, and how much of it. */
export interface AchievementSettings {
  criteria_id: string | null;
  round_id: number | null;
  value: string | number | null;
  achievement_pre_requisite: AchievementPrerequisite | null;
}

export interface Achievement {
  achievement_id: number;
  name: string;
  description: string;
  /** a file in the company's folder */
  icon: string;
  /** shown with an animation when it is reached */
  user_notification: boolean;
  status: boolean;
  achievement_type_id: string;
  can_be_collective: boolean;
  settings: AchievementSettings;
  achievement_competition: { competition_id: number }[];
  achievement_item_store: { items_avatar: AchievementRewardItem[] } | null;
  user_achievements: { login: string; registration_date: string }[];
}

interface AchievementRow {
  achievementId: number;
  name: string;
  description: string;
  status: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    achievement: ResultBody<Achievement>;
    achievements: ListBody<AchievementRow>;
  }
}

export const loadAchievement = defineRecordLoad('achievement', 'achievements');

interface Wanted {
  take?: number;
  status?: string;
}

export const loadAchievements = defineLoad({
  entity: 'achievements',
  request: (customerId: string, { take, status }: Wanted = {}) => ({
    url: `/${customerId}/achievements`,
    params: { skip: 0, take, status, decentralizedManagementFilterTypeKeys: 'Editable' },
  }),
});

/** All of an environment, whatever their status. */
export const loadAchievementsByCompetition = defineLoad({
  entity: 'achievements',
  request: (customerId: string, competitionId: Id) => ({
    url: `/${customerId}/achievements/competition`,
    params: { competitionId },
  }),
});

/** All that can be chosen, as they travel. */
export const allAchievements = (customerId: string) =>
  loadAchievements(customerId, { take: MAX_TAKE }).options();
