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
 * Whether the learner can still change an answer that waits on the device. A questionnaire's answers are
 * stored elsewhere, so they can be changed only until the learner leaves it.
 */
export const isChangeable = (answer: OfflineAnswer, { type }: RoundActivity, openId?: string) =>
  sameId(answer.activityId, openId) || (type !== 'formulario' && readAnswerDraft(answer) !== undefined);

/**
 * Finds an attempt's answers that wait on the device, and adds them to the activities, which then count as
 * done. An activity stays open while its failed answer can be changed.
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
