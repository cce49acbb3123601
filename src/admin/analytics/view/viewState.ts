import { useMemo, useSyncExternalStore } from 'react';
import type { AnalyticsFrequency } from '~/admin/analytics/analyticsFrequencies';
import { tabStorage } from '~/core/device/storage';
import { changeSignal } from '~/core/store/changeSignal';
import { type DateRange, type DateRangePreset, rangeOfPreset } from '../../kit/dateRanges';

/** The period and frequency of the charts. A preset such as the last 7 days moves on each day. */
interface AnalyticsView {
  range: Exclude<DateRangePreset, 'custom'> | DateRange;
  frequency: AnalyticsFrequency;
}

const PLACE = 'analyticsView';

function readView(): AnalyticsView {
  const view: AnalyticsView = { range: '28d', frequency: 'd' };
  try {
    return { ...view, ...JSON.parse(tabStorage.getItem(PLACE) ?? '{}') };
  } catch {
    return view;
  }
}

let view = readView();
const { subscribe, tell } = changeSignal();

/**
 * Changes the period and frequency of the charts on all screens. The browser tab keeps the choice over a
 * reload.
 */
export function changeAnalyticsView(change: Partial<AnalyticsView>) {
  view = { ...view, ...change };
  tabStorage.setItem(PLACE, JSON.stringify(view));
  tell();
}

export function useAnalyticsView() {
  const { range: chosen, frequency } = useSyncExternalStore(subscribe, () => view);
  const { startDate, endDate } = typeof chosen === 'string' ? rangeOfPreset(chosen) : chosen;
  const range = useMemo(() => ({ startDate, endDate }), [startDate, endDate]);
  return { range, frequency };
}
