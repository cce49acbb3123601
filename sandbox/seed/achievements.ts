/*
 * Builds one achievement record for the demo data from its ids and the few fields that differ, and
 * fills in the rest with fixed values.
 */
import type { Achievement } from '../world/achievements';

/** An achievement in an environment. `round_id` is only needed for criteria about a module. */
export const demoAchievement = (
  achievement_id: number,
  competition_id: number,
  own: Pick<Achievement, 'name' | 'description'> & {
    criteria_id: string;
    round_id?: number;
    value: string;
    /**
     * Each id becomes one avatar item, in the given order; repeated ids stay repeated.
     */
    item_ids?: number[];
  },
): Achievement => {
  // A missing `round_id` becomes null and missing `item_ids` leave `items_avatar` empty. The icon
  // cycles through five pictures by id: 5 gives achievement05.png and 6 starts again at
  // achievement01.png.
  const { name, description, criteria_id, round_id = null, value, item_ids = [] } = own;
  return {
    achievement_id,
    name,
    description,
    icon: `achievement0${((achievement_id - 1) % 5) + 1}.png`,
    user_notification: true,
    status: true,
    settings: { criteria_id, round_id, value, achievement_pre_requisite: null },
    achievement_competition: [{ competition_id }],
    achievement_item_store: {
      items_avatar: item_ids.map((item_id) => ({ item_id, incluir_no_avatar: true })),
    },
    user_achievements: [],
    achievement_type_id: 'achievement',
    can_be_collective: false,
  };
};
