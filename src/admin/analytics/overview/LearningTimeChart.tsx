/*
 * Shows four durations from the first row of HoursTrained: the total, the average per person, and
 * the highest person and environment with their names. AnalyticsChart supplies the row, and Hours
 * turns the seconds of each figure into hours and minutes. A warning with the first counted day
 * follows if the chosen period begins before that day.
 */
import type { ReactNode } from 'react';
import { secondsToHoursMinutes } from '~/core/time/clocks';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { AnalyticsChart, type ChartProps } from './AnalyticsChart';
import { ChartWarning } from './ChartWarning';

/** The platform has counted learning time since this day. */
const FIRST_DAY = '2019-09-21';

interface HoursProps {
  /**
   * May arrive as a number or as text; Hours converts it.
   */
  seconds?: number | string;
  /**
   * The caption under the duration, which may include a name in bold.
   */
  children: ReactNode;
}

/**
 * A missing figure is shown as the duration of 0 seconds, so the four blocks keep their places
 * even when there is no row.
 */
const Hours = ({ seconds, children }: HoursProps) => (
  <div className="AnalyticsHomeChart4__hours">
    <strong>{secondsToHoursMinutes(Number(seconds ?? 0))}</strong>
    <span>{children}</span>
  </div>
);

/** Learning time: in total, per person, and the person and environment with the most. */
export function LearningTimeChart(props: ChartProps) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  // The start date is compared with FIRST_DAY as text, which works because both are written as
  // year, month, day. A period from 2019-09-20 shows the warning, and one from 2019-09-21 does
  // not.
  return (
    <AnalyticsChart {...props} charts={['hoursTrained']}>
      {({ HoursTrained: [row = {}] = [] }) => (
        <>
          <div className="AnalyticsHomeChart4">
            <Hours seconds={row.TotalAccessSeconds}>
              {t('vyx.admin.AnalyticsHomeChart4.TotalAmountOfHours')}
            </Hours>
            <Hours seconds={row.PersonSecondsAverage}>
              {t('vyx.admin.AnalyticsHomeChart4.AverageHoursPerPerson')}
            </Hours>
            <Hours seconds={row.UserTotalAccessSeconds}>
              {t('vyx.admin.AnalyticsHomeChart4.UserWithMoreHours')} <b>{row.UserName}</b>
            </Hours>
            <Hours seconds={row.CompetitionTotalAccessSeconds}>
              {t('vyx.admin.AnalyticsHomeChart4.CompetitionWithMoreHours')} <b>{row.CompetitionName}</b>
            </Hours>
          </div>
          {props.range.startDate < FIRST_DAY && (
            <ChartWarning
              text={t('vyx.admin.AnalyticsHomeChart4.MessageAlertWarning')}
              help={[
                t('vyx.admin.AnalyticsHomeChart4.MessageAlertWarningHelp1'),
                formatDate(FIRST_DAY),
                t('vyx.admin.AnalyticsHomeChart4.MessageAlertWarningHelp2'),
              ].join(' ')}
            />
          )}
        </>
      )}
    </AnalyticsChart>
  );
}
