/*
 * Turns a growing list of achievements into notices, confetti and offers of items. One effect
 * takes the entries that haven't been told yet and either holds them back or hands them to the
 * three outlets. Confetti and items then wait in local state, from which each entry is removed by
 * its own callback, so they outlast the effect run that added them.
 */
import { uniqBy } from 'es-toolkit';
import { Suspense, useEffect, useRef, useState } from 'react';
import { matchPath, useLocation } from 'react-router';
import { isViewportMobile } from '~/core/device/platform';
import { asList, isTrue } from '~/core/legacy';
import { addNotificationWithThumb } from '~/core/notifications/notices';
import type { NewAchievementNotice } from '~/core/round/payload';
import { keepUntold } from '~/core/round/untoldAchievements';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import medal from '../achievements/unlocked.svg';
import { Confetti } from './Confetti';
import type { UnlockedItem } from './UnlockedItems';

const UnlockedItems = lazyScreen(() => import('./UnlockedItems'), 'UnlockedItems', { isOptional: true });

const CONFETTI_MS = 8000;

interface NewAchievementsProps {
  /** Each achievement appears once, the newest last. */
  news: NewAchievementNotice[];
}

/**
 * Celebrates new achievements with notices and confetti, and offers the items that they unlock. On phones, a
 * notice would cover the module's result, so the celebration waits until the learner leaves the module.
 */
export function NewAchievements({ news: all }: NewAchievementsProps) {
  const dispatch = useAppDispatch();
  const { pathname } = useLocation();
  const isHeld = isViewportMobile() && matchPath('/competition/:competitionId/round/*', pathname) !== null;
  const person = useAppSelector(selectIdentity);
  // Number of entries in `all` that have been told. This relies on new entries being added at the
  // end: with 2 told and 5 in the list, the effect handles the last 3.
  const told = useRef(0);
  /** Ids of achievements whose confetti is still falling. */
  const [celebrated, setCelebrated] = useState<string[]>([]);
  const [unlocked, setUnlocked] = useState<UnlockedItem[]>([]);

  useEffect(() => {
    const news = all.slice(told.current);
    // While the news is held, it is stored as untold; otherwise an empty list takes its place. The
    // return below comes before `told` advances, so the same entries are news again once the
    // learner leaves the module.
    keepUntold(person, isHeld ? news : []);
    if (isHeld) return;
    told.current = all.length;
    for (const { name = '', description = '', imageUrl, notify } of news) {
      if (isTrue(notify)) dispatch(addNotificationWithThumb(name, description, imageUrl || medal));
    }
    // One shower per batch, however many notices it brings. Its achievement's id serves as the
    // key, so a later batch starts a shower of its own without restarting this one.
    const occasion = news.find(({ notify }) => isTrue(notify));
    if (occasion) setCelebrated((earlier) => [...earlier, occasion.id]);

    // Items don't depend on `notify`: an achievement without a notice can still offer some.
    const items = news
      .filter(({ includeOnAvatar }) => isTrue(includeOnAvatar))
      .flatMap(({ AVATAR_ITEMS }) => asList(AVATAR_ITEMS?.AVATAR_ITEM) as unknown as UnlockedItem[]);
    // Two achievements may unlock the same item.
    setUnlocked((waiting) => uniqBy([...waiting, ...items], (item) => `${item.competitionId} ${item.id}`));
  }, [dispatch, person, all, isHeld]);

  return (
    <>
      {celebrated.map((id) => (
        <Confetti
          key={id}
          hideAfter={CONFETTI_MS}
          onHideComplete={() => setCelebrated((falling) => falling.filter((other) => other !== id))}
        />
      ))}
      <Suspense>
        {unlocked.length > 0 && (
          <UnlockedItems items={unlocked} onSeen={() => setUnlocked(([, ...others]) => others)} />
        )}
      </Suspense>
    </>
  );
}
