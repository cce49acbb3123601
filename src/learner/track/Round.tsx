import { useId, useRef } from 'react';
import { isTouchDevice } from '~/core/platform';
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { isRoundClosed } from '~/core/tracks/roundStart';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/classNames';
import { pressable } from '~/shell/ui/pressable';
import { RoundStatusIcon } from '~/shell/ui/RoundStatusIcon';
import { Stars } from '~/shell/ui/Stars';
import './Round.css';
import { RoundInfo } from './RoundInfo';
import { roundTitle } from './roundTexts';

interface RoundProps {
  round: TrackRoundEntry;
  /** place in the track, from 1 */
  position: number;
  isInfoOpen: boolean;
  onInfoChange: (isOpen: boolean) => void;
  onStart: () => void;
}

/** Links elsewhere earn no stars of their own. */
const hasStars = ({ status, typeround, targettypelink }: TrackRoundEntry) =>
  status === 'done' && (!typeround || targettypelink === 'round');

/**
 * The numbered card of a module. Its information shows while the pointer or the keyboard is on it; a finger opens
 * it with a tap.
 */
export function Round({ round, position, isInfoOpen, onInfoChange, onStart }: RoundProps) {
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

  function closeInfo() {
    onInfoChange(false);
    // There the focus was inside.
    if (isTapped) circleRef.current?.focus();
  }

  /** What opens now hands the focus back to the card. */
  function startFromInfo() {
    closeInfo();
    onStart();
  }

  const hovers = !isTapped && {
    onMouseEnter: () => onInfoChange(true),
    onMouseLeave: () => onInfoChange(false),
  };
  return (
    <li
      ref={cardRef}
      className={classNames('Round', status, isRoundClosed(round) && 'Round--closed')}
      {...hovers}
      onFocus={({ target }) => !isTapped && target.matches(':focus-visible') && onInfoChange(true)}
      onBlur={({ relatedTarget }) => !cardRef.current?.contains(relatedTarget) && onInfoChange(false)}
    >
      <div className="RoundStars" aria-hidden="true">
        <Stars block="RoundStars" stars={stars} visible={hasStars(round)} />
      </div>
      <div
        ref={circleRef}
        className="RoundCircle text-bold text-xl"
        {...pressable(isTapped ? () => onInfoChange(true) : onStart, {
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
}
