/** Intervals of the analytics charts: the service's codes with label keys. */
export const analyticsFrequencyOptions = [
  { value: 'd', label: 'vyx.admin.analyticsFrequency.Day' },
  { value: 'w', label: 'vyx.admin.analyticsFrequency.Week' },
  { value: 'm', label: 'vyx.admin.analyticsFrequency.Month' },
] as const;

export type AnalyticsFrequency = (typeof analyticsFrequencyOptions)[number]['value'];
