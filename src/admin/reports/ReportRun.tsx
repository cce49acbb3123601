/*
 * Joins the filter panel, the run and the result of one report. The run lives in useReportExport,
 * and its state decides what is drawn: the waiting view alone while it waits or reads, otherwise
 * the panel, notices and result together. The panel shows the edited state if there is one, and
 * start drops the edits when it begins a run. The chosen columns are held here and not in
 * ReportRows, so they outlast the waiting view, which unmounts the table.
 */
import { useState } from 'react';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { LoadFailed } from '../kit/LoadFailed';
import type { ColumnVisibility } from '../results/TableColumnsModal';
import { isScreenOffered } from '../rights';
import { filtersOf, type ReportCatalogueEntry, reportName } from './catalogue';
import { type FilterState, filterState, type ReportParams } from './filterValues';
import { ReportRows } from './ReportRows';
import { ReportViewFilters } from './ReportViewFilters';
import { ReportWaiting } from './ReportWaiting';
import { type SavedReportFilter, savedColumns, savedParams } from './savedFilters';
import { useReportExport } from './useReportExport';

interface ReportRunProps {
  report: ReportCatalogueEntry;
  /** the saved filter that the report was opened with */
  filter?: SavedReportFilter;
  required: string[];
  isNew: boolean;
}

/** Number of rows above which people are asked before a new run replaces the result. */
const MANY_ROWS = 5000;

/** Focuses a new result, and scrolls to it if it lies far below the filters. */
function comeIntoSight(result: HTMLElement | null) {
  // React also calls a ref callback with null when the element goes away.
  if (!result) return;
  // Focusing must not scroll, or the position measured next would no longer be the one that people
  // had before them.
  result.focus({ preventScroll: true });
  // In a window 800 pixels high, a result that begins at 500 is scrolled to, since 500 is more
  // than 400. One that begins at 300 stays where it is.
  const isFarDown = result.getBoundingClientRect().top > window.innerHeight / 2;
  if (isFarDown) result.scrollIntoView?.({ block: 'start' });
}

/** The filters of a report, and its result. */
export function ReportRun({ report, filter, required, isNew }: ReportRunProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const available = filtersOf(report);
  // The same object goes to filterState and to ReportViewFilters, so the state and the drawn
  // fields rest on the same list of filters.
  const panel = { available, isNew, isWhole: filter !== undefined };
  const canSave = useAppSelector((state) => isScreenOffered(state, 'reportFilter/all'));
  const saved = filter && savedParams(filter);
  // The saved parameters come first, even for a report without filters. Without them, such a
  // report gets an empty object, while a report with filters gets undefined, because people have
  // yet to choose.
  const run = useReportExport({
    reportId: report.id,
    description: reportName(report),
    startWith: saved ?? (available.length ? undefined : {}),
  });
  const { result } = run;
  // The saved columns are only the initial value. Another filter needs a new mount, which the key
  // set in ReportView brings about.
  const [columns, setColumns] = useState<ColumnVisibility | undefined>(filter && savedColumns(filter));
  const [edited, setEdited] = useState<FilterState>();
  // Until people change a filter, the panel shows the filters with which the result was made.
  const state = edited ?? filterState(panel, result?.job.endpoint?.params ?? run.lastParams ?? saved);

  function start(params: ReportParams) {
    const go = () => {
      // Lets the panel follow the parameters of the run again. It stands inside go, so the edits
      // survive if people do not confirm the alert.
      setEdited(undefined);
      run.run(params);
    };
    // No result counts as 0 rows. Exactly 5000 rows still start at once, while 5001 bring up the
    // alert, whose confirmation calls go.
    if ((result?.rows.length ?? 0) <= MANY_ROWS) go();
    else dispatch(showAlert({ message: t('vyx.admin.ReportView.ManyRows'), onConfirm: go }));
  }

  // Must stay below the hooks. Progress and the sheet are passed on only while rows are read. A
  // report without filters has no panel to go back to, so leaving runs it again with empty
  // parameters.
  if (run.isWaiting || run.isReading)
    return (
      <ReportWaiting
        isLost={run.isLost}
        progress={run.isReading ? run.progress : undefined}
        // The service's spreadsheet has all columns, so it is not offered once people have chosen columns.
        sheetAddress={run.isReading && !columns ? run.sheetAddress : undefined}
        onLeave={run.leaveWaiting && (available.length ? run.leaveWaiting : () => run.run({}))}
        hasFilters={available.length > 0}
      />
    );
  // Rows are shown whatever the status of the job. Without rows, the status 'failed' leads to the
  // alert, and any other status to the message that there are none.
  return (
    <>
      {available.length > 0 && (
        <ReportViewFilters
          mandatory={(report.mandatoryFilters ?? '').split(';').filter(Boolean)}
          {...{ panel, required, state }}
          onChange={setEdited}
          onRun={start}
        />
      )}
      {run.openEarlier && (
        <MessageAlert>
          {t('vyx.admin.ReportView.EarlierResult')}{' '}
          <Button
            look="plain"
            size="small"
            clickHandler={() => {
              // As in start, the edits go first; they would otherwise hide the filters of the
              // result being opened.
              setEdited(undefined);
              run.openEarlier?.();
            }}
          >
            {t('vyx.admin.ReportView.OpenEarlier')}
          </Button>
        </MessageAlert>
      )}
      {run.failure && <LoadFailed error={run.failure.error} onRetry={run.failure.retry} />}
      {result && !run.isOldFailure && (
        <div ref={comeIntoSight} tabIndex={-1} className="ReportView__result">
          {result.rows.length > 0 && (
            <ReportRows {...{ report, filter, result, columns, canSave }} onChangeColumns={setColumns} />
          )}
          {!result.rows.length && result.job.jobStatus === 'failed' && (
            <MessageAlert type="danger">
              {t('vyx.admin.ReportView.TooMuch')}{' '}
              {!available.length && (
                <Button look="plain" size="small" clickHandler={() => run.run({})}>
                  {t('vyx.admin.ReportView.RunAgain')}
                </Button>
              )}
            </MessageAlert>
          )}
          {!result.rows.length && result.job.jobStatus !== 'failed' && (
            <FriendlyWarningMessage
              title={t('vyx.admin.ReportView.NoRows')}
              description={t('vyx.admin.ReportView.NoRowsHint')}
            />
          )}
        </div>
      )}
    </>
  );
}
