import { LeaderboardItem } from './LeaderboardItem';
import { RankingBody } from './RankingBody';
import { barOfPerson, withOwnFirst } from './rankingRows';
import { useMaxScoreText, useScoreText } from './scores';
import type { RankingPages } from './useRankingPages';

interface LeaderboardIndividualProps {
  ranking: RankingPages;
  /** Maximum number of rows, for rankings that show only the best; undefined shows everybody. */
  best?: number;
  isFiltered: boolean;
}

/** A ranking of people: all in the environment, or those in a company's custom ranking. */
export function LeaderboardIndividual({ ranking, best, isFiltered }: LeaderboardIndividualProps) {
  const scoreText = useScoreText(false);
  const maxScoreText = useMaxScoreText();
  const rows = withOwnFirst(ranking.rows, best);
  return (
    <RankingBody
      block="LeaderboardIndividual"
      // A ranking that shows only the best people has no further pages.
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
