/*
 * Shows a single chart, chosen by `chartId` in the address, above tabs with its detailed tables.
 * `AnalyticsDetail` finds the registry entry, or offers the way back to the overview when there is
 * none. `ChartDetail` holds the filter and reads the period from the view state. It passes the
 * same filter and range to the chart and to its tables, so that they cover the same people and
 * days.
 */
import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import type { DimensionFilter } from '../../audience/criteria';
import { AnalyticsCard } from '../AnalyticsCard';
import { fetchCharts } from '../canvas/ChartFigure';
import { analyticsChartRegistry, type ChartEntry } from '../overview/chartRegistry';
import { AnalyticsHeader } from '../view/AnalyticsHeader';
import { useAnalyticsView } from '../view/viewState';
import './AnalyticsDetail.css';
import { DetailTable } from './DetailTable';

/** A chart of the overview, with tables of its detailed figures. */
export function AnalyticsDetail() {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  const id = getQuerystringByKey(useLocation(), 'chartId') ?? '';
  // Accept the registry's own keys only. A plain lookup would also find inherited members: the id
  // 'toString' would give a function instead of a chart entry.
  const entry = Object.hasOwn(analyticsChartRegistry, id) ? analyticsChartRegistry[id] : undefined;
  // The key remounts the page for another chart, so its filter starts empty again.
  if (entry) return <ChartDetail key={id} id={id} entry={entry} />;
  const overview = { label: t('vyx.admin.General.Overview'), onClick: () => openEditor('analytics/home') };
  return <FriendlyWarningMessage title={t('vyx.admin.General.NoDataToDisplay')} actionButton={overview} />;
}

function ChartDetail({ id, entry }: { id: string; entry: ChartEntry }) {
  const t = useTranslate();
  const [filter, setFilter] = useState<DimensionFilter>({});
  const view = useAnalyticsView();
  const { title, help, tables, Chart } = entry;
  // `fetchCharts` returns nothing, which matters here: React would take a returned value for a
  // cleanup function. The empty list runs it once per mount.
  useEffect(fetchCharts, []);
  return (
    <div className="AnalyticsDetail">
      <AnalyticsHeader filter={filter} onFilterChange={setFilter} />
      <div className="AnalyticsDetail__card">
        <AnalyticsCard id={id} title={t(title)} help={help && t(help)} hideDetail>
          <Chart filter={filter} {...view} />
        </AnalyticsCard>
      </div>
      <div className="AnalyticsDetail__detail">
        <NavTabs>
          {tables.map((table) => (
            <NavTab key={table.rows} label={t(table.title)}>
              <DetailTable rows={table.rows} name={t(table.title)} filter={filter} range={view.range} />
            </NavTab>
          ))}
        </NavTabs>
      </div>
    </div>
  );
}
