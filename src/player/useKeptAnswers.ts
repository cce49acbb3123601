import { useMemo, useSyncExternalStore } from 'react';
import { isTrue, sameId } from '~/core/legacy';
import { answerAtHand, isAtHand, subscribeToAnswerAtHand } from '~/core/round/answerClaims';
import { readChoice } from '~/core/round/answerText';
import {
  listOfflineAnswers,
  type OfflineAnswer,
  offlineAnswersText,
  subscribeToOfflineAnswers,
} from '~/core/round/offlineAnswers';
import type { RoundActivity } from '~/core/round/payload';
import { activityAlternatives } from '~/core/round/selectors';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';

/** The activity as the service would return it after this answer, not marked yet. */
function answeredWith(activity: RoundActivity, { xmlData }: OfflineAnswer): RoundActivity {
  const choice = readChoice(xmlData ?? '');
  const alternatives = activityAlternatives(activity).map((alternative) => ({
    ...alternative,
    answer: choice.get(alternative.alternativeId),
  }));
  return { ...activity, isDone: 'true', isCorrect: 'waiting', answer: xmlData, ALTERNATIVE: alternatives };
}

/**
 * Finds an attempt's answers that wait on the device, and adds them to the activities, which then count as
 * done. The activity whose answer the learner has at hand stays open.
 */
export function useKeptAnswers(attemptId: string | undefined, all: RoundActivity[]) {
  const identity = useAppSelector(selectIdentity);
  const text = useSyncExternalStore(subscribeToOfflineAnswers, offlineAnswersText);
  const atHand = useSyncExternalStore(subscribeToAnswerAtHand, answerAtHand);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another text means that the device holds other answers
  const kept = useMemo(() => {
    const answers = new Map<string, OfflineAnswer>();
    for (const answer of listOfflineAnswers(identity)) {
      const activity = all.find(({ activityId }) => sameId(activityId, answer.activityId));
      if (!activity || isTrue(activity.isDone) || !sameId(answer.attemptId, attemptId)) continue;
      answers.set(activity.activityId, answer);
    }
    return answers;
  }, [all, identity, attemptId, text]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `isAtHand` depends on the answer at hand
  const activities = useMemo(
    () =>
      all.map((activity) => {
        const answer = kept.get(activity.activityId);
        return answer && !isAtHand(answer) ? answeredWith(activity, answer) : activity;
      }),
    [all, kept, atHand],
  );
  return { kept, activities };
}
