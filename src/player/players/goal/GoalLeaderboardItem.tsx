/*
 * Turns one user of a goal's ranking into a list row. Figures may be texts or missing: a missing
 * percent or score counts as 0, and the score is also formatted for display.
 */
import { useFormatNumber } from '~/core/translation/numbers';
import { ProfilePicture } from '~/learner/identity/ProfilePicture';
import { PlaceRow } from '~/learner/rankings/PlaceRow';
import type { GoalUser } from './recurrentRound';

export function GoalLeaderboardItem({ position, image, name, percent, score }: GoalUser) {
  const formatNumber = useFormatNumber();
  return (
    <li className="GoalLeaderboardItem">
      <PlaceRow
        block="GoalLeaderboardItem"
        position={Number(position)}
        picture={<ProfilePicture size="mini" avatar={image} />}
        name={name}
        progressClass="GoalLeaderboardItem__playername"
        percent={Number(percent) || 0}
        score={formatNumber(score || 0)}
      />
    </li>
  );
}
