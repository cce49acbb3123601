import { useEffect, useEffectEvent, useState } from 'react';
import { isPassing } from '~/core/http/apiError';
import { useFollowed } from '~/core/jobs/useFollowed';
import { logFailure } from '~/core/log';
import { addNotificationError } from '~/core/notifications/notices';
import { useRequest } from '~/core/requests/useRequest';
import { useAppDispatch } from '~/core/store/store';
import { useTimeout } from '~/core/time/useTimeout';
import { useTranslate } from '~/core/translation/translate';
import type { ReportParams } from './filterValues';
import {
  fetchReportExportId,
  fetchReportExportStatus,
  isAtWork,
  isOnItsWay,
  keepToldFailure,
  logEnd,
  NoReportExport,
  readReportExport,
  readToldFailure,
  requestReportExport,
} from './reportExports';
import { nextStage, type Stage, type StageEvent } from './reportStage';

const POLL_MS = 2500;
/**
 * When the screen has been open for this long, it shows the filters, even if it is still unknown whether a
 * report is being made.
 */
const OPENING_MS = 10_000;

interface ReportToRun {
  reportId: number;
  /** name of the report */
  description: string;
  /** parameters for a run that starts at once, or after a run that is already under way */
  startWith?: ReportParams;
}

/** Requests a report, waits for it even if people leave and come back, and reads its rows. */
export function useReportExport({ reportId, description, startWith }: ReportToRun) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [stage, setStage] = useState<Stage>({ is: 'opening', turn: 0, params: startWith, isDue: true });
  const [progress, setProgress] = useState(0);
  const [sheetAddress, setSheetAddress] = useState<string>();
  const { is, turn, params = {}, isLate = false, isComing = false } = stage;
  const isFollowed = is === 'waiting' || isComing;
  useTimeout(() => goOn({ type: 'late' }), is === 'opening' ? OPENING_MS : null);

  const watch = useFollowed(
    is === 'opening' || isFollowed ? fetchReportExportStatus(reportId) : undefined,
    `${reportId} ${turn}`,
    isFollowed || isLate ? POLL_MS : null,
  );
  const result = useRequest(
    is === 'reading'
      ? readReportExport(reportId, {
          onJob: ({ payload }) => setSheetAddress(payload?.location?.xlsx),
          onProgress: (share) => setProgress(Math.round(share * 100)),
        })
      : undefined,
    `${reportId} ${turn}`,
  );

  const { job, rows = [] } = result.data ?? {};
  const failedId = job?.jobStatus === 'failed' && rows.length === 0 ? job.id : undefined;
  const [toldFailure] = useState(() => dispatch(readToldFailure(reportId)));
  useEffect(() => {
    if (failedId) dispatch(keepToldFailure(reportId, failedId));
  }, [dispatch, reportId, failedId]);

  async function tellInBackground() {
    dispatch(addNotificationError(t('vyx.admin.ReportView.TooMuch')));
    const id = await dispatch(fetchReportExportId(reportId)).catch(logFailure);
    if (id) dispatch(keepToldFailure(reportId, id));
  }

  async function request(wanted: ReportParams): Promise<boolean> {
    setProgress(0);
    setSheetAddress(undefined);
    try {
      await dispatch(requestReportExport(reportId, description, wanted));
      return true;
    } catch (error) {
      logFailure(error);
      if (isPassing(error) && (await dispatch(isOnItsWay(reportId, wanted)).catch(() => false))) return true;
      dispatch(addNotificationError(t('vyx.admin.ReportView.Failed')));
      return false;
    }
  }

  async function goOn(event: StageEvent) {
    const next = nextStage(stage, event);
    setStage(next);
    if (next.is !== 'requesting' || next.turn === turn) return;
    const isAccepted = await request(next.params ?? {});
    setStage((now) => nextStage(now, { type: 'requested', turn: next.turn, isAccepted }));
  }

  if (is === 'reading' && isAtWork(result.data?.job.jobStatus))
    setStage(nextStage(stage, { type: 'overtaken' }));

  const hearOfJob = useEffectEvent(() => {
    if (watch.status !== 'loaded' || !(is === 'opening' || isFollowed)) return;
    const status = watch.data;
    if (isFollowed && !isAtWork(status)) {
      dispatch(logEnd(reportId, status));
      if (isComing && status === 'failed') void tellInBackground();
    }
    goOn({ type: 'job', status });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever it is known anew how the job is
  useEffect(() => hearOfJob(), [watch.status, watch.data, is]);

  const run = (wanted: ReportParams) => goOn({ type: 'run', params: wanted });
  const isUnknown = is === 'opening' && (isLate || watch.status === 'failed');
  return {
    run,
    /** parameters of the last run */
    lastParams: stage.params,
    isWaiting: (is === 'opening' && !isUnknown) || is === 'requesting' || is === 'waiting',
    /** goes back to the filters while the service goes on making the report */
    leaveWaiting: is === 'waiting' ? () => goOn({ type: 'leave' }) : undefined,
    isLost: is === 'waiting' && watch.isLost,
    isReading: is === 'reading' && result.status === 'loading',
    progress,
    /** address of a spreadsheet with all rows, available while the rows are being read */
    sheetAddress,
    result: is === 'reading' ? result.data : undefined,
    /** whether the result is a failure that an earlier opening of the report has told */
    isOldFailure: failedId !== undefined && failedId === toldFailure,
    /** why no result is shown, and how to try again */
    failure: isUnknown
      ? { error: watch.error, retry: watch.loadAgain }
      : is === 'reading' && result.status === 'failed'
        ? {
            error: result.error,
            retry: result.error instanceof NoReportExport ? () => run(params) : result.loadAgain,
          }
        : undefined,
    openEarlier: stage.hasEarlier ? () => goOn({ type: 'openEarlier' }) : undefined,
  };
}
