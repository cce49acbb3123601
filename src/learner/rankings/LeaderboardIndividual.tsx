import { LeaderboardItem } from './LeaderboardItem';
import { RankingBody } from './RankingBody';
import { barOfPerson, withOwnFirst } from './rankingRows';
import { useMaxScoreText, useScoreText } from './scores';
import type { RankingPages } from './useRankingPages';

interface LeaderboardIndividualProps {
  ranking: RankingPages;
  /** how many of the best alone are shown; nothing for everybody */
  best?: number;
  isFiltered: boolean;
}

/** All the people of an environment, or those of a ranking of the company's own. */
export function LeaderboardIndividual({ ranking, best, isFiltered }: LeaderboardIndividualProps) {
  const scoreText = useScoreText(false);
  const maxScoreText = useMaxScoreText();
  const rows = withOwnFirst(ranking.rows, best);
  return (
    <RankingBody
      block="LeaderboardIndividual"
      // The list of the best has one page.
      ranking={best ? { ...ranking, hasMore: false } : ranking}
      isFiltered={isFiltered}
    >
      <ol className="LeaderboardList">
        {rows.map((row, index) => (
          <li key={row.userId}>
            <LeaderboardItem
              row={row}
              percent={barOfPerson(row)}
              score={scoreText(row)}
              maxScore={maxScoreText(row)}
              isHighlighted={index === 0}
            />
          </li>
        ))}
      </ol>
    </RankingBody>
  );
}
