/*
 * Shows how use is divided among computers, mobiles and the app, as a ring with three badges. The
 * first row of the 'device' figures supplies both: its totals go to the ring as numbers, and its
 * percentages go through `formatPercent` to the badges. The ring gets no `labelsAre`, so it has no
 * table.
 */
import { useTranslate } from '~/core/translation/translate';
import { AnalyticsCardBadge } from '../AnalyticsCardBadge';
import { ChartFigure } from '../canvas/ChartFigure';
import { MEANINGS } from '../meanings';
import { useFormatPercent } from '../useFormatPercent';
import { AnalyticsChart, type ChartProps } from './AnalyticsChart';

/**
 * The ring takes these by position, so they must follow the order of its counts: computer, mobile,
 * app. Swapping two here alone would make the ring contradict the badges.
 */
const COLORS = [MEANINGS.participation, MEANINGS.second, MEANINGS.third];

/** The devices that people use. */
export function DevicesChart(props: ChartProps) {
  const t = useTranslate();
  // Receives the percentages as they came: a number, a text, or undefined when the row or the
  // field is missing. Unlike the totals, which fall back to 0 before `Number`, they have no
  // default here, so the formatter must accept undefined.
  const formatPercent = useFormatPercent();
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
              value={formatPercent(row.ComputerPercentage)}
            />
            <AnalyticsCardBadge
              {...MEANINGS.second}
              icon="mobile-alt"
              label={t('vyx.admin.AnalyticsHomeChart7.Mobile')}
              help={t('vyx.admin.AnalyticsHomeChart7.MobileHelp')}
              value={formatPercent(row.MobilePercentage)}
            />
            <AnalyticsCardBadge
              {...MEANINGS.third}
              icon="mobile-alt"
              label={t('vyx.admin.AnalyticsHomeChart7.App')}
              help={t('vyx.admin.AnalyticsHomeChart7.AppHelp')}
              value={formatPercent(row.AppPercentage)}
            />
          </div>
        </div>
      )}
    </AnalyticsChart>
  );
}
