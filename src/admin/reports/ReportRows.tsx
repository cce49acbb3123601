/*
 * Shows the rows of a finished job as a table and derives from that job the visible columns, the
 * filter record to save and the files to download. The chosen columns belong to the caller,
 * whereas the last saved name and the open state of the dialog live here. SaveFilterDialog calls
 * filterNamed with the typed name and reports back through onSaved. The PDF button decides for
 * itself whether it appears.
 */
import { useState } from 'react';
import { openWhenKnown } from '~/core/addresses/addresses';
import { logFailure } from '~/core/log';
import { save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { companyRules } from '~/data/companyRules';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ResultTable } from '../results/ResultTable';
import type { ColumnVisibility } from '../results/TableColumnsModal';
import { type ReportCatalogueEntry, reportName } from './catalogue';
import { hasExportFiles, type ReportResult } from './reportExports';
import { SaveFilterDialog } from './SaveFilterDialog';
import { type SavedReportFilter, savedFilterOf } from './savedFilters';

/**
 * Columns that tell who created and changed an entry, hidden at first because people rarely need them in a
 * report on results.
 */
const HIDDEN_AT_FIRST: Record<string, string[]> = {
  'Relatório de Trilhas Finalizadas Por Usuário': [
    'OrigemCadastroParticipante',
    'UsuarioCriacaoID',
    'UsuarioCriacaoNome',
    'DataCriacao',
    'OrigemUltimaAtualizacaoParticipante',
    'UsuarioUltimaAtualizacaoID',
    'UsuarioUltimaAtualizacaoNome',
    'DataUltimaAtualizacao',
  ],
};

interface ReportRowsProps {
  report: ReportCatalogueEntry;
  /**
   * Present if the report was opened with a saved filter. Its id then makes the dialog replace
   * that filter.
   */
  filter?: SavedReportFilter;
  result: ReportResult;
  /** undefined until people have chosen columns */
  columns?: ColumnVisibility;
  onChangeColumns: (columns: ColumnVisibility) => void;
  /** whether this administrator may save filters */
  canSave: boolean;
}

/** Shows the rows of a report, with buttons for saving its filters and downloading it. */
export function ReportRows({ report, filter, result, columns, onChangeColumns, canSave }: ReportRowsProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();
  const { rows, job } = result;
  const name = reportName(report);
  const [isSaving, setIsSaving] = useState(false);
  // Starts with the name of the opened filter and follows each save, so the dialog opens again
  // with the name saved last. A later change of the prop would not reset it; that takes a new
  // mount.
  const [savedName, setSavedName] = useState(filter?.name ?? '');
  // Without a payload or location both names are undefined, which leaves out the sheet and the PDF
  // button.
  const { xlsx, fileNameDefault } = job.payload?.location ?? {};

  // Column names come from the first row, so the rows are expected to share their keys. No rows
  // give an empty list.
  const all = Object.keys(rows[0] ?? {});
  const hidden = HIDDEN_AT_FIRST[name] ?? [];
  // The caller's columns win. Otherwise a report named in HIDDEN_AT_FIRST gets a map such as {
  // DataCriacao: false } with true for the columns not listed there, and any other report gets
  // undefined, which counts as all columns visible.
  const visible =
    columns ??
    (hidden.length ? Object.fromEntries(all.map((one) => [one, !hidden.includes(one)])) : undefined);
  // Takes the parameters from the job and not from the filter panel, so the record fits the rows
  // on screen even if filters have been edited since. Without a map, `undefined ?? !undefined` is
  // true and each column is kept; with a map, a column that it lacks gives `undefined ?? false`
  // and is left out.
  const filterNamed = (typed: string) =>
    savedFilterOf(
      report.id,
      typed,
      job.endpoint?.params ?? {},
      all.filter((one) => visible?.[one] ?? !visible),
    );

  return (
    <>
      <ResultTable
        rows={rows}
        columnsVisible={visible}
        onChangeColumns={onChangeColumns}
        name={xlsx && !filter ? name : undefined}
        sheet={xlsx && !columns ? { address: xlsx, isThere: () => dispatch(hasExportFiles(job)) } : undefined}
      >
        {canSave && (
          <>
            <Button look="outlined" size="tiny" clickHandler={() => setIsSaving(true)}>
              {t('vyx.admin.ReportView.SaveReportFilters')}
            </Button>
            <Button
              look="outlined"
              size="tiny"
              clickHandler={() => openEditor('reportFilter/all', { id: report.id })}
            >
              {t('vyx.admin.ReportView.SavedFilters')}
            </Button>
          </>
        )}
        <PdfButton reportId={report.id} fileName={fileNameDefault} />
      </ResultTable>
      {isSaving && (
        <SaveFilterDialog
          name={savedName}
          reportFilterId={filter?.report_filter_id}
          filterNamed={filterNamed}
          onClose={() => setIsSaving(false)}
          onSaved={(typed) => {
            setSavedName(typed);
            setIsSaving(false);
          }}
        />
      )}
    </>
  );
}

/** Some reports of a single company are also available as PDF. */
function PdfButton({ reportId, fileName }: { reportId: number; fileName?: string }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const [isComing, setIsComing] = useState(false);
  // The hooks stand above this return because React needs them in the same order on each render.
  // The button needs a file name from the job and the report's id in the company's list; a company
  // without rules gets no button.
  if (!fileName || !companyRules[customerId]?.pdfReportIds?.includes(reportId)) return null;

  async function exportAsPdf() {
    setIsComing(true);
    const request = {
      url: `/${customerId}/reports/json2pdf`,
      method: 'post',
      params: { reportId },
      data: { jsonFileName: `${fileName}.json` },
    } as const;
    // The address is known only after the request, so a function that finds it is passed on. An
    // empty answer falls back to the file name: for 'r1' the request names r1.json and the
    // fallback is r1.zip.
    await openWhenKnown(
      async () =>
        (await dispatch(save<string>(request, { goneKey: 'vyx.admin.ReportView.FilesGone' }))) ||
        `${fileName}.zip`,
    ).catch(logFailure);
    // Reached after a failure too, because the catch above turns the rejection into a normal end.
    // Otherwise the full-screen spinner would stay.
    setIsComing(false);
  }
  return (
    <>
      <Button look="outlined" size="tiny" clickHandler={exportAsPdf}>
        {t('vyx.admin.reportView.exportAsPdf')}
      </Button>
      {isComing && <Spinner fullscreen showWaitingMessages />}
    </>
  );
}
