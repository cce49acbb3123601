/*
 * Draws a table with a row for the group, a row for each person and a column for each module. The
 * columns are derived from the people, and the heading, the group's row and the people's rows all
 * run through that same list, which keeps the cells aligned. A person's cell is found by `roundId`
 * and not by position. The button with a person's score hands the row to the parent, while the
 * legend is opened and closed here.
 */
import { type CSSProperties, useState } from 'react';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { shorten } from '~/core/texts/texts';
import { useFormatPlace } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '~/shell/ui/display/Icon';
import { RoundStatusIcon } from '~/shell/ui/display/RoundStatusIcon';
import { ProfilePicture } from '../identity/ProfilePicture';
import { GroupPicture } from './GroupPicture';
import './LeaderboardGroupUser.css';
import { averagePoints, modulesOf, pointsOf } from './moduleTable';
import { RankingLegendModal } from './RankingLegendModal';
import type { RankedRound, RankingRow } from './rankingRows';
import { isFinished, stateOf } from './roundStates';
import { useScoreText } from './scores';

/**
 * Limits module headings and the group's name, whose full text stays available in the `title`.
 * People's names are not cut.
 */
const SHORT = 15;

interface LeaderboardGroupUserProps {
  group: RankingRow;
  /**
   * The averages in the group's row are computed from exactly these people, and the parent may
   * pass only the best. The group's total score comes from `group` itself, so the two need not
   * rest on the same people.
   */
  people: RankingRow[];
  /**
   * Receives the whole row, including the rounds that the view of a person's modules needs.
   */
  onOpen: (person: RankingRow) => void;
}

/** Table of a group's people with their points in each module. */
export function LeaderboardGroupUser({ group, people, onOpen }: LeaderboardGroupUserProps) {
  const t = useTranslate();
  const formatPlace = useFormatPlace();
  const scoreText = useScoreText(true);
  const [isLegendOpen, setIsLegendOpen] = useState(false);
  // Each row has three cells besides the modules, for place, name and score, so three modules make
  // six columns. The number of modules also goes to the stylesheet as `--modules`. A change to the
  // cells of one row must be made in the others too.
  const modules = modulesOf(people);
  return (
    <div className="LeaderboardGroupUser" style={{ '--modules': modules.length } as CSSProperties}>
      <table>
        <thead>
          <tr>
            <td />
            <td />
            {modules.map(({ roundId, name }) => (
              <th key={roundId} scope="col" title={name}>
                <span className="LeaderboardGroupUser__vertical">{shorten(name, SHORT)}</span>
              </th>
            ))}
            <td className="LeaderboardGroupUser__subtitle">
              <button type="button" onClick={() => setIsLegendOpen(true)}>
                {t('vyx.leaderboard.legend')}
              </button>
            </td>
          </tr>
        </thead>
        <tbody>
          <tr className="LeaderboardGroupUser__tr__group">
            <td className="LeaderboardGroupUser__place">
              {formatPlace(group.position)} <GroupPicture {...group} />
            </td>
            <th scope="row" title={group.name}>
              {shorten(group.name, SHORT)}
            </th>
            {modules.map(({ roundId }) => (
              <td key={roundId}>
                <RoundStatusIcon
                  status={stateOf('done').status}
                  showScore
                  done
                  score={averagePoints(people, roundId)}
                />
              </td>
            ))}
            <td className="LeaderboardGroupUser__score">{scoreText(group)}</td>
          </tr>
          {people.map((person) => (
            <tr key={person.userId} className={person.isOwn ? 'LeaderboardGroupUser__own' : undefined}>
              <td className="LeaderboardGroupUser__place">
                {formatPlace(person.position)} <ProfilePicture size="mini" avatar={person.image} />
              </td>
              <th scope="row" title={person.name}>
                {person.name}
              </th>
              {modules.map(({ roundId }) => (
                <td key={roundId}>
                  <ModuleState round={person.rounds.find((round) => round.roundId === roundId)} />
                </td>
              ))}
              <td className="LeaderboardGroupUser__score">
                <button
                  type="button"
                  aria-label={`${person.name}: ${scoreText(person)}`}
                  onClick={() => onOpen(person)}
                >
                  {scoreText(person)} <Icon name="chevron-right" />
                </button>
              </td>
            </tr>
          ))}
        </tbody>
      </table>
      {isLegendOpen && <RankingLegendModal onClose={() => setIsLegendOpen(false)} />}
    </div>
  );
}

/** A person's state in a module; empty for an exempted person. */
function ModuleState({ round }: { round: RankedRound | undefined }) {
  const t = useTranslate();
  // Affects only how the icon is drawn. The points handed to it are the same either way.
  const countsPartly = useAppSelector((state) =>
    selectCompetitionSettingEnabled(state, 'count_partial_score_in_rankings'),
  );
  // Only the content is left out, as the surrounding cell is drawn by the table. Someone with
  // rounds 1 and 3 under the columns 1, 2 and 3 gets an empty second cell, and the third stays in
  // its place.
  if (!round) return null;
  // `status` selects the icon and `textStatus` is a translation key, used for both the tooltip and
  // the text for screen readers. `isFinished` below takes the round's own status, not this mapped
  // one.
  const { status, textStatus } = stateOf(round.status);
  return (
    <span title={t(textStatus)}>
      <RoundStatusIcon
        status={status}
        showScore
        partialScoreEnabled={countsPartly}
        done={isFinished(round.status)}
        score={pointsOf(round)}
      />
      <span className="visually-hidden">{t(textStatus)}</span>
    </span>
  );
}
