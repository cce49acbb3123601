/*
 * Lists the queued imports, with filters by status and type, and opens the dialogs to add one or
 * to see its details. The address holds the state: `useQueueAddress` reads filters and dialog from
 * it, `useQueue` turns the filters into a request, and changes go back through `open`. New data
 * decides whether loading goes on at intervals, and `follow`, handed to the dialog for a new
 * import, starts that as well. The list shows translated rows, while the details dialog gets the
 * jobs as they were loaded.
 */
import { omit, pick } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { appConfig } from '~/core/config';
import { useFollowed } from '~/core/jobs/useFollowed';
import { useAppSelector } from '~/core/store/store';
import { serviceDateTime } from '~/core/time/dates';
import { useTimeout } from '~/core/time/useTimeout';
import { useTranslate } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { editorQuery, querystringToFilter } from '~/shell/routes/useEditorRoute';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Select } from '~/shell/ui/inputs/Select';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import type { EditorListProps } from '../kit/list/types';
import type { ListFilters } from '../kit/list/useListFilters';
import { AbortImport } from './AbortImport';
import { FIRST_JOBS, fetchImportQueue, type ImportJob, isAtWork } from './importQueue';
import { importTypeOf, OUTCOMES, selectImportTypes } from './importTypes';
import { QueueImportDetails } from './QueueImportDetails';
import './QueueImportList.css';
import { QueueImportNew } from './QueueImportNew';
import { QueueStatus } from './QueueStatus';

/**
 * Over the 60 seconds of `ARRIVAL_MS` this makes about twelve loads, even if no import is at work.
 */
const POLL_MS = 5000;
/** Longest time that the service may take to add an uploaded file to the queue. */
const ARRIVAL_MS = 60_000;
const SCREEN = 'importQueue/all';

/**
 * The value 'all' belongs to this select and is replaced before a request; the other values are
 * compared with or sent as `jobStatus`.
 */
const STATUSES = [
  { value: 'all', label: 'vyx.admin.ImportData.StatusAll' },
  { value: 'success', label: 'vyx.admin.ImportData.StatusSuccess' },
  { value: 'waiting', label: 'vyx.admin.ImportData.StatusWaiting' },
  { value: 'inprogress', label: 'vyx.admin.ImportData.StatusinProgress' },
  { value: 'failed', label: 'vyx.admin.ImportData.StatusFailed' },
  { value: 'aborted', label: 'vyx.admin.ImportData.StatusAborted' },
];

/**
 * Adds to a job what the columns show. `type` and the message are translated here, while
 * `importType` and `jobStatus` stay as loaded, since `AbortImport` compares the raw status.
 * `abort` and `details` carry no data: they give the columns of those names a field in the row.
 */
const readRow = (job: ImportJob, t: ReturnType<typeof useTranslate>) => ({
  ...job,
  type: t(importTypeOf(job.importType)?.label ?? ''),
  name: `${t(importTypeOf(job.importType)?.label ?? '')} ${serviceDateTime(job.createdAt)}`,
  payload: { ...job.payload, message: t(OUTCOMES[job.payload?.message ?? ''] ?? '') },
  abort: '',
  details: '',
});
type Row = ReturnType<typeof readRow>;

/**
 * `id` and `name` are fields of the rows that `readRow` makes, so a field renamed there has to be
 * renamed here.
 */
const LIST: Pick<EditorListProps<Row>, 'label' | 'plural' | 'command' | 'testId' | 'id' | 'name'> = {
  label: 'vyx.admin.ImportData.BtnImport',
  plural: 'vyx.admin.editorNavBar.ImportData',
  command: SCREEN,
  testId: 'QueueImportList',
  id: 'id',
  name: 'name',
};

/**
 * The address holds the list's filters and the open dialog. Changes replace the history entry, so that Back
 * leaves the list.
 */
function useQueueAddress() {
  const { pathname, search } = useLocation();
  const navigate = useNavigate();
  const address = useMemo(() => querystringToFilter(search), [search]);
  // The keys of the dialog are left out, so opening the address with these filters alone closes a
  // dialog. The dialogs themselves are read from `address`, which still has them.
  const filters = useMemo(() => omit(address, ['QueueImportAction', 'id']) as ListFilters, [address]);
  // `next` takes the place of all the former filters instead of being merged, so callers spread
  // `filters` to keep them. The details dialog passes its own command.
  const open = (next: ListFilters, command: EditorCommand = SCREEN) =>
    void navigate(pathname + editorQuery(command, next), { replace: true });
  return { address, filters, open };
}

/** Turns the filter "all" into the empty text that the service expects. */
const sought = (filter?: string) => (filter === 'all' ? '' : filter);

/**
 * Loads the imports, and repeats that at intervals while one of them waits or runs, and for a minute after an
 * upload, whose import may appear late.
 */
function useQueue({ jobStatus, importType, initialFilter, loadAll }: ListFilters) {
  // Only a missing `importType` falls back to `initialFilter`: with an `initialFilter` of 'x' and
  // no type the request asks for 'x', but a type in the address wins. The object is new on each
  // render, so its JSON text serves below to tell one request from another.
  const requested = {
    jobStatus: sought(jobStatus),
    importType: sought(importType ?? initialFilter),
    isWhole: Boolean(loadAll),
  };
  const [isFollowing, setIsFollowing] = useState(false);
  // Set by `follow` and cleared after `ARRIVAL_MS`. Until then loading repeats although no listed
  // import may be at work, as the new one might not be listed yet.
  const [uploadedAt, setUploadedAt] = useState<number>();
  useTimeout(() => setUploadedAt(undefined), uploadedAt ? ARRIVAL_MS : null, uploadedAt);
  const [seen, setSeen] = useState<ImportJob[]>();
  const queue = useFollowed(
    fetchImportQueue(requested),
    JSON.stringify(requested),
    isFollowing || uploadedAt ? POLL_MS : null,
  );
  const { data, loadAgain } = queue;
  // Sets state while rendering, which React answers by rendering again at once. Remembering `data`
  // in `seen` is what ends this: without the comparison each render would cause another. Once no
  // import in the new data is at work, following stops, unless an upload was made shortly before.
  if (data && data !== seen) {
    setSeen(data);
    setIsFollowing(data.some(isAtWork));
  }
  return {
    ...queue,
    // Loads at once instead of waiting for the first interval; the time set before it keeps the
    // repeats going.
    follow() {
      setUploadedAt(Date.now());
      loadAgain();
    },
  };
}

/** The imports of the signed-in administrator. */
export default function QueueImportList() {
  const t = useTranslate();
  const { address, filters, open } = useQueueAddress();
  const { jobStatus = 'all', importType = 'all', initialFilter, filterDisabled } = filters;
  const { data: jobs, status, error, isLost, loadAgain, follow } = useQueue(filters);
  const types = useAppSelector(selectImportTypes);
  const { importQueueArticleAddress } = appConfig();

  // Built from `jobs` alone, so the rows stay the same objects until new data or another
  // translation arrives.
  const rows = useMemo(() => (jobs ?? []).map((job) => readRow(job, t)), [jobs, t]);
  // Keys with a dot name fields inside `payload`, among them the message that `readRow`
  // translated. `AbortImport` gets `loadAgain` as its `onEnd`, which is why the columns depend on
  // it.
  const columns = useMemo(
    (): EditorListProps<Row>['columns'] => ({
      jobStatus: { label: 'vyx.admin.ImportData.tableStatus', component: QueueStatus },
      createdAt: { label: 'vyx.admin.ImportData.tableDate', date: 'time' },
      type: { label: 'vyx.admin.ImportData.tableType' },
      userName: { label: 'vyx.admin.ImportData.tableUser' },
      'payload.rowsProcessed': { label: 'vyx.admin.ImportData.tableRegisters' },
      'payload.message': { label: 'vyx.admin.ImportData.tableMessage' },
      abort: { component: AbortImport, onEnd: loadAgain },
      details: { iconType: 'search', tooltipOn: 'vyx.admin.ImportData.SeeDetails' },
    }),
    [loadAgain],
  );
  // With an `initialFilter` only that type is offered, even one marked with `isInFilter: false`,
  // and there is no choice of all. Otherwise types without the mark count as offered, because it
  // defaults to true.
  const typeOptions = [
    ...(initialFilter ? [] : [{ value: 'all', label: t('vyx.admin.ImportData.ImportAll') }]),
    ...types
      .filter(({ value, isInFilter = true }) => (initialFilter ? value === initialFilter : isInFilter))
      .map(({ value, label }) => ({ value, label: t(label) })),
  ];
  // Keeps the other filters, so choosing a status does not undo the chosen type.
  const narrow = (change: ListFilters) => open({ ...filters, ...change });
  // Makes the handler for one filter: `choose('jobStatus')` with the value 'failed' narrows by `{
  // jobStatus: 'failed' }`.
  const choose = (name: string) => (event: { target: { value: string } }) =>
    narrow({ [name]: event.target.value === 'all' ? '' : event.target.value });

  // Once there are jobs, the list counts as loaded whatever a repeated load is doing, so it does
  // not give way to a loading state every five seconds. If contact is lost meanwhile, a warning
  // joins the jobs already shown.
  return (
    <>
      <EditorDefaultList<Row>
        {...LIST}
        {...{ columns, rows, filters, error, loadAgain }}
        changeFilters={narrow}
        status={jobs ? 'loaded' : status}
        add={() => open({ ...filters, QueueImportAction: 'add' })}
        canLoadAll={FIRST_JOBS}
        isNarrowed={jobStatus !== 'all' || importType !== 'all'}
        genericAction={(_, { id }) =>
          open({ ...filters, QueueImportAction: 'details', id }, 'importQueue/detail')
        }
        beforeList={
          <>
            <p className="QueueImportList__about">
              {t('vyx.admin.ImportData.Infos.LearnMore')}{' '}
              {importQueueArticleAddress && (
                <a href={importQueueArticleAddress} target="_blank" rel="noopener noreferrer">
                  {t('vyx.admin.ImportData.LearnMore')}
                </a>
              )}
            </p>
            <div className="EditorDefaultList__header">
              <Select
                id="jobStatus"
                size="medium"
                label={t('vyx.admin.ImportData.tableStatus')}
                options={STATUSES.map(({ value, label }) => ({ value, label: t(label) }))}
                value={jobStatus}
                onChange={choose('jobStatus')}
              />
              <Select
                id="importType"
                size="medium"
                label={t('vyx.admin.ImportData.tableType')}
                options={typeOptions}
                value={initialFilter ?? importType}
                disabled={Boolean(filterDisabled)}
                onChange={choose('importType')}
              />
            </div>
            {isLost && jobs && (
              <div className="QueueImportList__about">
                <MessageAlert type="warning">{t('vyx.admin.ImportData.Lost')}</MessageAlert>
              </div>
            )}
          </>
        }
      />
      {address.QueueImportAction === 'add' && (
        <QueueImportNew
          initialType={initialFilter}
          isTypeFixed={Boolean(filterDisabled)}
          follow={follow}
          // Removes the filters that could hide the new import.
          onClose={() => open(pick(filters, ['filterDisabled', 'initialFilter']))}
        />
      )}
      {address.QueueImportAction === 'details' && (
        <QueueImportDetails
          id={address.id ?? ''}
          jobs={jobs}
          isListLoading={!jobs && status === 'loading'}
          onClose={() => open(filters)}
        />
      )}
    </>
  );
}
