import { useMemo, useSyncExternalStore } from 'react';
import { isTrue, sameId } from '~/core/legacy';
import { readAnswerDraft } from '~/core/round/answerDrafts';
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

/** The activity as the service would send it after this answer, which it has yet to mark. */
function answeredWith(activity: RoundActivity, { xmlData }: OfflineAnswer): RoundActivity {
  const choice = readChoice(xmlData ?? '');
  const alternatives = activityAlternatives(activity).map((alternative) => ({
    ...alternative,
    answer: choice.get(alternative.alternativeId),
  }));
  return { ...activity, isDone: 'true', isCorrect: 'waiting', answer: xmlData, ALTERNATIVE: alternatives };
}

/**
 * Whether the learner can go on from what they entered, be it that they are still there. A questionnaire that they have
 * left is stored by itself; only the word that it is done waits.
 */
export const isChangeable = (answer: OfflineAnswer, { type }: RoundActivity, openId?: string) =>
  sameId(answer.activityId, openId) || (type !== 'formulario' && readAnswerDraft(answer) !== undefined);

/**
 * The answers to this attempt that wait on the device, by activity, and the activities with them. One that is answered
 * so counts as done, so that a module with fixed order goes on offline. One that failed and can be changed does not: it
 * is where the learner goes on. `openId` names the activity at which they still are.
 */
export function useKeptAnswers(attemptId: string | undefined, all: RoundActivity[], openId?: string) {
  const identity = useAppSelector(selectIdentity);
  const text = useSyncExternalStore(subscribeToOfflineAnswers, offlineAnswersText);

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

  const activities = useMemo(
    () =>
      all.map((activity) => {
        const answer = kept.get(activity.activityId);
        if (!answer || (answer.hasFailed && isChangeable(answer, activity, openId))) return activity;
        return answeredWith(activity, answer);
      }),
    [all, kept, openId],
  );
  return { kept, activities };
}
