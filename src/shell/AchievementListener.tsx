import { uniqBy } from 'es-toolkit';
import { Suspense, useState } from 'react';
import { asList } from '~/core/legacy';
import type { NewAchievementNotice } from '~/core/round/payload';
import { readUntold } from '~/core/round/untoldAchievements';
import { selectIdentity } from '~/core/store/auth';
import { selectEntity } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { lazyScreen } from './loading/lazyScreen';

const NewAchievements = lazyScreen(() => import('~/learner/celebration/NewAchievements'), 'NewAchievements', {
  isOptional: true,
});

/** Achievements that the service reports after a learner's answer or with the list of tracks. */
const newsIn = (name: 'competitionRoundAnswer' | 'competitionTracks') => (state: StoreState) =>
  selectEntity(state, name).ROOT?.ACHIEVEMENTS?.ACHIEVEMENT;
const selectOfAnswer = newsIn('competitionRoundAnswer');
const selectOfTracks = newsIn('competitionTracks');

/** Waits for new achievements. The code of the celebration loads with the first one. */
export function AchievementListener() {
  const { userId } = useAppSelector(selectIdentity);
  // The key resets the list for the next person who signs in.
  return <Listener key={userId} />;
}

function Listener() {
  const person = useAppSelector(selectIdentity);
  const ofAnswer = useAppSelector(selectOfAnswer);
  const ofTracks = useAppSelector(selectOfTracks);
  // Keeps the new achievements, because the store may drop the service's response before the celebration has
  // loaded.
  const [news, setNews] = useState<NewAchievementNotice[]>(() => readUntold(person));
  const known = uniqBy([...news, ...asList(ofAnswer), ...asList(ofTracks)], ({ id }) => id);
  if (known.length > news.length) setNews(known);
  return <Suspense>{news.length > 0 && <NewAchievements news={news} />}</Suspense>;
}
