/*
 * Turns the address into a report and, if one is named, a saved filter, and hands both to
 * ReportRun. The loads fill the store, from which selectors pick the two entries. The early
 * returns depend on their order: loading, failure, no report, no filter. Only below them is it
 * certain that the report exists and that a named filter was found.
 */
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { query } from '~/core/requests/queries';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoads } from '../kit/useScreenLoads';
import { findReport, loadReportsLegacy } from './catalogue';
import { ReportHeader } from './ReportHeader';
import { ReportRun } from './ReportRun';
import './ReportView.css';
import { loadReportFilters } from './savedFilters';

interface Validator {
  results?: { RequiredFilters?: string }[];
}

/** Loads the names of the filters without which the service does not run a report. */
function useRequiredFilters(guidReport: string | undefined): string[] {
  const { customerId } = useAppSelector(selectIdentity);
  const url = `/${customerId}/reports/validator`;
  // Without a GUID there is no request. The list is then empty, as it also is until an answer
  // arrives.
  const { data } = useRequest(
    guidReport ? query<Validator>({ url, params: { reportGuid: guidReport } }, { silent: true }) : undefined,
  );
  // 'startDate,endDate' gives two names. Splitting an empty string gives [''], which
  // filter(Boolean) turns into an empty list.
  return (data?.results?.[0]?.RequiredFilters ?? '').split(',').filter(Boolean);
}

/** Shows the report that the address names: its filters and its result. */
export default function ReportView() {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  const location = useLocation();
  const { customerId } = useAppSelector(selectIdentity);
  const param = (name: Parameters<typeof getQuerystringByKey>[1]) => getQuerystringByKey(location, name);
  const [reportId, guidReport, reportFilterId] = [
    param('reportId'),
    param('guidReport'),
    param('reportFilterId'),
  ];

  const catalogue = { entity: 'reportsLegacy', load: loadReportsLegacy(customerId) } as const;
  // The saved filters are loaded per report, so they need reportId as well as reportFilterId. The
  // catalogue is needed either way.
  const { status, error, loadAgain } = useScreenLoads(
    reportFilterId && reportId
      ? [catalogue, { entity: 'reportsFilter', load: loadReportFilters(customerId, reportId) }]
      : [catalogue],
  );
  // findReport skips entries that the administrator may not run, so a forbidden report ends in the
  // same message as an unknown id.
  const report = useAppSelector((state) =>
    findReport(selectResults(state, 'reportsLegacy'), { reportId, guidReport }),
  );
  // The address holds text, hence String(): the id 12 matches '12'. Without a reportFilterId in
  // the address nothing matches.
  const filter = useAppSelector((state) =>
    selectResults(state, 'reportsFilter').find((one) => String(one.report_filter_id) === reportFilterId),
  );
  // Called above the early returns, as React requires of hooks. The report can therefore still be
  // undefined here.
  const required = useRequiredFilters(report?.guidReport);

  if (status === 'loading') return <Spinner showWaitingMessages />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  const others = { label: t('vyx.admin.ReportView.AlterReport'), onClick: () => openEditor('report/all') };
  if (!report)
    return (
      <FriendlyWarningMessage
        title={t('vyx.admin.ReportView.YouDontHaveNecessaryPermissions')}
        actionButton={others}
      />
    );
  // Without this check, a filter that is no longer there would open the report as if none had been
  // named.
  if (reportFilterId && !filter)
    return <FriendlyWarningMessage title={t('vyx.admin.ReportView.FilterGone')} actionButton={others} />;
  // A report with a saved filter opens in the new panel, which then shows every filter that the report has.
  const isNew = param('reportScreenVersion') === 'new' || filter !== undefined;
  // The key of ReportRun changes with the report or the filter, which mounts it anew and so resets
  // its columns, edits and run. For report 5 without a filter it is '5 null'.
  return (
    <div className="ReportView">
      <ReportHeader report={report} isNew={isNew} />
      <ReportRun key={`${report.id} ${reportFilterId}`} {...{ report, filter, required, isNew }} />
    </div>
  );
}
