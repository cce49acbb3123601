/*
 * Builds the requests for the analytics figures and describes their responses. Each query function
 * passes the charts and the chosen people and days through `paramsOf`, then hands the address and
 * parameters to `fetchOnce`. That function keeps responses for the session under exactly these two
 * values. Whatever changes the figures must therefore be in the address or the parameters, or a
 * response for another selection would be shown.
 */
import { type DimensionFilter, idsIn } from '../audience/criteria';
import type { DateRange } from '../kit/dateRanges';
import { fetchOnce } from './fetchOnce';

/**
 * Counts can arrive as text, so convert them with `Number` before adding them up: '2' + '3' would
 * give '23'.
 */
type Count = number | string;

/** The service's response, with a field for each requested chart. */
export interface ChartBodies {
  /**
   * Can be missing even when the chart was requested: `fetchOnce` turns a 404 into an empty
   * object.
   */
  Access?: { DateAccessActivities: string; TotalAccess: Count; UniqueUsers: Count }[];
  Participation?: { DataLog: string; TotalLog: Count; UniqueUsers: Count }[];
  Performance?: (Record<string, Count> & { AttemptDate: string })[];
  Engagement?: { Percentage?: Count; TotalRegisteredUsers?: Count; TotalHits?: Count }[];
  HoursTrained?: {
    TotalAccessSeconds?: Count;
    PersonSecondsAverage?: Count;
    UserTotalAccessSeconds?: Count;
    UserName?: string;
    CompetitionTotalAccessSeconds?: Count;
    CompetitionName?: string;
  }[];
  MoreAccess?: {
    CompetitionName: string;
    TotalCompetitionAttempts: Count;
    TotalApprovedCompetitionAttempts: Count;
  }[];
  UsersEngagement?: { UserName: string; TotalAttempts: Count; TotalApprovedAttempts: Count }[];
  Device?: Partial<
    Record<'TotalComputer' | 'TotalMobile' | 'TotalApp', Count> &
      Record<'ComputerPercentage' | 'MobilePercentage' | 'AppPercentage', Count>
  >[];
  RoundsEngagement?: Partial<
    Record<
      'TotalPlanned' | 'TotalApproved' | 'TotalPending' | 'PercentagePending' | 'PercentageCompleted',
      Count
    >
  >[];
}

/** The service's names for the charts. */
export type ChartKey =
  | 'access'
  | 'participation'
  | 'performance'
  | 'engagement'
  | 'hoursTrained'
  | 'moreAccess'
  | 'usersEngagement'
  | 'device'
  | 'roundsEngagement';

/** The people and days that the figures cover. */
export interface Counted {
  filter: DimensionFilter;
  range: DateRange;
  /**
   * Left out for figures that don't depend on a period; `paramsOf` then sends 'd'. The two detail
   * requests below never pass it on.
   */
  frequency?: string;
}

/**
 * Lists become text with commas: ['access', 'participation'] gives 'access,participation', and an
 * empty list gives an empty text. The order matters to `fetchOnce`: the same charts in another
 * order count as a new request.
 */
const paramsOf = (charts: ChartKey[], detail: boolean, { filter, range, frequency = 'd' }: Counted) => ({
  charts: charts.join(),
  detail: String(detail),
  startDate: range.startDate,
  endDate: range.endDate,
  competitionIds: idsIn(filter, 'competition').join(),
  trackIds: idsIn(filter, 'track').join(),
  roundIds: idsIn(filter, 'round').join(),
  groupIds: idsIn(filter, 'group').join(),
  userProfileIds: idsIn(filter, 'userProfile').join(),
  frequency,
});

export const queryCharts = (customerId: string, charts: ChartKey[], counted: Counted) =>
  fetchOnce<ChartBodies>({
    url: `/${customerId}/analytics/GetCharts`,
    params: paramsOf(charts, false, counted),
  });

export interface ChartDetail {
  /**
   * The keys of a row are the column names, which the service chooses. Both levels are optional,
   * so readers need a case for no rows.
   */
  Detail?: { results?: Record<string, string | number | null>[] };
}

/** Requests the detailed figures of a chart, as rows for a table. */
export const queryChartDetail = (customerId: string, chart: ChartKey, { filter, range }: Counted) =>
  fetchOnce<ChartDetail>({
    url: `/${customerId}/analytics/GetCharts`,
    params: paramsOf([chart], true, { filter, range }),
  });

/** Requests the modules that have ended without any participants. */
export const queryRoundsWithoutParticipation = (customerId: string, { filter, range }: Counted) =>
  fetchOnce<ChartDetail>({
    url: `/${customerId}/analytics/roundsPerformance/withoutParticipation`,
    params: paramsOf([], false, { filter, range }),
  });
