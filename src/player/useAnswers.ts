import { useCallback, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { isTrue, sameId } from '~/core/legacy';
import { setCompetitionRoundAnswer } from '~/core/round/answers';
import { selectCurrentActivities, selectCurrentRound } from '~/core/round/currentRound';
import type { RoundActivity } from '~/core/round/payload';
import { activityFeedbacks, findActivity } from '~/core/round/selectors';
import { selectIdentity } from '~/core/store/auth';
import type { AppStore } from '~/core/store/store';
import { selectUi } from '~/core/store/ui';

export interface Feedback {
  activityId?: string;
  message: string;
  isCorrect: boolean;
}

/** What the module says to the answer just given; nothing when it has no words for it. */
export function feedbackOf(activity: Partial<RoundActivity>): Feedback | undefined {
  if (!isTrue(activity.isDone)) return;
  const isCorrect = activity.isCorrect === 'correct';
  const kind = isCorrect ? 'correto' : 'incorreto';
  const message = activityFeedbacks(activity).find(({ typeID }) => typeID === kind)?.text;
  return message ? { activityId: activity.activityId, message, isCorrect } : undefined;
}

interface AnswersOptions {
  competitionId: string;
  /** called once an answer is safe, with the service or on the device */
  onAnswered: (activity: RoundActivity, outcome: 'sent' | 'kept') => void;
}

/** Posts answers, each one once. What could not be posted stays with the learner. */
export function useAnswers({ competitionId, onAnswered }: AnswersOptions) {
  const store = useStore() as AppStore;
  const [isPosting, setIsPosting] = useState(false);
  const [feedback, setFeedback] = useState<Feedback>();
  const posting = useRef(new Set<string>());

  const timeSpent = useCallback(() => {
    const state = store.getState();
    const { roundTimeLeft } = selectUi(state);
    return roundTimeLeft === null ? 0 : Number(selectCurrentRound(state).limitTime ?? 0) - roundTimeLeft;
  }, [store]);

  const postAnswer = useCallback(
    async (activity: RoundActivity, answer = '', corrected: 0 | 1 = 1) => {
      const { activityId } = activity;
      if (!activityId || isTrue(activity.isDone) || posting.current.has(activityId)) return;
      const { attemptID = 0, roundId = 0 } = selectCurrentRound(store.getState());

      posting.current.add(activityId);
      setIsPosting(true);
      try {
        const outcome = await store.dispatch(
          setCompetitionRoundAnswer({
            ...selectIdentity(store.getState()),
            activityId,
            attemptId: attemptID,
            roundId,
            competitionId,
            xmlData: answer,
            time: timeSpent(),
            corrected,
          }),
        );
        const answered = findActivity(selectCurrentActivities(store.getState()), activityId);
        if (outcome === 'sent') setFeedback(feedbackOf(answered));
        onAnswered(activity, outcome);
      } catch {
        // The notice has told the learner, and the answer is still there to be sent again.
      } finally {
        posting.current.delete(activityId);
        setIsPosting(posting.current.size > 0);
      }
    },
    [store, competitionId, onAnswered, timeSpent],
  );

  return { postAnswer, isPosting, feedback, dismissFeedback: () => setFeedback(undefined) };
}

interface WithActivityId {
  activityId?: string;
}

/** Whether two records are about the same activity. */
export const isSameActivity = (one: WithActivityId | undefined, other: WithActivityId | undefined) =>
  sameId(one?.activityId, other?.activityId);
