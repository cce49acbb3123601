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
  /** The group whose people are shown; undefined while groups are shown. */
  group?: RankingRow;
  /** The person whose modules are shown. */
  person?: RankingRow;
  /** In a company's custom ranking, every group with groups below it can be opened. */
  isCustom: boolean;
  /** Maximum number of rows, for rankings that show only the best; undefined shows everybody. */
  best?: number;
  /** Shows people's progress as bars instead of icons for their modules. */
  hasBars: boolean;
  isFiltered: boolean;
  onOpen: (row: RankingRow) => void;
  onClosePerson: () => void;
}

/** Shows the groups of an environment, the people of a group, or the modules of a person. */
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
      {/* Hides the list while a person's modules are shown. Afterwards, the focus returns to that person's
          row, which must therefore not be removed. */}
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
