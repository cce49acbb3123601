import { Suspense, useEffect, useRef, useState } from 'react';
import { asList, isTrue } from '~/core/legacy';
import { addNotificationWithThumb } from '~/core/notices';
import { isOnline } from '~/core/platform';
import { selectAnswerAchievements } from '~/core/round/currentRound';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectTrackAchievements } from '~/core/tracks/selectors';
import { lazyScreen } from '~/shell/lazyScreen';
import { Confetti } from './Confetti';
import type { UnlockedItem } from './UnlockedItems';

const UnlockedItems = lazyScreen(() => import('./UnlockedItems'), 'UnlockedItems', { isOptional: true });

const CONFETTI_MS = 8000;

/** Tells learners of everything that they reach, once. */
export function NewAchievements() {
  const dispatch = useAppDispatch();
  const ofAnswer = useAppSelector(selectAnswerAchievements);
  const ofTracks = useAppSelector(selectTrackAchievements);
  const told = useRef(new Set<string>());
  const [hasConfetti, setHasConfetti] = useState(false);
  const [unlocked, setUnlocked] = useState<UnlockedItem[]>([]);

  useEffect(() => {
    const news = [...ofAnswer, ...ofTracks].filter(({ id }) => !told.current.has(id));
    for (const achievement of news) {
      const { id, name = '', description = '', imageUrl = '', notify, includeOnAvatar } = achievement;
      told.current.add(id);
      // Without a network the lists are kept ones, and what they tell was news when they came.
      if (!isOnline()) continue;
      if (isTrue(notify)) {
        dispatch(addNotificationWithThumb(name, description, imageUrl));
        setHasConfetti(true);
      }
      if (isTrue(includeOnAvatar)) {
        const items = asList(achievement.AVATAR_ITEMS?.AVATAR_ITEM) as unknown as UnlockedItem[];
        setUnlocked((waiting) => [...waiting, ...items]);
      }
    }
  }, [dispatch, ofAnswer, ofTracks]);

  return (
    <Suspense>
      {hasConfetti && <Confetti hideAfter={CONFETTI_MS} onHideComplete={() => setHasConfetti(false)} />}
      {unlocked.length > 0 && (
        <UnlockedItems items={unlocked} onSeen={() => setUnlocked(([, ...others]) => others)} />
      )}
    </Suspense>
  );
}
