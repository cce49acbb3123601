/*
 * Turns achievements into answers for clients in two separate ways. One takes the achievements
 * that the person hasn't been sent yet and adds the avatar items that come with them. The other
 * lists what an environment offers and marks what the person already holds. The listing doesn't go
 * through `takeNewAchievements`, so asking for it uses up none of the pending ones.
 */
import type { Call, Family } from '../kit/family';
import { type LegacyValue, legacyDocument } from '../kit/legacyDocument';
import { dateText } from '../kit/serviceDates';
import { type Achievement, iconAddress, takeNewAchievements } from '../world/achievements';
import { memberOf } from '../world/environments';
import type { Instance } from '../world/instance';
import { accountOf, ownRecord, type Person } from '../world/people';
import { findEnvironment } from '../world/standings';
import { findStoreItem } from '../world/storeItems';
import { itemElement } from './store';

/** Avatar items that a new achievement gives the learner, who can put them on at once. */
function itemElements(instance: Instance, person: Person, achievement: Achievement): LegacyValue {
  // An achievement can belong to several environments, but a store item has to be shown in one.
  // The first environment that offers the achievement and has the person as a member is used, and
  // its id goes out with each item.
  const ids = achievement.achievement_competition.map(({ competition_id }) => competition_id);
  const environment = instance.environments.find(
    (one) => ids.includes(one.record.competition_id) && memberOf(one, person),
  );
  // Without a shared environment there is nowhere to show the items, so the achievement goes out
  // with an empty item list.
  if (!environment) return [];
  const account = accountOf(instance, person);
  const customer = { instance, environment, account, language: person.language_id };
  return achievement.achievement_item_store.items_avatar
    .filter(({ incluir_no_avatar }) => incluir_no_avatar)
    .map(({ item_id }) => ({
      ...itemElement(customer, findStoreItem(instance, item_id)),
      competitionId: environment.record.competition_id,
    })) as LegacyValue;
}

/** The person's new achievements. Each one is sent only once. */
export const newAchievements = (instance: Instance, person: Person): LegacyValue => ({
  ACHIEVEMENT: takeNewAchievements(instance, person).map((achievement) => ({
    id: achievement.achievement_id,
    name: achievement.name,
    description: achievement.description,
    imageUrl: iconAddress(instance, achievement),
    notify: achievement.user_notification,
    includeOnAvatar: achievement.achievement_item_store.items_avatar.some((item) => item.incluir_no_avatar),
    AVATAR_ITEMS: { AVATAR_ITEM: itemElements(instance, person, achievement) },
  })),
});

function getAchievements(call: Call) {
  const { instance, query } = call;
  const person = ownRecord(call, query.get('userId'));
  const environment = findEnvironment(instance, query.get('competitionId') ?? '');
  if (!memberOf(environment, person)) return legacyDocument({});
  const { competition_id } = environment.record;
  // Both conditions must hold: an inactive achievement disappears from the list even for people
  // who earned it.
  const offered = instance.achievements.filter(
    ({ status, achievement_competition }) =>
      status && achievement_competition.some((row) => row.competition_id === competition_id),
  );
  const ACHIEVEMENT = offered.map((achievement) => {
    // No row for this person means not earned yet: `completed` is then false and `achievementDate`
    // stays undefined.
    const held = achievement.user_achievements.find(({ user_id }) => user_id === person.user_id);
    return {
      id: achievement.achievement_id,
      name: achievement.name,
      description: achievement.description,
      imageUrl: iconAddress(instance, achievement),
      achievementDate: held && dateText(held.registration_date),
      completed: held !== undefined,
    };
  });
  return legacyDocument({ USERS: { USER: { id: person.user_id, ACHIEVEMENTS: { ACHIEVEMENT } } } });
}

export const environmentAchievements: Family = {
  people: { 'GET /ws/getAchievements.aspx': getAchievements },
};
