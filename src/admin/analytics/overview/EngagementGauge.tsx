/*
 * Draws a half-circle gauge with a needle, a percentage with a rating word, and two badges with
 * counts. AnalyticsChart is given the chart name "engagement" and hands the result to the function
 * inside it, which reads the first row of Engagement. One score from that row sets the needle, the
 * number and the rating, so the three agree. A non-empty filter adds a warning below the gauge.
 */
import { isEmptyObject } from 'es-toolkit';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { AnalyticsCardBadge } from '../AnalyticsCardBadge';
import { ChartFigure } from '../canvas/ChartFigure';
import { MEANINGS } from '../meanings';
import { AnalyticsChart, type ChartProps } from './AnalyticsChart';
import { ChartWarning } from './ChartWarning';

/**
 * The widths add up to 100, the same scale as the needle. The inner edges fall at 20 and 20 + 40 =
 * 60, which are also the limits in ratingOf, so change both together.
 */
const BANDS = {
  data: [20, 40, 40],
  meaning: [MEANINGS.failed, MEANINGS.waiting, MEANINGS.approved],
};
const NONE = { color: 'transparent' };

/** The needle of the gauge: a segment of one percent that stays within the scale. */
function needleAt(score: number) {
  // Stopping at 99 leaves room for the one-percent segment, and the three parts add up to 100. A
  // score of 100 gives 99, 1, 0; a score of -5 gives 0, 1, 99.
  const start = Math.min(Math.max(score, 0), 99);
  return { data: [start, 1, 99 - start], meaning: [NONE, { color: '#000' }, NONE] };
}

function ratingOf(score: number) {
  // A limit belongs to the higher rating: 19.9 is Regular, 20 is Good and 60 is Great.
  if (score < 20) return 'vyx.admin.AnalyticsHomeChart3.Regular';
  return score < 60 ? 'vyx.admin.AnalyticsHomeChart3.Good' : 'vyx.admin.AnalyticsHomeChart3.Great';
}

/** The share of the company's people who have signed in. */
export function EngagementGauge(props: ChartProps) {
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  return (
    <AnalyticsChart {...props} charts={['engagement']}>
      {({ Engagement: [row = {}] = [] }) => {
        // No row, or a row without a percentage, counts as 0. The printed number uses this value
        // unclamped; needleAt limits the needle alone.
        const score = Number(row.Percentage ?? 0);
        return (
          <>
            <div className="AnalyticsHomeChart3">
              <div className="AnalyticsHomeChart3__badges">
                <AnalyticsCardBadge
                  label={t('vyx.admin.AnalyticsHomeChart3.User')}
                  help={t('vyx.admin.AnalyticsHomeChart3.UserHelp')}
                  value={Number(row.TotalRegisteredUsers ?? 0)}
                />
                <AnalyticsCardBadge
                  label={t('vyx.admin.AnalyticsHomeChart3.AccessUser')}
                  help={t('vyx.admin.AnalyticsHomeChart3.AccessUserHelp')}
                  value={Number(row.TotalHits ?? 0)}
                />
              </div>
              <div className="AnalyticsHomeChart3__gauge">
                <ChartFigure
                  type="doughnut"
                  height="150px"
                  datasets={[BANDS, needleAt(score)]}
                  options={{ rotation: -90, circumference: 180 } as object}
                />
                <p>
                  <strong>{formatNumber(score)}%</strong> {t(ratingOf(score))}
                </p>
              </div>
            </div>
            {!isEmptyObject(props.filter) && (
              <ChartWarning
                text={t('vyx.admin.AnalyticsHomeChart3.MessageAlertWarning')}
                help={t('vyx.admin.AnalyticsHomeChart3.MessageAlertWarningHelp')}
              />
            )}
          </>
        );
      }}
    </AnalyticsChart>
  );
}
