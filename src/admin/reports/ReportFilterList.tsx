/*
 * Lists the saved filters of one report, whose id comes from the address, and lets people
 * download, view, edit or delete them. `LIST` tells the shared list how to load and show the rows,
 * and clicks on the icon columns come back to `act`. There the row is traced to the full filter in
 * the store, its use is logged, and then either the rows are fetched into a sheet or the report
 * screen opens.
 */
import { useState } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { postDownloadLogAsync } from '~/core/files/downloadLogs';
import { exportFileName } from '~/core/files/exportFileName';
import { saveSheet } from '~/core/files/saveSheet';
import { logFailure } from '~/core/log';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { serviceDateTime } from '~/core/time/dates';
import { MAX_TAKE } from '~/data/listConstants';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Spinner } from '~/shell/ui/display/Spinner';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import { fetchSavedFilterReportRows, loadReportFilters, type SavedReportFilter } from './savedFilters';

/**
 * Serves as the size of the first load and as `canLoadAll` in the list, so the two stay in step.
 */
const FIRST_ROWS = 10;

/** Makes a row with columns for downloading, viewing and editing a saved filter. */
const readRow = ({ report_filter_id, name, registration_date }: SavedReportFilter) => ({
  report_filter_id,
  name,
  registration_date,
  download: true,
  view: true,
  edit: true,
});
/**
 * Derived from `readRow`, so a column added there reaches the list's types as well.
 */
type Row = ReturnType<typeof readRow>;

const LIST: RecordList<'reportsFilter', Row> = {
  label: 'vyx.admin.ReportFilterList.BtnCreateFilter',
  plural: 'vyx.admin.ReportFilterList.Filters',
  command: 'reportFilter/all',
  testId: 'ReportFilterList',
  entity: 'reportsFilter',
  // Without a report id there is nothing to load. A plain visit takes 10 filters, while a search
  // or a request for all takes up to `MAX_TAKE`, so that a search is not limited to the first
  // rows.
  load: (customerId, { id, search, loadAll }) =>
    id
      ? loadReportFilters(customerId, id, { search, take: search || loadAll ? MAX_TAKE : FIRST_ROWS })
      : undefined,
  read: readRow,
  id: 'report_filter_id',
  name: 'name',
  columns: {
    report_filter_id: { label: '#' },
    name: { label: 'vyx.admin.ReportFilterList.Name' },
    registration_date: { label: 'vyx.admin.ReportFilterList.Date', date: 'time' },
    download: { iconType: 'download', tooltipOn: 'vyx.admin.ReportFilterList.DownloadFilter' },
    view: { iconType: 'desktop', tooltipOn: 'vyx.admin.ReportFilterList.ToView' },
    edit: { iconType: 'pen', tooltipOn: 'vyx.admin.ReportFilterList.Edit' },
  },
  search: 'vyx.admin.EditorDefaultList.FilterName',
  canLoadAll: FIRST_ROWS,
  remove: {
    question: 'vyx.admin.ReportFilterList.LabelDeleteAction',
    // The name is free text and must be encoded: "A & B" becomes "A%20%26%20B", where a bare
    // ampersand would end the parameter early.
    pathOf: (id, filter) => `reportFilters/${id}?name=${encodeURIComponent((filter as Row).name)}`,
  },
};

/**
 * Logs that a saved filter was opened or downloaded. If people edit the filter, the log entry has no
 * description.
 */
const logUse =
  (
    reportId: string,
    filter: SavedReportFilter,
    event_type_log_id: 'accessed' | 'downloaded' | null,
  ): AppThunk =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { report_filter_id, name, registration_date, last_update_date, status } = filter;
    const description = `REQUEST PARAMS = ReporterFilterId: ${report_filter_id}; Name: ${name}; RegistrationDate: ${serviceDateTime(registration_date)}; LastUpdateDate: ${serviceDateTime(last_update_date)}; Status: ${status};`;
    // A null event makes the description null too, since `&&` returns its left side.
    const entry = { event_type_log_id, description: event_type_log_id && description };
    // Nobody waits for this request, and a failure is only written to the log, so opening or
    // downloading goes ahead regardless.
    dispatch(postDownloadLogAsync(customerId, 'RF', reportId, entry)).catch(logFailure);
  };

export default function ReportFilterList() {
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();
  const location = useLocation();
  const reportId = getQuerystringByKey(location, 'id') ?? '';
  const { customerId } = useAppSelector(selectIdentity);
  // The full filters are needed beside the rows, because `readRow` drops fields such as `status`
  // and `last_update_date` that the log entry uses.
  const filters = useAppSelector((state) => selectResults(state, 'reportsFilter'));
  const list = useRecordList(LIST);
  // True while a download runs. It shows the spinner and keeps a second download from starting.
  const [isComing, setIsComing] = useState(false);

  async function download(filter: SavedReportFilter) {
    if (isComing) return;
    setIsComing(true);
    // If fetching fails, `logFailure` handles it as the second argument of `then`, so the await
    // still completes and the spinner goes away.
    await dispatch(fetchSavedFilterReportRows(reportId, filter)).then(
      (rows) => dispatch(saveSheet(rows, exportFileName(customerId, filter.name))),
      logFailure,
    );
    setIsComing(false);
  }
  // Receives the clicked row and the name of its column, which decides both the logged event and
  // what happens next.
  function act(_: unknown, row: Row, column = '') {
    const filter = filters.find(({ report_filter_id }) => report_filter_id === row.report_filter_id);
    // The store may no longer hold the filter of a row that was clicked.
    if (!filter) return;
    // Editing maps to null on purpose: it is still logged, but without an event type or a
    // description.
    const events = { download: 'downloaded', view: 'accessed', edit: null } as const;
    dispatch(logUse(reportId, filter, events[column as keyof typeof events]));
    // Viewing and editing open the same screen with the same parameters, and differ only in the
    // log entry.
    if (column === 'download') download(filter);
    else openEditor('report/view', { reportId, reportFilterId: filter.report_filter_id });
  }
  return (
    <>
      <EditorDefaultList<Row>
        {...list}
        add={() => openEditor('report/view', { reportId })}
        genericAction={act}
      />
      {isComing && <Spinner fullscreen showWaitingMessages />}
    </>
  );
}
