/*
 * Draws one module as a row of a list, with its icon, name, status, date and score. Unlike the
 * numbered card, the row has no box of details, so a press calls `onStart` directly.
 */
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { isRoundClosed } from '~/core/tracks/roundStart';
import { useFormatDate } from '~/core/translation/dates';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { classNames } from '~/shell/ui/display/classNames';
import { RoundStatusIcon } from '~/shell/ui/display/RoundStatusIcon';
import './RoundItemList.css';
import { isScoreVisible, roundDate, roundTitle } from './roundTexts';

/**
 * Statuses in which a row may show points. The score also needs the consent of `isScoreVisible`,
 * so a row with one of these statuses can still lack it.
 */
const GRADED = ['status-aprovada', 'status-reprovada'];

interface RoundItemListProps {
  round: TrackRoundEntry;
  /**
   * Handed to `pressable` for closed modules too: `aria-disabled` only announces the state and
   * stops no press by itself.
   */
  onStart: () => void;
}

export function RoundItemList({ round, onStart }: RoundItemListProps) {
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  const { status, textStatus } = round.roundstatus;
  // An empty result leaves out the whole date element, not just its text.
  const date = roundDate(round, t, useFormatDate());
  return (
    <li>
      <div
        className={classNames('RoundItemList', status, isRoundClosed(round) && 'RoundItemList--closed')}
        {...pressable(onStart)}
        aria-disabled={isRoundClosed(round) || undefined}
      >
        <div className="RoundItemList__col1">
          <RoundStatusIcon status={status} />
        </div>
        <div className="RoundItemList__col2">
          <div className="RoundItemList__name">{roundTitle(round)}</div>
          <div className="RoundItemList__status">{textStatus}</div>
          {date && <div className="RoundItemList__expires">{date}</div>}
        </div>
        <div className="RoundItemList__col3">
          {GRADED.includes(status) && isScoreVisible(round) && (
            <>
              <strong>{formatNumber(round.score)}</strong> <small>{t('vyx.leade.points')}</small>
            </>
          )}
        </div>
      </div>
    </li>
  );
}
