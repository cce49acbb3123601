/*
 * Answers chart requests of the dashboard, either with one member per asked chart or with the rows
 * behind a single chart. Each handler first turns the request into a ChartCall, which carries the
 * time, the filters and the people within the signed-in person's reach, and hands it to functions
 * from the analytics modules. Empty results of a detail request become an error, not an empty
 * list.
 */
import { CHART_DETAILS, modulesMissed } from '../analytics/chartDetails';
import { CHARTS, type ChartCall } from '../analytics/charts';
import type { Call, Family } from '../kit/family';
import { nothingFound } from '../kit/refusal';
import type { ReportRow } from '../reports/reportCall';
import { readScope } from '../world/counting';
import { presentPeople } from '../world/people';
import { inReach } from '../world/reach';

const chartCall = ({ instance, person, query, clock }: Call): ChartCall => ({
  instance,
  now: clock.now(),
  filters: query,
  frequency: query.get('frequency') ?? 'd',
  scope: {
    ...readScope(query),
    people: inReach(instance, person, presentPeople(instance), 'analytics/home'),
  },
});

function detailOf(results: ReportRow[]) {
  if (!results.length) throw nothingFound();
  return { Detail: { results } };
}

/** Data for the dashboard's charts, and the rows behind them. */
export const analytics: Family = {
  editors: {
    'analytics/home': {
      'GET /api/:customerId/analytics/GetCharts': (call) => {
        // Names without an entry in CHARTS are dropped here, which is why the lookup below can
        // assert that an entry exists. A request left with no known chart is refused.
        const asked = (call.query.get('charts') ?? '').split(',').filter((chart) => CHARTS[chart]);
        if (!asked.length) throw nothingFound();
        const charted = chartCall(call);
        // A detail request answers for the first known chart only, whatever else was asked.
        if (call.query.get('detail') === 'true') return detailOf(CHART_DETAILS[asked[0]!]!(charted));
        return Object.fromEntries(
          asked.map((chart) => {
            const [member, rows] = CHARTS[chart]!;
            return [member, rows(charted)];
          }),
        );
      },
      'GET /api/:customerId/analytics/roundsPerformance/withoutParticipation': (call) =>
        detailOf(modulesMissed(chartCall(call))),
    },
  },
};
