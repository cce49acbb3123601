import { useCallback, useMemo, useState } from 'react';
import { sameId } from '~/core/legacy';
import { selectCurrentActivities } from '~/core/round/currentRound';
import { listOfflineAnswers } from '~/core/round/offlineAnswers';
import type { RoundActivity } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';

/**
 * The activities of the module in play. One whose answer waits on the device counts as done, so that a module
 * with fixed order goes on offline. `refresh` is called after an answer has been kept.
 */
export function useActivities(attemptId: string | undefined) {
  const activities = useAppSelector(selectCurrentActivities);
  const identity = useAppSelector(selectIdentity);
  const [version, setVersion] = useState(0);
  const refresh = useCallback(() => setVersion((before) => before + 1), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the version tells that the device holds other answers
  const withKept = useMemo((): RoundActivity[] => {
    const kept = listOfflineAnswers(identity).filter((answer) => sameId(answer.attemptId, attemptId));
    if (!kept.length) return activities;
    return activities.map((activity) => {
      const answer = kept.find(({ activityId }) => sameId(activityId, activity.activityId));
      return answer ? { ...activity, isDone: 'true', isCorrect: 'waiting' } : activity;
    });
  }, [activities, identity.customerId, identity.userId, attemptId, version]);

  return { activities: withKept, refresh };
}
