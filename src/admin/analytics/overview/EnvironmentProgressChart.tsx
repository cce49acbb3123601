/*
 * Shows finished and pending shares as a ring, with a badge for each that adds the absolute count
 * in brackets. The figures come from the first row of RoundsEngagement, which AnalyticsChart
 * passes to the function inside it. They are shown when the filter names exactly one
 * "competition"; otherwise a warning takes the place of the ring and badges.
 */
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { idsIn } from '../../audience/criteria';
import { AnalyticsCardBadge } from '../AnalyticsCardBadge';
import { ChartFigure } from '../canvas/ChartFigure';
import { MEANINGS } from '../meanings';
import { useFormatPercent } from '../useFormatPercent';
import { AnalyticsChart, type ChartProps } from './AnalyticsChart';

/** The progress in one environment. */
export function EnvironmentProgressChart(props: ChartProps) {
  const t = useTranslate();
  const formatPercent = useFormatPercent();
  // No selected id and several ids are treated alike: both lead to the warning.
  const isOfOne = idsIn(props.filter, 'competition').length === 1;
  return (
    <AnalyticsChart {...props} charts={['roundsEngagement']}>
      {({ RoundsEngagement: [row = {}] = [] }) => {
        // The test sits inside AnalyticsChart, so the warning replaces the content of the chart
        // and not the wrapper around it.
        if (!isOfOne)
          return (
            <MessageAlert type="warning">
              {t('vyx.admin.AnalyticsDetail.EngagementAmbientWarning')}
            </MessageAlert>
          );
        // A missing, null or empty figure becomes 0, so an absent row gives an empty pair of 0 and
        // 0 and badges that read "0%" and "(0)". The order must match the two meanings given to
        // the ring below.
        const [done, pending] = [Number(row.PercentageCompleted || 0), Number(row.PercentagePending || 0)];
        return (
          <div className="AnalyticsRing">
            <ChartFigure
              type="doughnut"
              height="225px"
              datasets={[{ data: [done, pending], meaning: [MEANINGS.participation, MEANINGS.second] }]}
            />
            <div className="AnalyticsBadges">
              <AnalyticsCardBadge
                {...MEANINGS.participation}
                icon="check"
                label={t('vyx.admin.AnalyticsHomeChart8.RoundsFinished')}
                value={formatPercent(done)}
                detail={`(${row.TotalApproved || 0})`}
              />
              <AnalyticsCardBadge
                {...MEANINGS.second}
                icon="times"
                label={t('vyx.admin.AnalyticsHomeChart8.RoundsPending')}
                value={formatPercent(pending)}
                detail={`(${row.TotalPending || 0})`}
              />
            </div>
          </div>
        );
      }}
    </AnalyticsChart>
  );
}
