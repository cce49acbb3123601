import { useMemo, useSyncExternalStore } from 'react';
import { tabStorage } from '~/core/device/storage';
import type { AnalyticsFrequency } from '~/data/analyticsFrequencies';
import { type DateRange, type DateRangePreset, rangeOfPreset } from '../../kit/dateRanges';

/** Which days the charts are about, and how finely. A ready-made range goes on with the days. */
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
const listeners = new Set<() => void>();

/** All screens with charts share it. It outlasts them, and a reload. */
export function changeAnalyticsView(change: Partial<AnalyticsView>) {
  view = { ...view, ...change };
  tabStorage.setItem(PLACE, JSON.stringify(view));
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export function useAnalyticsView() {
  const { range: chosen, frequency } = useSyncExternalStore(subscribe, () => view);
  const { startDate, endDate } = typeof chosen === 'string' ? rangeOfPreset(chosen) : chosen;
  const range = useMemo(() => ({ startDate, endDate }), [startDate, endDate]);
  return { range, frequency };
}
