import { tabStorage } from '../device/storage';
import type { NewAchievementNotice } from './payload';

const keyOf = (userId: string | number) => `untoldAchievements_${userId}`;

/** Achievements whose notice waits until the learner leaves the module. They survive a reload. */
export const readUntold = (userId: string | number): NewAchievementNotice[] =>
  JSON.parse(tabStorage.getItem(keyOf(userId)) ?? '[]');

export function keepUntold(userId: string | number, news: NewAchievementNotice[]) {
  if (news.length) tabStorage.setItem(keyOf(userId), JSON.stringify(news));
  else tabStorage.removeItem(keyOf(userId));
}
