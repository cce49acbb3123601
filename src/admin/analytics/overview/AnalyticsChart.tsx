import { type ReactNode, useEffect, useEffectEvent } from 'react';
import type { AnalyticsFrequency } from '~/admin/analytics/analyticsFrequencies';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTimeout } from '~/core/time/useTimeout';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../../kit/LoadFailed';
import { type ChartBodies, type ChartKey, type Counted, queryCharts } from '../chartRequests';

export interface ChartProps extends Counted {
  frequency: AnalyticsFrequency;
  /** called when the chart has loaded, has failed or takes too long, so that the next chart can load */
  onLoadComplete?: () => void;
}

interface AnalyticsChartProps extends ChartProps {
  charts: ChartKey[];
  /**
   * true if the service must count people by week or month: adding up days would count a person once for each
   * day
   */
  isCountedByPeriod?: boolean;
  children: (response: ChartBodies) => ReactNode;
}

/** Longest time that the next chart waits for a slow one. */
const TURN_MS = 8000;

/** Loads the figures of a chart and passes them to `children`. */
export function AnalyticsChart(props: AnalyticsChartProps) {
  const { charts, filter, range, frequency, isCountedByPeriod, onLoadComplete, children } = props;
  const { customerId } = useAppSelector(selectIdentity);
  const counted = { filter, range, frequency: isCountedByPeriod ? frequency : undefined };
  const { status, data, error, loadAgain } = useRequest(queryCharts(customerId, charts, counted));

  const isLoading = status === 'loading';
  const endTurn = useEffectEvent(() => onLoadComplete?.());
  useEffect(() => {
    if (!isLoading) endTurn();
  }, [isLoading]);
  useTimeout(() => onLoadComplete?.(), isLoading ? TURN_MS : null);

  if (isLoading) return <Spinner />;
  if (error) return <LoadFailed error={error} onRetry={loadAgain} />;
  return children(data ?? {});
}
