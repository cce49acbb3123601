import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { useAnswer } from '~/core/loads/useAnswer';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTimeout } from '~/core/time/useTimeout';
import type { AnalyticsFrequency } from '~/data/analyticsFrequencies';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../../kit/LoadFailed';
import { type ChartAnswers, type ChartKey, type Counted, queryCharts } from '../chartRequests';

export interface ChartProps extends Counted {
  frequency: AnalyticsFrequency;
  /** its turn is over: its figures are there, or it can't be waited for any longer */
  onLoadComplete?: () => void;
}

interface AnalyticsChartProps extends ChartProps {
  charts: ChartKey[];
  /** the service counts by weeks or months itself, because each person counts once in a period */
  isCountedByPeriod?: boolean;
  children: (answer: ChartAnswers) => ReactNode;
}

/** So long a slow chart keeps the others waiting. */
const TURN_MS = 8000;

/** Has the figures of a chart counted, and hands them to what draws it. */
export function AnalyticsChart(props: AnalyticsChartProps) {
  const { charts, filter, range, frequency, isCountedByPeriod, onLoadComplete, children } = props;
  const { customerId } = useAppSelector(selectIdentity);
  const counted = { filter, range, frequency: isCountedByPeriod ? frequency : undefined };
  const { status, answer, error, askAgain } = useAnswer(queryCharts(customerId, charts, counted));

  const isLoading = status === 'loading';
  const endTurn = useEffectEvent(() => onLoadComplete?.());
  useEffect(() => {
    if (!isLoading) endTurn();
  }, [isLoading]);
  useTimeout(() => onLoadComplete?.(), isLoading ? TURN_MS : null);

  if (isLoading) return <Spinner />;
  if (error) return <LoadFailed error={error} onRetry={askAgain} />;
  return children(answer ?? {});
}
