import { useState } from 'react';
import { safeAddress } from '~/core/addresses';
import { shorten } from '~/core/texts';
import { classNames } from '~/shell/ui/classNames';
import './AchievementItem.css';
import locked from './locked.svg';
import unlocked from './unlocked.svg';

interface AchievementItemProps {
  name: string;
  /** address of its picture */
  img?: string;
  /** when it was reached; nothing while it is still to be */
  unlockedIn?: string | null;
  description?: string;
  inline?: boolean;
}

/** Something to be reached: its own picture once that has happened, a lock before. */
export function AchievementItem({ name, img, unlockedIn, description, inline }: AchievementItemProps) {
  const [broken, setBroken] = useState<string>();
  const own = safeAddress(img);
  const picture = own && own !== broken ? own : unlocked;
  return (
    <div className={classNames('AchievementItem text-md', inline && 'AchievementItem--inline')}>
      <img
        className="AchievementItem__img"
        src={unlockedIn ? picture : locked}
        alt={description || name}
        onError={() => setBroken(own)}
      />
      <span className="AchievementItem__label color-dark" title={name}>
        {shorten(name, 50)}
      </span>
      {description && (
        <span className="description text-sm color-1 text-semibold">{shorten(description, 70)}</span>
      )}
    </div>
  );
}
