/*
 * Lists the modules of one person with state, stars, date and points, below a button that leads
 * back. Everything is taken from `person.rounds` in the given order. Nothing is loaded or
 * remembered here, so the parent alone decides whose modules are shown and for how long.
 */
import { useFormatDate } from '~/core/translation/dates';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '~/shell/ui/display/Icon';
import { RoundStatusIcon } from '~/shell/ui/display/RoundStatusIcon';
import { StarGroup } from '~/shell/ui/display/StarGroup';
import { ProfilePicture } from '../identity/ProfilePicture';
import './LeaderboardGroupUserRound.css';
import type { RankedRound, RankingRow } from './rankingRows';
import { stateOf } from './roundStates';

interface LeaderboardGroupUserRoundProps {
  /**
   * With empty `rounds`, only the button with the name and an empty list remain.
   */
  person: RankingRow;
  /**
   * The parent merely hides its list behind this view, so going back needs no new request.
   */
  goBack: () => void;
}

export function LeaderboardGroupUserRound({ person, goBack }: LeaderboardGroupUserRoundProps) {
  return (
    <div className="LeaderboardGroupUserRound">
      <button type="button" className="LeaderboardGroupUserRound__name" onClick={goBack}>
        <Icon name="chevron-left" />
        <ProfilePicture size="mini" avatar={person.image} />
        {person.name}
      </button>
      <ul>
        {person.rounds.map((round) => (
          <li key={round.roundId} className="LeaderboardGroupUserRound__list">
            <LeaderboardGroupUserRoundItem round={round} />
          </li>
        ))}
      </ul>
    </div>
  );
}

/**
 * Stars and points pass through `Number(…) || 0`: the text `12.5` counts as 12.5, while a missing
 * or unreadable value counts as 0 and never appears as NaN. Without an `answerdate`, the whole
 * column for the date is left out.
 */
function LeaderboardGroupUserRoundItem({ round }: { round: RankedRound }) {
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  const formatDate = useFormatDate();
  // The icon alone would say nothing to a screen reader, so the translated state is also added as
  // hidden text.
  const { status, textStatus } = stateOf(round.status);
  return (
    <div className="LeaderboardGroupUserRoundItem">
      <div className="LeaderboardGroupUserRoundItem__col1" title={t(textStatus)}>
        <RoundStatusIcon status={status} />
        <span className="visually-hidden">{t(textStatus)}</span>
      </div>
      <div className="LeaderboardGroupUserRoundItem__col2">
        {round.name} <StarGroup stars={Number(round.stars) || 0} inline shadow={false} />
      </div>
      {round.answerdate && (
        <div className="LeaderboardGroupUserRoundItem__col3">
          {t('vyx.leade.finishedin')} <br />
          {formatDate(round.answerdate)}
        </div>
      )}
      <div className="LeaderboardGroupUserRoundItem__col4">
        <strong>{formatNumber(Number(round.roundscorebonus) || 0)}</strong> {t('vyx.leade.points')}
      </div>
    </div>
  );
}
