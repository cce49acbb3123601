import { useEffect, useEffectEvent, useState } from 'react';
import { keepAnswerDraft, readAnswerDraft, subscribeToDrafts } from '~/core/round/answerDrafts';
import { takeAnswerBack } from '~/core/round/offlineAnswers';
import { isOver } from '~/core/round/selectors';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import type { ActivityPlayerProps } from '../contract';

/**
 * Keeps what the learner has entered in an activity until the answer is sent, also over a reload and in
 * other tabs. Incomplete input is no answer yet.
 */
export function useEntered<Entered>(
  { activity, round, onActivityAnswerChange }: ActivityPlayerProps,
  answerOf: (entered: Entered) => string | undefined,
) {
  const identity = useAppSelector(selectIdentity);
  const place = { ...identity, attemptId: round.attemptID ?? 0, activityId: activity.activityId };
  const isClosed = isOver(activity, round);
  const readDraft = () => (isClosed ? undefined : readAnswerDraft<Entered>(place));
  const [entered, setEntered] = useState(readDraft);

  const followDraft = useEffectEvent(() => {
    const draft = readDraft();
    if (draft === undefined) return;
    setEntered(draft);
    onActivityAnswerChange(activity, answerOf(draft));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: an activity opens again if its answer does not count
  useEffect(() => {
    followDraft();
    return subscribeToDrafts(() => followDraft());
  }, [isClosed]);

  function enter(next: Entered) {
    setEntered(next);
    keepAnswerDraft(place, next);
    takeAnswerBack(place);
    onActivityAnswerChange(activity, answerOf(next));
  }
  return [entered, enter] as const;
}
