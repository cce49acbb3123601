/*
 * Lists the charts of the overview, each with its place, its title, the component that draws it
 * and the tables in its details. The components all take ChartProps, so code that uses the
 * registry can render an entry without knowing which chart it is. The keys of the registry are
 * identifiers and do not give the order on the page.
 */
import type { ComponentType } from 'react';
import type { ChartKey } from '../chartRequests';
import { AccessChart } from './AccessChart';
import { ActiveEnvironmentsChart } from './ActiveEnvironmentsChart';
import { ActivePeopleChart } from './ActivePeopleChart';
import type { ChartProps } from './AnalyticsChart';
import { DevicesChart } from './DevicesChart';
import { EngagementGauge } from './EngagementGauge';
import { EnvironmentProgressChart } from './EnvironmentProgressChart';
import { LearningTimeChart } from './LearningTimeChart';
import { PerformanceChart } from './PerformanceChart';

export interface ChartEntry {
  /** place in the overview, from 1 */
  order: number;
  /** translation keys of the title and the help text */
  title: string;
  /**
   * Without it a chart has a title alone; chart8 is the one entry that sets it.
   */
  help?: string;
  /**
   * Must work with ChartProps alone, since nothing else about the component is recorded here.
   */
  Chart: ComponentType<ChartProps>;
  /** tables in the chart's details: the translation key of each title, and the request for the rows */
  tables: { title: string; rows: ChartKey | 'withoutParticipation' }[];
}

/**
 * By "order" the sequence is chart1, chart3, chart2, chart8, chart4, chart7, chart5, chart6. The
 * numbers run from 1 to 8 without a repeat, so a new chart in the middle means renumbering those
 * after it. The key type is plain string, so the compiler does not catch a misspelt key, and
 * looking one up gives undefined.
 */
export const analyticsChartRegistry: Record<string, ChartEntry> = {
  chart1: {
    order: 1,
    title: 'vyx.admin.analyticsCharts.AccessParticipation',
    Chart: AccessChart,
    tables: [
      { title: 'vyx.admin.AnalyticsDetail.AccessUser', rows: 'access' },
      { title: 'vyx.admin.AnalyticsDetail.UsersWithParticipation', rows: 'participation' },
    ],
  },
  chart2: {
    order: 3,
    title: 'vyx.admin.analyticsCharts.MissionPerformance',
    Chart: PerformanceChart,
    tables: [
      { title: 'vyx.admin.AnalyticsDetail.Performance', rows: 'performance' },
      { title: 'vyx.admin.AnalyticsDetail.Uninitiated', rows: 'withoutParticipation' },
    ],
  },
  chart3: {
    order: 2,
    title: 'vyx.admin.analyticsCharts.Engagement',
    Chart: EngagementGauge,
    tables: [{ title: 'vyx.admin.AnalyticsDetail.Engagement', rows: 'engagement' }],
  },
  chart4: {
    order: 5,
    title: 'vyx.admin.analyticsCharts.HoursTrained',
    Chart: LearningTimeChart,
    tables: [{ title: 'vyx.admin.AnalyticsDetail.Hours', rows: 'hoursTrained' }],
  },
  chart5: {
    order: 7,
    title: 'vyx.admin.analyticsCharts.CompetitionsWithMoreAccess',
    Chart: ActiveEnvironmentsChart,
    tables: [{ title: 'vyx.admin.AnalyticsDetail.Competitions', rows: 'moreAccess' }],
  },
  chart6: {
    order: 8,
    title: 'vyx.admin.analyticsCharts.MostEngagedUsers',
    Chart: ActivePeopleChart,
    tables: [{ title: 'vyx.admin.AnalyticsDetail.Users', rows: 'usersEngagement' }],
  },
  chart7: {
    order: 6,
    title: 'vyx.admin.analyticsCharts.DeviceAccesses',
    Chart: DevicesChart,
    tables: [{ title: 'vyx.admin.AnalyticsDetail.Devices', rows: 'device' }],
  },
  chart8: {
    order: 4,
    title: 'vyx.admin.analyticsCharts.EngagementMissions',
    help: 'vyx.admin.analyticsCharts.EngagementMissions.help',
    Chart: EnvironmentProgressChart,
    tables: [{ title: 'vyx.admin.AnalyticsDetail.EngagementRounds', rows: 'roundsEngagement' }],
  },
};
