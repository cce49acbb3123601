/*
 * Draws the box of details beside a module's card, in one of two forms that `isTouchDevice`
 * decides. With a mouse or keyboard it is a tooltip that only informs, because pressing the card
 * itself starts the module. On touch screens it is a dialog that takes the focus and has its own
 * buttons to close and to confirm. The box keeps no state of its own: the card mounts it to open
 * it, and `onClose` and `onStart` hand the decisions back to the card.
 */
import { type RefObject, useEffect, useRef } from 'react';
import { isNativeApp } from '~/core/device/nativeShell';
import { isTouchDevice } from '~/core/device/platform';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { isRoundClosed } from '~/core/tracks/roundStart';
import { useFormatDate } from '~/core/translation/dates';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { useWayOut } from '~/shell/ui/behaviour/useWayOut';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { BoxArrow } from './BoxArrow';
import './RoundInfo.css';
import { roundDetails, shortRoundTitle } from './roundTexts';

interface RoundInfoProps {
  /** Id of the details that the card's `aria-describedby` refers to. */
  id: string;
  round: TrackRoundEntry;
  /** The module's card. */
  anchorRef: RefObject<HTMLElement | null>;
  /**
   * Called by the confirm button, which only the dialog of an open module has.
   */
  onStart: () => void;
  onClose: () => void;
}

/**
 * Shows a module's details before the module is opened. On touch screens this is a dialog, which also starts
 * the module.
 */
export function RoundInfo({ id, round, anchorRef, onStart, onClose }: RoundInfoProps) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  const formatNumber = useFormatNumber();
  // Passed on to `roundDetails`, because the wording of the details depends on this setting of the
  // environment.
  const countsPartialScore = useAppSelector((state) =>
    selectCompetitionSettingEnabled(state, 'count_partial_score_in_rankings'),
  );
  const isTapped = isTouchDevice();
  const contentRef = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // Only the dialog takes the focus, and its `tabIndex` of -1 is what lets a `div` receive it.
    // `preventScroll` keeps the track from jumping when that happens.
    if (isTapped) contentRef.current?.focus({ preventScroll: true });
  }, [isTapped]);

  // `isOpen` can be fixed, because the card renders this component only while the information is
  // open. Back is used up by the dialog, while a tooltip lets it pass.
  useWayOut(onClose, { isOpen: true, back: isTapped ? 'closes' : 'passes' });

  return (
    <BoxArrow anchorRef={anchorRef} mayCover={isTapped}>
      <div
        ref={contentRef}
        className="RoundInfo"
        {...(isTapped
          ? { role: 'dialog', 'aria-label': shortRoundTitle(round), tabIndex: -1 }
          : { role: 'tooltip' })}
      >
        <div className="RoundInfo__row2">
          <div className="RoundInfo__col1">
            <div className="RoundInfo__title">{shortRoundTitle(round)}</div>
            <div className="RoundInfo__detail">
              <div id={id} className="RoundInfo__lines">
                {roundDetails(round, t, formatDate, formatNumber, countsPartialScore).map((line) => (
                  <strong key={line}>{line}</strong>
                ))}
              </div>
              <span className={round.roundstatus.status}>{round.roundstatus.textStatus}</span>
            </div>
          </div>
          <div className="RoundInfo__col2">
            {(isTapped || isNativeApp()) && (
              <div className="RoundInfo__row1">
                <IconClickable icon="times" onClick={onClose} />
              </div>
            )}
          </div>
        </div>
        {isTapped && !isRoundClosed(round) && (
          <div className="RoundInfo__row3">
            <Button customClass="RoundInfo__button" grow="true" size="small" clickHandler={onStart}>
              {t('vyx.all.confirm')}
            </Button>
          </div>
        )}
      </div>
    </BoxArrow>
  );
}
