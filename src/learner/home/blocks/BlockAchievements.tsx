/*
 * Lists the learner's achievements in a block, both as a short preview and as the full page,
 * depending on the props. `useOwnLoad` starts the load, but the list itself is read from the
 * store. The state of the load only matters to `BlockBody` while there is nothing to show, so
 * achievements already in the store stay visible during a new load or after a failure.
 */
import { useState } from 'react';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { ToggleSwitch } from '~/shell/ui/inputs/ToggleSwitch';
import { AchievementItem } from '../../achievements/AchievementItem';
import { loadUserAchievements, selectUserAchievements } from '../../achievements/userAchievements';
import { useOwnLoad } from '../useOwnLoad';
import { Block } from './Block';
import { BlockBody } from './BlockBody';
import './BlockAchievements.css';
import { SeeAll } from './SeeAll';

interface BlockAchievementsProps {
  title?: string;
  /**
   * If left out, `slice` gets undefined as its end and keeps the whole list.
   */
  numOfAchievements?: number;
  /** Adds a switch between reached and remaining achievements. */
  hasSwitch?: boolean;
  /** Address of the page with all achievements. */
  seeAllAt?: string;
}

export function BlockAchievements(props: BlockAchievementsProps) {
  const { title, numOfAchievements, hasSwitch, seeAllAt } = props;
  const t = useTranslate();
  // Without `hasSwitch` nothing changes this, so such a block shows unlocked achievements only.
  const [isOnlyUnlocked, setIsOnlyUnlocked] = useState(true);
  const load = useOwnLoad('userAchievement', loadUserAchievements);
  // Filters before cutting, so the limit counts visible achievements. With a limit of 3 and a list
  // of two locked achievements followed by four unlocked ones, three unlocked ones show; cutting
  // first would leave just one.
  const shown = useAppSelector(selectUserAchievements)
    .filter(({ unblocked }) => unblocked || !isOnlyUnlocked)
    .slice(0, numOfAchievements);
  return (
    <Block
      customClass="BlockAchievements"
      title={title ?? t('vyx.home.achievements.title')}
      shortcuts="achievements"
    >
      {hasSwitch && (
        <div className="BlockAchievements__header">
          <ToggleSwitch
            size="sm"
            label={t('vyx.home.achievements.onlyunlocked')}
            checked={isOnlyUnlocked}
            onChange={setIsOnlyUnlocked}
          />
        </div>
      )}
      <BlockBody
        load={load}
        isEmpty={shown.length === 0}
        notFound={<p className="BlockAchievements__notfound">{t('vyx.home.achievements.notfound')}</p>}
      >
        <div className="BlockAchievements__body">
          {shown.map(({ achievementId, name, icon, date }) => (
            <AchievementItem key={achievementId} name={name} img={icon} unlockedIn={date} />
          ))}
        </div>
      </BlockBody>
      {seeAllAt && <SeeAll block="BlockAchievements" to={seeAllAt} />}
    </Block>
  );
}
