import { safeAddress } from '~/core/addresses/addresses';
import { shorten } from '~/core/texts/texts';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { useBrokenPicture } from '~/shell/ui/display/useBrokenPicture';
import './AchievementItem.css';
import locked from './locked.svg';
import unlocked from './unlocked.svg';

interface AchievementItemProps {
  name: string;
  img?: string;
  /** Date of the achievement; missing until the learner reaches it. */
  unlockedIn?: string | null;
  description?: string;
  /** Draws the achievement as a row of a list, with its date. */
  inline?: boolean;
}

/** Shows an achievement with its own picture, or with a lock until the learner reaches it. */
export function AchievementItem({ name, img, unlockedIn, description, inline }: AchievementItemProps) {
  const t = useTranslate();
  const [broken, setBroken] = useBrokenPicture();
  const own = safeAddress(img);
  const picture = own && own !== broken ? own : unlocked;
  return (
    <div
      className={classNames(
        'AchievementItem text-md',
        inline && 'AchievementItem--inline',
        inline && !unlockedIn && 'AchievementItem--locked',
      )}
    >
      <img
        className="AchievementItem__img"
        src={unlockedIn ? picture : locked}
        alt={unlockedIn ? description || name : t('vyx.achie.locked')}
        onError={() => setBroken(own)}
      />
      <span className="AchievementItem__label color-dark" title={name}>
        {shorten(name, 50)}
      </span>
      {description && (
        <span className="description text-sm color-1 text-semibold" title={description}>
          {shorten(description, 70)}
        </span>
      )}
      {inline && <Comparison unlockedIn={unlockedIn} />}
    </div>
  );
}

/**
 * Shows the date of the achievement, and a second column with a dash, because companies' style sheets expect
 * two columns.
 */
function Comparison({ unlockedIn }: Pick<AchievementItemProps, 'unlockedIn'>) {
  const formatDate = useFormatDate();
  return (
    <div className="AchievementItem__compare text-sm">
      <span className="AchievementItem__info1">{unlockedIn ? formatDate(unlockedIn, 'long') : '-'}</span>
      <span className="AchievementItem__info2" aria-hidden>
        -
      </span>
    </div>
  );
}
