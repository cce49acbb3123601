/*
 * Shows the charts of the registry below a shared filter and period. `Cards` starts with the first
 * chart and adds the next when the current one reports that it has loaded, failed or taken too
 * long. A change of the filter or the view gives `Cards` a new key, which resets this sequence.
 */
import { useEffect, useState } from 'react';
import { appConfig } from '~/core/config';
import { useTranslate } from '~/core/translation/translate';
import type { DimensionFilter } from '../../audience/criteria';
import { AnalyticsCard } from '../AnalyticsCard';
import { fetchCharts } from '../canvas/ChartFigure';
import { ScreenInstructions } from '../ScreenInstructions';
import { AnalyticsHeader } from '../view/AnalyticsHeader';
import { useAnalyticsView } from '../view/viewState';
import type { ChartProps } from './AnalyticsChart';
import './AnalyticsHome.css';
import { analyticsChartRegistry } from './chartRegistry';

/** Charts about the whole company. */
export function AnalyticsHome() {
  const t = useTranslate();
  const [filter, setFilter] = useState<DimensionFilter>({});
  const view = useAnalyticsView();
  useEffect(fetchCharts, []);
  return (
    <>
      <ScreenInstructions
        className="AnalyticsHome--instructions"
        texts={[
          t('vyx.admin.AnalyticsHome.InstructionOne'),
          t('vyx.admin.AnalyticsHome.InstructionTwo'),
          t('vyx.admin.AnalyticsHome.InstructionThree'),
        ]}
        address={appConfig().overviewArticleAddress}
      />
      <AnalyticsHeader filter={filter} onFilterChange={setFilter} />
      {/* After a change of the filter or the period, the charts load one by one again. */}
      <Cards key={JSON.stringify([filter, view])} filter={filter} {...view} />
    </>
  );
}

/**
 * Sorted because the cards appear in this order. The last character of an id picks its title: an
 * id ending in 7 uses 'Chart7Title', so two ids with the same ending would share a title.
 */
const CHARTS = Object.entries(analyticsChartRegistry).sort(([, one], [, other]) => one.order - other.order);

/** Loads the charts one after the other, so that the first one appears soon. */
function Cards(props: ChartProps) {
  const t = useTranslate();
  // Highest `order` that has reported. At 0, the chart with order 1 is shown; its report sets 1
  // and adds order 2. A slow chart reports twice, at its time limit and when it finishes, so
  // `Math.max` keeps a late 1 from undoing a 2. The orders must have no gaps: after 1, a chart
  // with order 3 would not appear.
  const [finished, setFinished] = useState(0);
  return (
    <div className="AnalyticsHome__cards">
      {CHARTS.filter(([, { order }]) => order <= finished + 1).map(([id, { order, Chart }]) => (
        <AnalyticsCard key={id} id={id} title={t(`vyx.admin.AnalyticsHome.Chart${id.slice(-1)}Title`)}>
          <Chart {...props} onLoadComplete={() => setFinished((count) => Math.max(count, order))} />
        </AnalyticsCard>
      ))}
    </div>
  );
}
