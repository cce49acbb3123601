import { useEffect, useEffectEvent, useState } from 'react';
import { isTrue } from '~/core/legacy';
import { keepAnswerDraft, readAnswerDraft } from '~/core/round/answerDrafts';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import type { ActivityPlayerProps } from '../contract';

/**
 * Keeps what the learner has entered in an activity until the answer is sent, also over a reload. Incomplete
 * input is no answer yet.
 */
export function useEntered<Entered>(
  { activity, round, onActivityAnswerChange }: ActivityPlayerProps,
  answerOf: (entered: Entered) => string | undefined,
) {
  const identity = useAppSelector(selectIdentity);
  const place = { ...identity, attemptId: round.attemptID ?? 0, activityId: activity.activityId };
  const isOver = isTrue(activity.isDone) || round.status === 'done';
  const [entered, setEntered] = useState(() => (isOver ? undefined : readAnswerDraft<Entered>(place)));

  const tellEarlier = useEffectEvent(
    () => entered !== undefined && onActivityAnswerChange(activity, answerOf(entered)),
  );
  useEffect(() => void tellEarlier(), []);

  function enter(next: Entered) {
    setEntered(next);
    keepAnswerDraft(place, next);
    onActivityAnswerChange(activity, answerOf(next));
  }
  return [entered, enter] as const;
}
