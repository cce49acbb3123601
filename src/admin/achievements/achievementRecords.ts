import { defineLoad } from '~/core/requests/defineLoad';
import { MAX_TAKE } from '~/data/listConstants';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';

type Id = string | number;

/** A group of achievements of which learners need all. If there are several groups, one is enough. */
export interface AchievementCondition {
  /** 0 for a new group */
  achievement_pre_requisite_id: number;
  achievement_pre_requisite_condition_details: { achievement_id: Id }[];
}

interface AchievementPrerequisite {
  conditions: AchievementCondition[];
}

/** A store item that learners get with the achievement. */
export interface AchievementRewardItem {
  item_id: Id;
  /** offers learners to put the item on at once */
  incluir_no_avatar: boolean;
}

/** The criterion of an achievement, and the values that the criterion needs. */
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
  /** file in the company's folder */
  icon: string;
  /** shows an animation when a learner reaches the achievement */
  user_notification: boolean;
  status: boolean;
  achievement_type_id: string;
  can_be_collective: boolean;
  settings: AchievementSettings;
  achievement_competition: { competition_id: number }[] | null;
  achievement_item_store: { items_avatar: AchievementRewardItem[] | null } | null;
  user_achievements: { login: string; registration_date: string }[] | null;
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

/** Loads all achievements of an environment, whatever their status. */
export const loadAchievementsByCompetition = defineLoad({
  entity: 'achievements',
  request: (customerId: string, competitionId: Id) => ({
    url: `/${customerId}/achievements/competition`,
    params: { competitionId },
  }),
});

/** Requests all achievements, for fields that offer them. */
export const allAchievements = (customerId: string) =>
  loadAchievements(customerId, { take: MAX_TAKE }).options();
