import { deviceStorage } from '../device/storage';
import type { selectIdentity } from '../store/auth';
import type { NewAchievementNotice } from './payload';

type Person = ReturnType<typeof selectIdentity>;

const keyOf = ({ customerId, userId }: Person) => `untoldAchievements_${customerId}_${userId}`;

/** Achievements whose notice waits until the learner leaves the module, perhaps by closing the page. */
export const readUntold = (person: Person): NewAchievementNotice[] =>
  JSON.parse(deviceStorage.getItem(keyOf(person)) ?? '[]');

export function keepUntold(person: Person, news: NewAchievementNotice[]) {
  if (news.length) deviceStorage.setItem(keyOf(person), JSON.stringify(news));
  else deviceStorage.removeItem(keyOf(person));
}
