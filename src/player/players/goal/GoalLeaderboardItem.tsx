import { useFormatNumber } from '~/core/translation/numbers';
import { ProfilePicture } from '~/learner/identity/ProfilePicture';
import { ProgressBar } from '~/shell/ui/ProgressBar';
import type { GoalUser } from './recurrentRound';

export function GoalLeaderboardItem({ position, image, name, percent, score }: GoalUser) {
  const formatNumber = useFormatNumber();
  return (
    <li className="GoalLeaderboardItem">
      <span>{`${position}º`}</span>
      <ProfilePicture size="mini" avatar={image} />
      <div className="GoalLeaderboardItem__playername">
        {name}
        <ProgressBar percent={`${Number(percent) || 0}%`} />
      </div>
      <strong>{formatNumber(score || 0)}</strong>
    </li>
  );
}
