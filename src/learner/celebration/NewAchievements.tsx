import { useEffect, useRef, useState } from 'react';
import { isTrue } from '~/core/legacy';
import { addNotificationWithThumb } from '~/core/notices';
import { isOnline } from '~/core/platform';
import { selectAnswerAchievements } from '~/core/round/currentRound';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { selectTrackAchievements } from '~/core/tracks/selectors';
import { Confetti } from './Confetti';

const CONFETTI_MS = 8000;

/** Tells learners of everything that they reach, once. */
export function NewAchievements() {
  const dispatch = useAppDispatch();
  const ofAnswer = useAppSelector(selectAnswerAchievements);
  const ofTracks = useAppSelector(selectTrackAchievements);
  const told = useRef(new Set<string>());
  const [hasConfetti, setHasConfetti] = useState(false);

  useEffect(() => {
    const news = [...ofAnswer, ...ofTracks].filter(({ id }) => !told.current.has(id));
    for (const { id, name = '', description = '', imageUrl = '', notify } of news) {
      told.current.add(id);
      // Without a network the lists are kept ones, and what they tell was news when they came.
      if (!isOnline()) continue;
      if (isTrue(notify)) {
        dispatch(addNotificationWithThumb(name, description, imageUrl));
        setHasConfetti(true);
      }
    }
  }, [dispatch, ofAnswer, ofTracks]);

  return hasConfetti && <Confetti hideAfter={CONFETTI_MS} onHideComplete={() => setHasConfetti(false)} />;
}
