import { useEffect } from 'react';
import { postActivityAccess } from '~/core/round/attemptRecords';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';

const REPORT_EVERY_MS = 10_000;

/**
 * Reports the time spent on an activity every ten seconds, and the remainder when the activity is answered or
 * left. Time in which an administration screen lies over the activity does not count.
 */
export function useActivityTime(attemptId: string | undefined, activityId: string | undefined) {
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const isCovered = useAppSelector(({ ui }) => ui.activeEditorCmd !== null);

  useEffect(() => {
    if (!attemptId || !activityId || isCovered) return;
    // Unlike the time of day, `performance.now()` is never corrected, and it stops while the device sleeps.
    let reportedAt = performance.now();
    let isReporting = false;
    const report = (seconds: number) => {
      reportedAt = performance.now();
      return dispatch(postActivityAccess(customerId, attemptId, activityId, seconds));
    };

    const timer = setInterval(async () => {
      if (isReporting) return;
      isReporting = true;
      await report(REPORT_EVERY_MS / 1000).catch(console.error);
      isReporting = false;
    }, REPORT_EVERY_MS);
    return () => {
      clearInterval(timer);
      // The page is closing or signed out, so a failure can't be shown.
      report(Math.round((performance.now() - reportedAt) / 1000)).catch(() => undefined);
    };
  }, [dispatch, customerId, attemptId, activityId, isCovered]);
}
