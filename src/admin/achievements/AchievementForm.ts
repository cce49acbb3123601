/*
 * Defines the editor for one achievement, as a configuration for `recordEditor`. A stored
 * achievement passes through `selectAchievementForEdit`, which tidies its conditions, and `read`,
 * which turns it into flat form values; `send` turns those values back into the stored shape.
 * `read` and `send` mirror each other, so a field that one reshapes must be reshaped back by the
 * other. The criterion in `settings.criteria_id` decides which of the two environment fields
 * counts.
 */
import { selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';
import { recordEditor } from '../kit/editors/recordEditor';
import { AchievementsFormUsers } from './AchievementsFormUsers';
import { achievementElements } from './achievementElements';
import {
  type Achievement,
  type AchievementRewardItem,
  type AchievementSettings,
  loadAchievement,
  loadAchievements,
} from './achievementRecords';
import { OF_ACHIEVEMENTS, OF_MODULE } from './criteria';
import { conditionsToSend, isChosen } from './prerequisites';

export interface AchievementValues {
  /**
   * Undefined until the achievement has been saved once; the tab of users depends on it.
   */
  achievement_id?: number;
  name: string;
  description: string;
  icon: string | null;
  user_notification: boolean;
  status: boolean;
  achievement_type_id: string;
  can_be_collective: boolean;
  settings: AchievementSettings;
  /** environment of the module, if the achievement is given for one module */
  competition_id: number | null;
  /** environments in which the achievement can be reached, if it is not given for one module */
  achievement_competition: number[];
  /**
   * Rows may still be without a chosen item while the form is open; `send` drops those.
   */
  achievement_item_store: { items_avatar: AchievementRewardItem[] };
  user_achievements: NonNullable<Achievement['user_achievements']>;
}

/**
 * Prepares the stored achievement for the form. Leaves out conditions that list no achievements, and all
 * conditions if the criterion doesn't use them.
 */
function selectAchievementForEdit(state: StoreState): Achievement | undefined {
  const achievement = selectResult(state, 'achievement');
  if (!achievement) return undefined;
  const { criteria_id, achievement_pre_requisite: stored } = achievement.settings;
  const conditions = (stored?.conditions ?? []).filter(
    (group) => group.achievement_pre_requisite_condition_details.length > 0,
  );
  // With the right criterion but nothing stored, this yields an object with an empty list of
  // conditions, and not null.
  const achievement_pre_requisite = criteria_id === OF_ACHIEVEMENTS ? { ...stored, conditions } : null;
  return { ...achievement, settings: { ...achievement.settings, achievement_pre_requisite } };
}

/**
 * Splits the stored list of environments into two form fields. For the module criterion, a list
 * with environment 7 becomes `competition_id` 7 and an empty list; for others, environments 3 and
 * 5 become [3, 5] and `competition_id` null. Missing lists become empty ones, so that the fields
 * can rely on arrays.
 */
function read(achievement: Achievement): AchievementValues {
  const { achievement_competition, achievement_item_store: reward, user_achievements } = achievement;
  const environments = (achievement_competition ?? []).map(({ competition_id }) => competition_id);
  const isOfModule = achievement.settings.criteria_id === OF_MODULE;
  return {
    ...achievement,
    competition_id: isOfModule ? (environments[0] ?? null) : null,
    achievement_competition: isOfModule ? [] : environments,
    achievement_item_store: { ...reward, items_avatar: reward?.items_avatar ?? [] },
    user_achievements: user_achievements ?? [],
  };
}

export default recordEditor({
  form: 'editorAchievementForm',
  entity: 'achievement',
  load: loadAchievement,
  find: selectAchievementForEdit,
  param: 'achievementId',
  path: 'achievements',
  id: 'achievement_id',
  findNew: { by: 'name', list: (customerId) => loadAchievements(customerId, { take: MAX_TAKE }) },
  read,
  start: {
    user_notification: true,
    status: true,
    achievement_type_id: 'achievement',
    settings: { criteria_id: null, round_id: null, value: null, achievement_pre_requisite: null },
    competition_id: null,
    achievement_competition: [],
    achievement_item_store: { items_avatar: [] },
  },
  tabs: {
    basic: { label: 'vyx.admin.AchievementForm.TabBasic' },
    users: { label: 'vyx.admin.AchievementForm.TabUser' },
  },
  // Hides the tab of users for a new achievement, which has no id yet.
  useTabs: (form) => {
    const { achievement_id, user_achievements = [] } = form.getValues();
    return { users: { visible: achievement_id !== undefined, count: user_achievements.length } };
  },
  elements: [...achievementElements, { tab: 'users', component: AchievementsFormUsers }],
  // Takes the reshaped fields out of the values and passes the rest on as it is. The criterion at
  // the time of saving picks the source of the environments: `competition_id` 7 becomes a list of
  // one entry, and [3, 5] becomes two entries with one id each. A value left in the other field
  // after a change of criterion is therefore not sent as an environment. A null prerequisite stays
  // null.
  send({ competition_id, achievement_competition, achievement_item_store, ...achievement }) {
    const { settings } = achievement;
    const { achievement_pre_requisite: prerequisite } = settings;
    return {
      ...achievement,
      settings: {
        ...settings,
        achievement_pre_requisite: prerequisite && {
          ...prerequisite,
          conditions: conditionsToSend(prerequisite.conditions),
        },
      },
      achievement_competition:
        settings.criteria_id === OF_MODULE
          ? [{ competition_id, selected_competitions: '' }]
          : achievement_competition.map((id) => ({ competition_id: id })),
      achievement_item_store: {
        ...achievement_item_store,
        items_avatar: achievement_item_store.items_avatar.filter(({ item_id }) => isChosen(item_id)),
      },
    };
  },
  reload: ['competitionAchievements', 'userAchievement'],
});
