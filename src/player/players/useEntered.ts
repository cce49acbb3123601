import { useEffect, useEffectEvent, useState } from 'react';
import { keepAnswerDraft, readAnswerDraft } from '~/core/round/answerDrafts';
import { isOver } from '~/core/round/selectors';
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
  const isClosed = isOver(activity, round);
  const [entered, setEntered] = useState(() => (isClosed ? undefined : readAnswerDraft<Entered>(place)));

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
