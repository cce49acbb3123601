import { uniqBy } from 'es-toolkit';
import { Suspense, useEffect, useRef, useState } from 'react';
import { asList, isTrue } from '~/core/legacy';
import { addNotificationWithThumb } from '~/core/notices';
import { selectAnswerAchievements } from '~/core/round/currentRound';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectTrackAchievements } from '~/core/tracks/selectors';
import { lazyScreen } from '~/shell/lazyScreen';
import medal from '../achievements/unlocked.svg';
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
  /** the achievements that confetti is falling for */
  const [celebrated, setCelebrated] = useState<string[]>([]);
  const [unlocked, setUnlocked] = useState<UnlockedItem[]>([]);

  useEffect(() => {
    const news = uniqBy([...ofAnswer, ...ofTracks], ({ id }) => id).filter(({ id }) => !told.current.has(id));
    for (const { id, name = '', description = '', imageUrl, notify } of news) {
      told.current.add(id);
      if (isTrue(notify)) dispatch(addNotificationWithThumb(name, description, imageUrl || medal));
    }
    const occasion = news.find(({ notify }) => isTrue(notify));
    if (occasion) setCelebrated((earlier) => [...earlier, occasion.id]);

    const items = news
      .filter(({ includeOnAvatar }) => isTrue(includeOnAvatar))
      .flatMap(({ AVATAR_ITEMS }) => asList(AVATAR_ITEMS?.AVATAR_ITEM) as unknown as UnlockedItem[]);
    // Two achievements may bring the same.
    setUnlocked((waiting) => uniqBy([...waiting, ...items], (item) => `${item.competitionId} ${item.id}`));
  }, [dispatch, ofAnswer, ofTracks]);

  return (
    <Suspense>
      {celebrated.map((id) => (
        <Confetti
          key={id}
          hideAfter={CONFETTI_MS}
          onHideComplete={() => setCelebrated((falling) => falling.filter((other) => other !== id))}
        />
      ))}
      {unlocked.length > 0 && (
        <UnlockedItems items={unlocked} onSeen={() => setUnlocked(([, ...others]) => others)} />
      )}
    </Suspense>
  );
}
