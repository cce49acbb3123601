import { memo, useId, useRef } from 'react';
import { isTouchDevice } from '~/core/device/platform';
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { isRoundClosed } from '~/core/tracks/roundStart';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { classNames } from '~/shell/ui/display/classNames';
import { RoundStatusIcon } from '~/shell/ui/display/RoundStatusIcon';
import { Stars } from '~/shell/ui/display/Stars';
import './Round.css';
import { RoundInfo } from './RoundInfo';
import { roundTitle } from './roundTexts';
import type { StartRound } from './useRoundStart';

interface RoundProps {
  round: TrackRoundEntry;
  /** Place in the track, counted from 1. */
  position: number;
  isInfoOpen: boolean;
  /** Gets the position of the module whose information opens; undefined closes the information. */
  onInfoChange: (position: number | undefined) => void;
  startRound: StartRound;
}

/** Cards can also be links. A link to a track or an environment has no stars. */
const hasStars = ({ status, typeround, targettypelink }: TrackRoundEntry) =>
  status === 'done' && (!typeround || targettypelink === 'round');

/**
 * The numbered card of a module. Hover, focus or a tap shows the module's information. Memoised, because a
 * track can have hundreds of cards.
 */
export const Round = memo(function Round(props: RoundProps) {
  const { round, position, isInfoOpen, onInfoChange, startRound } = props;
  const t = useTranslate();
  const infoId = useId();
  const cardRef = useRef<HTMLLIElement>(null);
  const circleRef = useRef<HTMLDivElement>(null);
  const { status, textStatus } = round.roundstatus;
  const title = roundTitle(round);
  const stars = Number(round.stars) || 0;
  const isTapped = isTouchDevice();

  const name = [
    `${position}. ${title}`,
    textStatus,
    hasStars(round) && fillPlaceholders(t('vyx.ui.stars'), { stars }),
  ];

  const openInfo = () => onInfoChange(position);
  const leaveInfo = () => onInfoChange(undefined);
  function closeInfo() {
    leaveInfo();
    // On touch screens, the module's information had the focus. After it has closed, the focus returns to the
    // card.
    if (isTapped) circleRef.current?.focus();
  }

  /** Closes the information first, so that a dialog that opens now can return the focus to the card. */
  function startFromInfo() {
    closeInfo();
    startRound(round);
  }

  const hovers = !isTapped && {
    onMouseEnter: openInfo,
    onMouseLeave: leaveInfo,
  };
  return (
    <li
      ref={cardRef}
      className={classNames('Round', status, isRoundClosed(round) && 'Round--closed')}
      {...hovers}
      onFocus={({ target }) => !isTapped && target.matches(':focus-visible') && openInfo()}
      onBlur={({ relatedTarget }) => !cardRef.current?.contains(relatedTarget) && leaveInfo()}
    >
      <div className="RoundStars" aria-hidden="true">
        <Stars block="RoundStars" stars={stars} visible={hasStars(round)} />
      </div>
      <div
        ref={circleRef}
        className="RoundCircle text-bold text-xl"
        {...pressable(isTapped ? openInfo : () => startRound(round), {
          label: name.filter(Boolean).join(', '),
        })}
        aria-disabled={isRoundClosed(round) || undefined}
        aria-describedby={isInfoOpen ? infoId : undefined}
      >
        {position}
      </div>
      <RoundStatusIcon status={status} />
      <div className="Round__name" aria-hidden="true">
        {title}
      </div>
      <div className="Round__status" aria-hidden="true">
        {textStatus}
      </div>
      {isInfoOpen && (
        <RoundInfo
          id={infoId}
          round={round}
          anchorRef={cardRef}
          onStart={startFromInfo}
          onClose={closeInfo}
        />
      )}
    </li>
  );
});
