/*
 * Draws one row of a ranking, for a person or for a group. The caller supplies the finished score
 * texts and the bar's length, and `PlaceRow` arranges them in columns. A row reacts to presses
 * only if `onClick` is given, which also adds the pointer style and the arrow at the end.
 */
import { isNativeApp } from '~/core/device/nativeShell';
import { shorten } from '~/core/texts/texts';
import { useFormatPlace } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { RoundStatusIcon } from '~/shell/ui/display/RoundStatusIcon';
import { ProfilePicture } from '../identity/ProfilePicture';
import { GroupPicture } from './GroupPicture';
import './LeaderboardItem.css';
import { PlaceRow } from './PlaceRow';
import type { RankingRow } from './rankingRows';
import { rowTextOf, stateOf } from './roundStates';

interface LeaderboardItemProps {
  /**
   * A `userId` makes it a person's row with a profile picture; without one, the row gets a group's
   * picture.
   */
  row: RankingRow;
  /** Length of the bar. */
  percent: number;
  /**
   * Finished text, which is also read out as part of the label of a row that can be pressed.
   */
  score: string;
  /** The possible points, shown beside the score. */
  maxScore?: string;
  /** Shows an icon for the state of each module instead of the bar. */
  showsRounds?: boolean;
  /** Highlights the learner's own row at the top of the list. */
  isHighlighted?: boolean;
  /** Undefined if the row opens nothing. */
  onClick?: () => void;
}

/**
 * A row that can be pressed gets one label, joined from place, name, the note on the learner's own
 * row and score; `filter(Boolean)` drops the parts that don't apply. The native app shows the bar
 * even if `showsRounds` is set. `isHighlighted` has an effect only on the learner's own row, so a
 * list may set it for its first row whoever that is.
 */
export function LeaderboardItem(props: LeaderboardItemProps) {
  const { row, percent, score, maxScore, showsRounds, isHighlighted, onClick } = props;
  const t = useTranslate();
  const formatPlace = useFormatPlace();
  // Stays falsy for other people's rows, so that both the label and the visible name leave it out.
  const own = row.isOwn && t('vyx.leaderboard.yourPosition');
  return (
    <div
      className={classNames(
        'LeaderboardItem',
        onClick && 'pointer',
        row.isOwn && 'LeaderboardItem__myRanking',
        row.isOwn && isHighlighted && 'LeaderboardItem__topHighlight',
      )}
      {...(onClick &&
        pressable(onClick, {
          label: [formatPlace(row.position), row.name, own && `(${own})`, score].filter(Boolean).join(' '),
        }))}
    >
      <PlaceRow
        block="LeaderboardItem"
        position={row.position}
        picture={row.userId ? <ProfilePicture size="mini" avatar={row.image} /> : <GroupPicture {...row} />}
        name={
          <>
            {own && <span className="LeaderboardItem__yourPosition">{own}</span>} <span>{row.name}</span>
          </>
        }
        percent={percent}
        progress={
          <div className="LeaderboardItem_user_round_statusIcon">
            {showsRounds && !isNativeApp() ? (
              <RoundIcons rounds={row.rounds} />
            ) : (
              <ProgressBar percent={`${percent}%`} />
            )}
          </div>
        }
        score={
          <>
            {score}
            {maxScore && <span className="LeaderboardItem__maxScore">{maxScore}</span>}
          </>
        }
      />
      <div className="LeaderboardItem__col5">{onClick && <Icon name="chevron-right" />}</div>
    </div>
  );
}

/**
 * Draws one icon per module, in the order of `rounds`, with the shortened module name and its
 * state as tooltip.
 */
function RoundIcons({ rounds }: Pick<RankingRow, 'rounds'>) {
  const t = useTranslate();
  return (
    <>
      {rounds.map(({ roundId, name, status }) => {
        // Icon and tooltip are both taken from this one state, so they can't disagree.
        const state = stateOf(status);
        // Screen readers skip these icons, because they would make the row's name endless. The person's page
        // lists all modules.
        return (
          <span
            key={roundId}
            title={`${shorten(name, 23)} - ${t('vyx.leaderboard.status')}: ${t(rowTextOf(state))}`}
            aria-hidden
          >
            <RoundStatusIcon status={state.status} />
          </span>
        );
      })}
    </>
  );
}
