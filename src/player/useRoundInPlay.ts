import { useMemo, useSyncExternalStore } from 'react';
import { isTrue, sameId } from '~/core/legacy';
import { selectCurrentActivities, selectCurrentRound } from '~/core/round/currentRound';
import {
  listOfflineAnswers,
  offlineAnswersText,
  subscribeToOfflineAnswers,
} from '~/core/round/offlineAnswers';
import type { Round, RoundActivity } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';

const NOT_THERE: Partial<Round> = {};

/**
 * The module of the address with its activities; an empty record while it is on its way. An activity whose answer
 * waits on the device counts as done, so that a module with fixed order goes on offline.
 */
export function useRoundInPlay(roundId: string) {
  const shown = useAppSelector(selectCurrentRound);
  // For a moment the store still holds the module that was played before.
  const round = sameId(shown.roundId, roundId) ? shown : NOT_THERE;
  const { attemptID } = round;

  const all = useAppSelector(selectCurrentActivities);
  const identity = useAppSelector(selectIdentity);
  const kept = useSyncExternalStore(subscribeToOfflineAnswers, offlineAnswersText);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another text means that the device holds other answers
  const activities = useMemo((): RoundActivity[] => {
    if (round === NOT_THERE) return [];
    const answers = listOfflineAnswers(identity).filter(({ attemptId }) => sameId(attemptId, attemptID));
    const isKept = ({ activityId, isDone }: RoundActivity) =>
      !isTrue(isDone) && answers.some((answer) => sameId(answer.activityId, activityId));
    return all.map((activity) =>
      isKept(activity) ? { ...activity, isDone: 'true', isCorrect: 'waiting' } : activity,
    );
  }, [round, all, identity, attemptID, kept]);

  return { round, activities };
}
