/*
 * Draws two series over time, sign-ins and participation, with a badge for the sum of each. One
 * request brings both lists, and `buildDateSeries` turns each of them into labels, values and a
 * sum. The badges take the sums, and the figure takes the values. With a filter set, a warning
 * follows below the chart.
 */
import { isEmptyObject } from 'es-toolkit';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { AnalyticsCardBadge } from '../AnalyticsCardBadge';
import { ChartFigure } from '../canvas/ChartFigure';
import { MEANINGS } from '../meanings';
import { AnalyticsChart, type ChartProps } from './AnalyticsChart';
import { buildDateSeries } from './buildDateSeries';
import { ChartWarning } from './ChartWarning';

/**
 * Has the same colour as the participation series, '#0099ff', so only the dashes tell the two
 * apart. Dropping `dashed` would make them look alike.
 */
const VISITORS = { ...MEANINGS.access, dashed: true };

/** How many people signed in, and how many of them learned, over time. */
export function AccessChart(props: ChartProps) {
  const { filter, range, frequency } = props;
  const t = useTranslate();
  const formatDate = useFormatDate();
  // `isCountedByPeriod` makes the request carry the chosen frequency. Without it, the service
  // would receive 'd' while the series below are built for weeks or months.
  return (
    <AnalyticsChart {...props} charts={['access', 'participation']} isCountedByPeriod>
      {({ Access = [], Participation = [] }) => {
        // `as const` turns the list into a tuple of fixed length, which TypeScript requires before
        // it lets the list be spread into separate parameters.
        const accesses = buildDateSeries(
          ...([Access, range, 'DateAccessActivities', 'TotalAccess', 'UniqueUsers', frequency] as const),
        );
        // Use the same range and frequency as above. The figure labels both series with the days
        // of this one, so value 3 of each must belong to the same period.
        const participation = buildDateSeries(
          ...([Participation, range, 'DataLog', 'TotalLog', 'UniqueUsers', frequency] as const),
        );
        // The badges and the figure share these names. They must differ from each other, because
        // `ChartFigure` uses them as keys for the columns of its table.
        const names = {
          accesses: t('vyx.admin.AnalyticsHomeChart1.AccessUser'),
          participation: t('vyx.admin.AnalyticsHomeChart1.UsersWithParticipation'),
        };
        return (
          <>
            <div className="AnalyticsBadges">
              <AnalyticsCardBadge
                {...VISITORS}
                label={names.accesses}
                help={t('vyx.admin.AnalyticsHomeChart1.AccessUserHelp')}
                value={accesses.sum}
              />
              <AnalyticsCardBadge
                {...MEANINGS.access}
                label={names.participation}
                help={t('vyx.admin.AnalyticsHomeChart1.UsersWithParticipationHelp')}
                value={participation.sum}
              />
            </div>
            <ChartFigure
              labelsAre={t('vyx.admin.AnalyticsFilterItem.Range')}
              labels={participation.labels.map((day) => formatDate(day))}
              datasets={[
                { label: names.accesses, data: accesses.data, meaning: VISITORS },
                { label: names.participation, data: participation.data, meaning: MEANINGS.access },
              ]}
            />
            {!isEmptyObject(filter) && (
              <ChartWarning
                text={t('vyx.admin.AnalyticsHomeChart1.MessageAlertWarning')}
                help={t('vyx.admin.AnalyticsHomeChart1.MessageAlertWarningHelp')}
              />
            )}
          </>
        );
      }}
    </AnalyticsChart>
  );
}
