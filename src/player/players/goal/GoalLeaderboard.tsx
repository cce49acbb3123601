/*
 * Lists the users of a goal's ranking in the order received, without sorting them. Position and
 * name together make up the key of a row, so users who share a position are still told apart by
 * their names.
 */
import { useTranslate } from '~/core/translation/translate';
import './GoalLeaderboard.css';
import { GoalLeaderboardItem } from './GoalLeaderboardItem';
import type { GoalUser } from './recurrentRound';

export function GoalLeaderboard({ ranking }: { ranking: GoalUser[] }) {
  const t = useTranslate();
  return (
    <div className="GoalLeaderboard">
      <h3 className="GoalLeaderboard__title">{t('vyx.activ.goal.highscore')}</h3>
      <ol className="GoalLeaderboard__list">
        {ranking.map((user) => (
          <GoalLeaderboardItem key={`${user.position}-${user.name}`} {...user} />
        ))}
      </ol>
    </div>
  );
}
