import { useMemo, useSyncExternalStore } from 'react';
import { sameId } from '~/core/legacy';
import { selectCurrentActivities } from '~/core/round/currentRound';
import {
  listOfflineAnswers,
  offlineAnswersText,
  subscribeToOfflineAnswers,
} from '~/core/round/offlineAnswers';
import type { RoundActivity } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';

/**
 * The activities of the module in play. One whose answer waits on the device counts as done, so that a module with
 * fixed order goes on offline.
 */
export function useActivities(attemptId: string | undefined): RoundActivity[] {
  const activities = useAppSelector(selectCurrentActivities);
  const identity = useAppSelector(selectIdentity);
  const kept = useSyncExternalStore(subscribeToOfflineAnswers, offlineAnswersText);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another text means that the device holds other answers
  return useMemo(() => {
    const answers = listOfflineAnswers(identity).filter((answer) => sameId(answer.attemptId, attemptId));
    if (!answers.length) return activities;
    return activities.map((activity) =>
      answers.some(({ activityId }) => sameId(activityId, activity.activityId))
        ? { ...activity, isDone: 'true', isCorrect: 'waiting' }
        : activity,
    );
  }, [activities, identity, attemptId, kept]);
}
