import { useEffect } from 'react';
import { postActivityAccess } from '~/core/round/attemptRecords';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';

const REPORT_EVERY_MS = 10_000;

/**
 * Reports the time that the learner works on an activity: every ten seconds, and the remainder when it is answered or
 * left. Without an activity there is nothing to report.
 */
export function useActivityTime(attemptId: string | undefined, activityId: string | undefined) {
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);

  useEffect(() => {
    if (!attemptId || !activityId) return;
    // Not the time of day, which may be corrected, and which runs on while the device sleeps.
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
      // The page is closed or signed out: a failure can't be shown.
      report(Math.round((performance.now() - reportedAt) / 1000)).catch(() => undefined);
    };
  }, [dispatch, customerId, attemptId, activityId]);
}
