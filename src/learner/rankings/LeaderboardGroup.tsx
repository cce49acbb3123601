import { selectCompetitionSetting } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { LeaderboardGroupUser } from './LeaderboardGroupUser';
import { LeaderboardGroupUserRound } from './LeaderboardGroupUserRound';
import { LeaderboardItem } from './LeaderboardItem';
import { RankingBody } from './RankingBody';
import { barBeside, type RankingRow, withOwnFirst } from './rankingRows';
import { useMaxScoreText, useScoreText } from './scores';
import type { RankingPages } from './useRankingPages';

interface LeaderboardGroupProps {
  ranking: RankingPages;
  /** the group whose people are shown; none while groups are */
  group?: RankingRow;
  /** the one whose modules are shown */
  person?: RankingRow;
  /** a ranking of the company's own opens every group that has others below it */
  isCustom: boolean;
  /** how many of the best alone are shown; nothing for everybody */
  best?: number;
  /** bars for people in place of the states of their modules */
  hasBars: boolean;
  isFiltered: boolean;
  onOpen: (row: RankingRow) => void;
  onClosePerson: () => void;
}

/** The groups of an environment, level by level, down to the modules of one person. */
export function LeaderboardGroup(props: LeaderboardGroupProps) {
  const { ranking, group, person, isCustom, hasBars, onOpen } = props;
  const isTable = useAppSelector(
    (state) => selectCompetitionSetting(state, 'ranking_user_group_list_mode')?.value === 'custom',
  );
  const scoreText = useScoreText(true);
  const maxScoreText = useMaxScoreText();
  const { rows } = ranking;
  const shown = withOwnFirst(rows, props.best);
  const canOpen = (row: RankingRow) => Boolean(row.userId) || row.canOpen || (isCustom && !row.isLast);
  return (
    <>
      {person && (
        <div className="LeaderboardGroup">
          <div className="LeaderboardGroup__items">
            <LeaderboardGroupUserRound person={person} goBack={props.onClosePerson} />
          </div>
        </div>
      )}
      {/* Hidden rather than removed, so that Back from a person finds it as it was. */}
      <div hidden={Boolean(person)}>
        <RankingBody block="LeaderboardGroup" ranking={ranking} isFiltered={props.isFiltered}>
          {group && isTable ? (
            <LeaderboardGroupUser group={group} people={shown} onOpen={onOpen} />
          ) : (
            <ol className="LeaderboardList">
              {shown.map((row) => (
                <li key={row.userId ?? row.groupId}>
                  <LeaderboardItem
                    row={row}
                    percent={barBeside(rows[0], row)}
                    score={scoreText(row)}
                    maxScore={group && maxScoreText(row)}
                    showsRounds={group && !hasBars}
                    onClick={canOpen(row) ? () => onOpen(row) : undefined}
                  />
                </li>
              ))}
            </ol>
          )}
        </RankingBody>
      </div>
    </>
  );
}
