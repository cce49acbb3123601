/** How finely charts follow the days: the service's codes, with the keys of their names. */
export const analyticsFrequencyOptions = [
  { value: 'd', label: 'vyx.admin.analyticsFrequency.Day' },
  { value: 'w', label: 'vyx.admin.analyticsFrequency.Week' },
  { value: 'm', label: 'vyx.admin.analyticsFrequency.Month' },
] as const;

export type AnalyticsFrequency = (typeof analyticsFrequencyOptions)[number]['value'];
