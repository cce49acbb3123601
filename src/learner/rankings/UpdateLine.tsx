import { isValid } from 'date-fns';
import { useEffect, useEffectEvent, useState } from 'react';
import { readDate } from '~/core/time/dates';
import { useInterval } from '~/core/time/useInterval';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '~/shell/ui/display/Icon';
import type { RankingDates } from './rankingLoads';
import './UpdateLine.css';
import { countdown, lastUpdate, serviceTimeAt } from './updateTimes';

const SECOND_MS = 1000;
/** The service may need some time for the new ranking, so requests are repeated at this interval. */
const PAUSE_MS = 15 * SECOND_MS;

const DAYS = { today: 'vyx.leaderboard.today', yesterday: 'vyx.leaderboard.yesterday' };

interface UpdateLineProps {
  /** Class prefix of the surrounding ranking. */
  block: string;
  dates: RankingDates;
  /** Called when a new ranking is due, and repeatedly until it has arrived. */
  onDue: () => void;
}

/** Tells when a ranking was last calculated and when the next one is due. */
export function UpdateLine({ block, dates, onDue }: UpdateLineProps) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  const { last = '', next = '' } = dates;
  const [now, setNow] = useState(() => new Date());
  const [shown, setShown] = useState({ last: '', next: '' });
  /**
   * Milliseconds by which the device's clock is ahead of the service's. Uncorrected, a wrong clock would make
   * the page request the next ranking all the time, or never.
   */
  const [lead, setLead] = useState(0);
  const serviceNow = new Date(now.getTime() - lead);
  if (shown.last !== last || shown.next !== next) {
    const wasAwaited = readDate(shown.next) <= serviceNow;
    setShown({ last, next });
    setLead(now.getTime() - serviceTimeAt(dates, serviceNow, wasAwaited).getTime());
  }
  const nextDate = readDate(next);
  const isDue = nextDate <= serviceNow;
  const renew = useEffectEvent(onDue);
  useInterval(() => setNow(new Date()), SECOND_MS);
  useInterval(onDue, isDue ? PAUSE_MS : null);
  useEffect(() => {
    if (isDue) renew();
  }, [isDue]);

  // An empty ranking has no update times.
  if (!isValid(nextDate)) return null;
  const { day, text } = lastUpdate(last, now);
  return (
    <p className={`UpdateLine ${block}__lastupdate`}>
      {`${t('vyx.leaderboard.lastUpdate')}: ${day ? `${t(DAYS[day])} ${text}` : formatDate(text)} - `}
      {`${t('vyx.leaderboard.nextUpdate')}: `}
      <span className="UpdateLine__time">
        {isDue ? t('vyx.leaderboard.updating') : countdown(nextDate, serviceNow)}
      </span>
      {isDue && (
        <span className={`${block}__nextUpdate_loading`}>
          <Icon name="circle-notch" spin />
        </span>
      )}
    </p>
  );
}
