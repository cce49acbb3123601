import type { Call, Family } from '../kit/family';
import { type LegacyValue, legacyDocument } from '../kit/legacyDocument';
import { dateText } from '../kit/serviceDates';
import { type Achievement, takeNewAchievements } from '../world/achievements';
import { avatarItem } from '../world/avatarCatalogue';
import type { Instance } from '../world/instance';
import { accountOf, ownRecord, type Person } from '../world/people';
import { findEnvironment, memberOf } from '../world/standings';
import { avatarItemElement } from './store';

/** The items that an achievement has given somebody, as the store shows them. */
function itemElements(instance: Instance, person: Person, { item_ids, ...achievement }: Achievement) {
  const competitionId = achievement.achievement_competition[0]?.competition_id;
  const account = accountOf(instance, person);
  const customer = { instance, account, language: person.language_id };
  return item_ids.map((id) => ({ ...avatarItemElement(customer, avatarItem(id)), competitionId }));
}

/** What somebody has just reached; each is told once. */
export const newAchievements = (instance: Instance, person: Person): LegacyValue => ({
  ACHIEVEMENT: takeNewAchievements(instance, person).map((achievement) => ({
    id: achievement.achievement_id,
    name: achievement.name,
    description: achievement.description,
    imageUrl: achievement.icon,
    notify: achievement.user_notification,
    includeOnAvatar: achievement.item_ids.length > 0,
    AVATAR_ITEMS: { AVATAR_ITEM: itemElements(instance, person, achievement) as LegacyValue },
  })),
});

function getAchievements(call: Call) {
  const { instance, query } = call;
  const person = ownRecord(call, query.get('userId'));
  const environment = findEnvironment(instance, query.get('competitionId') ?? '');
  if (!memberOf(environment, person)) return legacyDocument({});
  const { competition_id } = environment.record;
  const offered = instance.achievements.filter(
    ({ status, achievement_competition }) =>
      status && achievement_competition.some((row) => row.competition_id === competition_id),
  );
  const ACHIEVEMENT = offered.map(({ achievement_id, name, description, icon, user_achievements }) => {
    const held = user_achievements.find(({ user_id }) => user_id === person.user_id);
    return {
      id: achievement_id,
      name,
      description,
      imageUrl: icon,
      achievementDate: held && dateText(held.registration_date),
      completed: held !== undefined,
    };
  });
  return legacyDocument({ USERS: { USER: { id: person.user_id, ACHIEVEMENTS: { ACHIEVEMENT } } } });
}

/** What there is to reach in an environment, as one person sees it. */
export const environmentAchievements: Family = {
  people: { 'GET /ws/getAchievements.aspx': getAchievements },
};
