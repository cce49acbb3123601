/*
 * Shows the outcome of one import in a dialog, with its faulty rows, which can be saved as a
 * spreadsheet. The import is taken from the list behind the dialog or, once that has loaded
 * without it, from a request for the whole queue. The table and the saved sheet are both built
 * from the import's `details`.
 */
import { useMemo } from 'react';
import { saveSheet } from '~/core/files/saveSheet';
import type { ImportRowErrors } from '~/core/jobs/imports';
import { useRequest } from '~/core/requests/useRequest';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Table } from '~/shell/ui/table/Table';
import { LoadFailed } from '../kit/LoadFailed';
import { fetchImportQueue, type ImportJob, isAtWork } from './importQueue';
import './QueueImportDetails.css';

interface QueueImportDetailsProps {
  id: string;
  /** imports shown in the list behind this dialog */
  jobs?: ImportJob[];
  /** true while `jobs` are loading */
  isListLoading: boolean;
  onClose: () => void;
}

/** Shows the result of an import, with the errors in its rows. */
export function QueueImportDetails({ id, jobs, isListLoading, onClose }: QueueImportDetailsProps) {
  const t = useTranslate();
  const listed = jobs?.find((job) => job.id === id);
  // While the list still loads, the import may yet turn up in it, so the larger request waits.
  const isAlone = !listed && !isListLoading;
  // The list behind the dialog may lack this import, since it shows only the newest imports or those that
  // match its filters.
  const all = useRequest(isAlone ? fetchImportQueue({ isWhole: true }) : undefined, id);
  // The listed import goes first, so that a repeated load of the list also renews what the dialog
  // shows.
  const job = listed ?? all.data?.find((one) => one.id === id);
  const isLoading = isListLoading || all.status === 'loading';
  return (
    <Modal title={t('vyx.admin.ImportData.DetailsTitle')} medium onClickOutside={onClose}>
      {job && <ImportOutcome job={job} />}
      {!job && isLoading && <Spinner />}
      {!job && isAlone && all.status === 'failed' && <LoadFailed error={all.error} onRetry={all.loadAgain} />}
      {!job && !isLoading && all.status === 'loaded' && (
        <MessageAlert type="warning">{t('vyx.admin.ImportData.Gone')}</MessageAlert>
      )}
    </Modal>
  );
}

/**
 * The order decides: an import with the status 'success' and 3 failed rows is told as ended with
 * errors, and with 0 failed rows as a success. Whatever none of the checks matches is told as
 * aborted.
 */
function outcomeOf(job: ImportJob) {
  const { jobStatus, payload } = job;
  if (jobStatus === 'failed' || payload?.rowsFailed)
    return { type: 'danger', text: 'vyx.admin.ImportData.EndedWithErrors' } as const;
  if (isAtWork(job)) return { type: 'warning', text: 'vyx.admin.ImportData.NotEnded' } as const;
  if (jobStatus === 'success') return { type: 'success', text: 'vyx.admin.ImportData.Ended' } as const;
  return { type: 'info', text: 'vyx.admin.ImportData.Aborted' } as const;
}

/** Number of the row in the spreadsheet, whose heading is row 1. */
const rowNumber = ({ record_number }: ImportRowErrors) => Number(record_number) + 1;
/**
 * Turns 'a' and 'b' into '1. a' and '2. b'. The numbers also keep equal messages of a row apart,
 * which the keys of the rendered messages need.
 */
const numbered = (messages: string[]) => messages.map((message, index) => `${index + 1}. ${message}`);

function ImportOutcome({ job }: { job: ImportJob }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { rowsFailed, details, error } = job.payload ?? {};
  const { type, text } = outcomeOf(job);
  const rows = useMemo(
    () =>
      (details ?? []).map((row) => ({
        row: rowNumber(row),
        messages: numbered(row.messages).map((message) => <div key={message}>{message}</div>),
      })),
    [details],
  );
  // Writes one line per faulty row. A `record_number` of 4 with the messages 'a' and 'b' becomes
  // row 5, with '1. a' and '2. b' in one cell, each followed by four spaces and parted by a comma.
  const saveLog = () =>
    dispatch(
      saveSheet(
        (details ?? []).map((row) => ({
          row: rowNumber(row),
          message: numbered(row.messages)
            .map((message) => `${message}    `)
            .join(','),
        })),
        'report.xlsx',
      ),
    );

  // An error that is not text is told as a timeout. The table is hidden when `rowsFailed` is
  // exactly 0; a missing count still lets the `details` show.
  return (
    <div className="QueueImportDetails">
      <MessageAlert type={type}>
        {t(text)}
        {error !== undefined && error !== null && (
          <p>{typeof error === 'string' ? error : t('vyx.admin.ImportData.TimedOut')}</p>
        )}
      </MessageAlert>
      {rowsFailed !== 0 && rows.length > 0 && (
        <>
          <div className="QueueImportDetails__log">
            <Button size="small" look="outlined" icon="download" clickHandler={saveLog}>
              {t('vyx.admin.ImportData.Log')}
            </Button>
          </div>
          <Table
            data={rows}
            keyField="row"
            columns={{
              row: { label: t('vyx.admin.ImportData.Row') },
              messages: { label: t('vyx.admin.ImportData.Messages') },
            }}
          />
        </>
      )}
    </div>
  );
}
