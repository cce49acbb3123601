/*
 * Draws one person as a line with picture and name, plus place and score where they are given. The
 * ranking passes all four values, while the two sides of a challenge pass only name and picture.
 */
import { useFormatNumber, useFormatPlace } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { ProfilePicture } from '../identity/ProfilePicture';
import './ActivityIntroHighScoreItem.css';

interface HighScoreItemProps {
  rank?: string | number;
  name?: string;
  score?: string | number;
  thumb?: string;
}

export function ActivityIntroHighScoreItem({ rank, name = '', score, thumb }: HighScoreItemProps) {
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  const formatPlace = useFormatPlace();
  // Rank and score are tested for being filled before they are drawn. Without the conversion to a
  // boolean, React would print a score of 0 as a stray "0"; as it is, the number 0 shows nothing.
  return (
    <div className="ActivityIntroHighScoreItem">
      <div className="ActivityIntroHighScoreItem__line1">
        <ProfilePicture size="mini" avatar={thumb} />
        {rank ? (
          <span className="ActivityIntroHighScoreItem__rank text-bold">{formatPlace(rank)}</span>
        ) : null}
        <span className="ActivityIntroHighScoreItem__playername">{name}</span>
      </div>
      {Boolean(score) && (
        <span className="ActivityIntroHighScoreItem__score text-sm">
          {formatNumber(score)} {t('vyx.activ.challenge.points')}
        </span>
      )}
    </div>
  );
}
