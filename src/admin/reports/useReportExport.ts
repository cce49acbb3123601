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
  fetchReportExportStatus,
  isAtWork,
  isOnItsWay,
  logEnd,
  NoReportExport,
  readReportExport,
  requestReportExport,
} from './reportExports';

const POLL_MS = 2500;
/**
 * When the screen has been open for this long, it shows the filters, even if it is still unknown whether a
 * report is being made.
 */
const OPENING_MS = 10_000;

/**
 * Progress of a report: looking for an earlier run, requesting, waiting, reading the rows, or only showing
 * the filters. `turn` numbers the runs, so that responses to an earlier one are ignored.
 */
interface Stage {
  is: 'opening' | 'asking' | 'waiting' | 'reading' | 'panel';
  turn: number;
  /** true if the service still has the result of an earlier run */
  hasEarlier?: boolean;
  /** true if people have stopped waiting, but the service is still making the report */
  isComing?: boolean;
}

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
  const [stage, setStage] = useState<Stage>({ is: 'opening', turn: 0 });
  const [lastParams, setLastParams] = useState(startWith);
  const [hasStarted, setHasStarted] = useState(false);
  const [progress, setProgress] = useState(0);
  const [sheetAddress, setSheetAddress] = useState<string>();
  const { is, turn, isComing = false } = stage;
  const isFollowed = is === 'waiting' || isComing;
  const [isLate, setIsLate] = useState(false);
  useTimeout(() => setIsLate(true), is === 'opening' ? OPENING_MS : null);
  const opensLate = is === 'opening' && isLate;

  const watch = useFollowed(
    is === 'opening' || isFollowed ? fetchReportExportStatus(reportId) : undefined,
    `${reportId} ${turn}`,
    isFollowed || opensLate ? POLL_MS : null,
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

  async function run(params: ReportParams) {
    const next = turn + 1;
    setStage({ is: 'asking', turn: next });
    setLastParams(params);
    setProgress(0);
    setSheetAddress(undefined);
    setHasStarted(true);
    const outcome = await dispatch(requestReportExport(reportId, description, params)).then(
      () => 'waiting' as const,
      async (error: unknown) => {
        logFailure(error);
        const isLost = isPassing(error) && (await dispatch(isOnItsWay(reportId, params)).catch(() => false));
        if (isLost) return 'waiting' as const;
        dispatch(addNotificationError(t('vyx.admin.ReportView.Failed')));
        return 'panel' as const;
      },
    );
    setStage((now) => (now.turn === next ? { is: outcome, turn: next } : now));
  }

  // Another tab may have requested the report again since it was ready.
  const isOvertaken = is === 'reading' && isAtWork(result.data?.job.jobStatus);
  if (isOvertaken) setStage({ is: 'waiting', turn: turn + 1 });

  const goOn = useEffectEvent(() => {
    const isEarlier = is === 'opening';
    if (watch.status !== 'loaded' || !(isEarlier || isFollowed)) return;
    if (isAtWork(watch.data)) {
      if (isEarlier) setStage({ is: 'waiting', turn });
      return;
    }
    if (!isEarlier) dispatch(logEnd(reportId, watch.data));
    if (isComing) {
      if (watch.data === 'failed') dispatch(addNotificationError(t('vyx.admin.ReportView.TooMuch')));
      setStage({ is, turn, hasEarlier: watch.data === 'success' });
      return;
    }
    // Without filters, every run gives the same result, so a run already under way is read instead of
    // starting another.
    const hasValues = Object.keys(startWith ?? {}).length > 0;
    // After `OPENING_MS`, don't start a run without a click: the filters are in sight by then, and people may
    // be changing them.
    const isOther = hasValues ? !opensLate : isEarlier;
    if (startWith && !hasStarted && isOther) run(startWith);
    else if (isEarlier && watch.data !== 'failed')
      setStage({ is: 'panel', turn, hasEarlier: watch.data === 'success' });
    else setStage({ is: 'reading', turn });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever it is known anew how the job is
  useEffect(() => goOn(), [watch.status, watch.data, is]);

  const isUnknown = opensLate || (is === 'opening' && watch.status === 'failed');
  return {
    run,
    /** parameters of the last run */
    lastParams,
    isWaiting: (is === 'opening' && !isUnknown) || is === 'asking' || is === 'waiting',
    /** goes back to the filters while the service goes on making the report */
    leaveWaiting:
      is === 'waiting' ? () => setStage({ is: 'panel', turn: turn + 1, isComing: true }) : undefined,
    isLost: is === 'waiting' && watch.isLost,
    isReading: is === 'reading' && result.status === 'loading',
    progress,
    /** address of a spreadsheet with all rows, available while the rows are being read */
    sheetAddress,
    result: is === 'reading' ? result.data : undefined,
    /** why no result is shown, and how to try again */
    failure: isUnknown
      ? { error: watch.error, retry: watch.loadAgain }
      : is === 'reading' && result.status === 'failed'
        ? {
            error: result.error,
            retry: result.error instanceof NoReportExport ? () => run(lastParams ?? {}) : result.loadAgain,
          }
        : undefined,
    openEarlier: stage.hasEarlier ? () => setStage({ is: 'reading', turn }) : undefined,
  };
}
