/*
 * Stores named filter settings for reports and ties access to them to access to the report itself.
 * Handlers reach the list through `filtersIn`, which creates it on first use. Looking up a filter
 * and saving one both ask `reportFor` whether the person may run the report, but only saving
 * insists that the report still exists.
 */
import { type Call, Created, type Family } from '../kit/family';
import { pageOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { reportFor } from '../world/reportExports';
import type { StoredReportFilter } from '../world/reportFilters';
import { nextId } from '../world/world';

const filtersIn = ({ instance }: Call) => {
  instance.report_filters ??= [];
  return instance.report_filters;
};

/**
 * Refuses people who may not run the report. Everybody with access to reports can delete filters of a deleted
 * report.
 */
function checkReport({ instance, person }: Call, id: string | number) {
  // Ids arrive as text from the path and as numbers from stored filters, so both sides are
  // compared as text. `reportFor` is called only because it may throw, and its result is dropped.
  if (instance.reports.some((report) => String(report.id) === String(id))) reportFor(instance, person, id);
}

function named(call: Call): StoredReportFilter {
  const filter = filtersIn(call).find((one) => String(one.report_filter_id) === call.param('filterId'));
  if (!filter) throw nothingFound();
  checkReport(call, filter.export_data_id);
  return filter;
}

function sent({ instance, person, body }: Call) {
  const { name, export_data_id, details = [], columns = [] } = body<StoredReportFilter>();
  if (!name?.trim()) throw refuse(400, 'Informe o nome do filtro.');
  // This call has no exception for deleted reports, unlike `checkReport`.
  reportFor(instance, person, export_data_id);
  // The id is stored as a number even if the body sends "12".
  return { name, export_data_id: Number(export_data_id), details, columns };
}

/** Saved filters of reports. */
export const reportFilters: Family = {
  editors: {
    'reportFilter/all': {
      'GET /api/:customerId/reportFilters/exportData/:reportId': (call) => {
        const reportId = call.param('reportId');
        checkReport(call, reportId);
        const found = filtersIn(call).filter(({ export_data_id }) => String(export_data_id) === reportId);
        return pageOf(found, call.query, ['report_filter_id', 'name']);
      },
      'POST /api/:customerId/reportFilters': (call) => {
        const report_filter_id = nextId(call.world);
        // `sent` runs before `push`, so a refused body adds no filter, although the id drawn above
        // is already used up.
        filtersIn(call).push({
          ...sent(call),
          report_filter_id,
          registration_date: call.clock.now().toISOString(),
          last_update_date: null,
          status: true,
        });
        return new Created({ report_filter_id });
      },
      'PUT /api/:customerId/reportFilters/:filterId': (call) => {
        // `named` checks the report that the filter has now, and `sent` the one it will have. Both
        // run before `Object.assign` writes, so a refusal by either changes nothing.
        Object.assign(named(call), sent(call), { last_update_date: call.clock.now().toISOString() });
      },
      'DELETE /api/:customerId/reportFilters/:filterId': (call) => {
        const gone = named(call);
        call.instance.report_filters = filtersIn(call).filter((one) => one !== gone);
      },
    },
  },
};
