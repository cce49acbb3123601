import { useCallback, useEffect, useRef } from 'react';
import { isTrue } from '~/core/legacy';
import { postActivityAccess } from '~/core/round/attemptRecords';
import type { RoundActivity } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';

const REPORT_EVERY_MS = 10_000;

/**
 * Reports the time that the learner spends on each undone activity, every ten seconds and for the remainder when
 * it is completed or left. Gives the function that reports the remainder.
 */
export function useActivityTime(attemptId: string | undefined, activity: RoundActivity | undefined) {
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const isUndone = activity !== undefined && !isTrue(activity.isDone);

  const shown = useRef({ attemptId, activityId: activity?.activityId, isUndone });
  const lastReport = useRef(Date.now());
  const isReporting = useRef(false);
  useEffect(() => {
    shown.current = { attemptId, activityId: activity?.activityId, isUndone };
  });

  const report = useCallback(
    async (seconds: number) => {
      const { attemptId: attempt, activityId } = shown.current;
      lastReport.current = Date.now();
      if (!attempt || !activityId) return;
      await dispatch(postActivityAccess(customerId, attempt, activityId, seconds)).catch(console.error);
    },
    [dispatch, customerId],
  );

  const reportRemainder = useCallback(() => {
    if (shown.current.isUndone) report(Math.round((Date.now() - lastReport.current) / 1000));
  }, [report]);

  useEffect(() => {
    if (!isUndone || !attemptId) return;
    lastReport.current = Date.now();
    const timer = setInterval(async () => {
      if (isReporting.current) return;
      isReporting.current = true;
      await report(REPORT_EVERY_MS / 1000);
      isReporting.current = false;
    }, REPORT_EVERY_MS);
    return () => clearInterval(timer);
  }, [isUndone, attemptId, report]);

  useEffect(() => reportRemainder, [reportRemainder]);

  return reportRemainder;
}
