import { uniqBy } from 'es-toolkit';
import { Suspense, useState } from 'react';
import { asList } from '~/core/legacy';
import type { NewAchievementNotice } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { selectEntity } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { lazyScreen } from './lazyScreen';

const NewAchievements = lazyScreen(() => import('~/learner/celebration/NewAchievements'), 'NewAchievements', {
  isOptional: true,
});

/** Answers and lists of tracks tell what the learner has just reached. */
const newsIn = (name: 'competitionRoundAnswer' | 'competitionTracks') => (state: StoreState) =>
  selectEntity(state, name).ROOT?.ACHIEVEMENTS?.ACHIEVEMENT;
const selectOfAnswer = newsIn('competitionRoundAnswer');
const selectOfTracks = newsIn('competitionTracks');

/** Waits for something to celebrate; only then the celebration is fetched. */
export function AchievementListener() {
  const { userId } = useAppSelector(selectIdentity);
  // What one person was told of may be news to the next.
  return <Listener key={userId} />;
}

function Listener() {
  const ofAnswer = useAppSelector(selectOfAnswer);
  const ofTracks = useAppSelector(selectOfTracks);
  // The answer may be gone from the store before the celebration has come over a slow line.
  const [news, setNews] = useState<NewAchievementNotice[]>([]);
  const known = uniqBy([...news, ...asList(ofAnswer), ...asList(ofTracks)], ({ id }) => id);
  if (known.length > news.length) setNews(known);
  return <Suspense>{news.length > 0 && <NewAchievements news={news} />}</Suspense>;
}
