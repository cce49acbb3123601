/*
 * Shows the remaining time as hours, minutes and seconds, or a text in their place while the
 * attempt is ending. Both the last minute and the ending are also announced.
 */
import { useEffect } from 'react';
import { twoDigits } from '~/core/time/clocks';
import { useTranslate } from '~/core/translation/translate';
import { announce } from '~/shell/ui/behaviour/announce';
import { classNames } from '~/shell/ui/display/classNames';

const LAST_MINUTE = 60;

interface StopwatchProps {
  seconds: number;
  /** Time is up, and the service is being asked how the attempt ends. */
  isEnding: boolean;
}

export function Stopwatch({ seconds, isEnding }: StopwatchProps) {
  const t = useTranslate();
  const isLast = seconds <= LAST_MINUTE;
  const warning = t('vyx.activ.lastminute');
  // Depends on `isLast` rather than on `seconds`, so the warning comes once, on passing from 61 to
  // 60, and not at every tick. It also comes at once if the clock first appears with a minute or
  // less.
  useEffect(() => {
    if (isLast) announce(warning);
  }, [isLast, warning]);
  const ending = t('vyx.activ.ending');
  useEffect(() => {
    if (isEnding) announce(ending);
  }, [isEnding, ending]);
  return (
    <time
      className={classNames('ActivityHeader__clock', isLast && 'ActivityHeader__clock--last')}
      dateTime={`PT${seconds}S`}
      data-in-sight
    >
      {isEnding ? (
        <span className="text-bold">{ending}</span>
      ) : (
        <>
          <span className="ActivityHeader__timeleft text-bold">{twoDigits(seconds / 3600)}</span>
          <span className="ActivityHeader__timeleft text-bold">:{twoDigits((seconds % 3600) / 60)}</span>
          <span className="ActivityHeader__timeleft text-bold">: {twoDigits(seconds % 60)}</span>
        </>
      )}
    </time>
  );
}
