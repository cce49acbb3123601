import { classNames } from '~/shell/ui/classNames';

const LAST_MINUTE = 60;

const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, '0');

/** What is left of a module's time. */
export function Stopwatch({ seconds }: { seconds: number }) {
  return (
    <time
      className={classNames('ActivityHeader__clock', seconds <= LAST_MINUTE && 'ActivityHeader__clock--last')}
      dateTime={`PT${seconds}S`}
      data-in-sight
    >
      <span className="ActivityHeader__timeleft text-bold">{twoDigits(seconds / 3600)}</span>
      <span className="ActivityHeader__timeleft text-bold">:{twoDigits((seconds % 3600) / 60)}</span>
      <span className="ActivityHeader__timeleft text-bold">: {twoDigits(seconds % 60)}</span>
    </time>
  );
}
