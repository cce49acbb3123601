import { Suspense, useState } from 'react';
import { asList } from '~/core/legacy';
import { selectIdentity } from '~/core/store/auth';
import { selectEntity } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { lazyScreen } from './lazyScreen';

const NewAchievements = lazyScreen(() => import('~/learner/celebration/NewAchievements'), 'NewAchievements', {
  isOptional: true,
});

/** Answers and lists of tracks tell what the learner has just reached. */
const hasNews = (state: StoreState) =>
  (['competitionRoundAnswer', 'competitionTracks'] as const).some(
    (name) => asList(selectEntity(state, name).ROOT?.ACHIEVEMENTS?.ACHIEVEMENT).length > 0,
  );

/** Waits for something to celebrate; only then the celebration is fetched. */
export function AchievementListener() {
  const { userId } = useAppSelector(selectIdentity);
  // What one person was told of may be news to the next.
  return <Listener key={userId} />;
}

function Listener() {
  const isNow = useAppSelector(hasNews);
  const [isAwake, setIsAwake] = useState(isNow);
  if (isNow && !isAwake) setIsAwake(true);
  return <Suspense>{isAwake && <NewAchievements />}</Suspense>;
}
