import { useEffect } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { announce } from '~/shell/ui/announce';
import { classNames } from '~/shell/ui/classNames';

const LAST_MINUTE = 60;

const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0');

/** What is left of a module's time. */
export function Stopwatch({ seconds }: { seconds: number }) {
  const t = useTranslate();
  const isLast = seconds <= LAST_MINUTE;
  const warning = t('vyx.activ.lastminute');
  useEffect(() => {
    if (isLast) announce(warning);
  }, [isLast, warning]);
  return (
    <time
      className={classNames('ActivityHeader__clock', isLast && 'ActivityHeader__clock--last')}
      dateTime={`PT${seconds}S`}
      data-in-sight
    >
      <span className="ActivityHeader__timeleft text-bold">{twoDigits(seconds / 3600)}</span>
      <span className="ActivityHeader__timeleft text-bold">:{twoDigits((seconds % 3600) / 60)}</span>
      <span className="ActivityHeader__timeleft text-bold">: {twoDigits(seconds % 60)}</span>
    </time>
  );
}
