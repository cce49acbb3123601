/*
 * Puts the audience filter next to the controls for frequency and period. The filter belongs to
 * the parent and passes through the props, whereas the two time controls take no props and read
 * and write the shared view state themselves.
 */
import { AnalyticsFilter } from '../../audience/AnalyticsFilter';
import type { DimensionFilter } from '../../audience/criteria';
import { chartsOffer } from '../../audience/filterOffer';
import { AnalyticsFrequency } from './AnalyticsFrequency';
import './AnalyticsHeader.css';
import { AnalyticsRange } from './AnalyticsRange';

interface AnalyticsHeaderProps {
  filter: DimensionFilter;
  onFilterChange: (filter: DimensionFilter) => void;
}

/** The filter and the period for the charts below. */
export function AnalyticsHeader(props: AnalyticsHeaderProps) {
  return (
    <div className="AnalyticsHeader">
      <AnalyticsFilter {...props} offer={chartsOffer} />
      <div className="AnalyticsHeader__time">
        <AnalyticsFrequency />
        <AnalyticsRange />
      </div>
    </div>
  );
}
