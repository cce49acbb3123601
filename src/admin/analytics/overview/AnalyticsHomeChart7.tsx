/*
 * Draws a ring of the counts for computers, mobiles and the app, with a badge for the percentage
 * of each. `AnalyticsChart` loads the 'device' figures, of which only the first row is used. The
 * ring is drawn from the totals, while the badges show the percentages as the service sends them.
 */
import { useTranslate } from '~/core/translation/translate';
import { AnalyticsCardBadge } from '../AnalyticsCardBadge';
import { ChartFigure } from '../canvas/ChartFigure';
import { MEANINGS } from '../meanings';
import { AnalyticsChart, type ChartProps } from './AnalyticsChart';

/**
 * Matched by position to the counts in the ring: computer, mobile, app. The badges name the same
 * meanings one by one, so change both together.
 */
const COLORS = [MEANINGS.participation, MEANINGS.second, MEANINGS.third];

/** With what people come in. */
export function AnalyticsHomeChart7(props: ChartProps) {
  // If the list is missing or has no rows, `row` becomes an empty object. The three counts are
  // then 0 and each badge shows '0%'. A percentage of '12.5' appears as '12.5%', without rounding.
  const t = useTranslate();
  return (
    <AnalyticsChart {...props} charts={['device']}>
      {({ Device: [row = {}] = [] }) => (
        <div className="AnalyticsRing">
          <ChartFigure
            type="doughnut"
            height="225px"
            datasets={[
              {
                data: [row.TotalComputer, row.TotalMobile, row.TotalApp].map((count) => Number(count || 0)),
                meaning: COLORS,
              },
            ]}
          />
          <div className="AnalyticsBadges">
            <AnalyticsCardBadge
              {...MEANINGS.participation}
              icon="desktop"
              label={t('vyx.admin.AnalyticsHomeChart7.LblDesktop')}
              help={t('vyx.admin.AnalyticsHomeChart7.LblDesktopHelp')}
              value={`${row.ComputerPercentage || 0}%`}
            />
            <AnalyticsCardBadge
              {...MEANINGS.second}
              icon="mobile-alt"
              label={t('vyx.admin.AnalyticsHomeChart7.Mobile')}
              help={t('vyx.admin.AnalyticsHomeChart7.MobileHelp')}
              value={`${row.MobilePercentage || 0}%`}
            />
            <AnalyticsCardBadge
              {...MEANINGS.third}
              icon="mobile-alt"
              label={t('vyx.admin.AnalyticsHomeChart7.App')}
              help={t('vyx.admin.AnalyticsHomeChart7.AppHelp')}
              value={`${row.AppPercentage || 0}%`}
            />
          </div>
        </div>
      )}
    </AnalyticsChart>
  );
}
