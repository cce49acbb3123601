import { useEffect, useRef, useState } from 'react';
import { isTrue, sameId } from '~/core/legacy';
import type { ActivityPlayerProps } from './contract';
import { ACTIVITY_TYPES } from './players';
import { getCurrentActivity } from './position';
import { useActivityTime } from './time/useActivityTime';
import { useAnswers } from './useAnswers';
import { useRoundInPlay } from './useRoundInPlay';
import { useSavedLocations } from './useSavedLocations';

interface WorkingAnswer {
  activityId: string;
  answer: string | undefined;
}

/** Where the learner is in the module, what they are answering, and what happens next. */
export function useRoundPlay(competitionId: string, roundId: string) {
  const { round, activities } = useRoundInPlay(roundId);
  const [reached, setReached] = useState(1);
  const [working, setWorking] = useState<WorkingAnswer>();
  const saved = useSavedLocations(competitionId);
  /** a player's own step in place of posting the working answer */
  const confirmRef = useRef<(() => void) | null>(null);

  /** Every change of the shown activity drops the working answer. */
  function moveTo(number: number) {
    setReached(number);
    setWorking(undefined);
  }
  const numberOf = (id: string) => activities.findIndex(({ activityId }) => sameId(activityId, id)) + 1;
  const { given, post, dismissFeedback } = useAnswers(competitionId, (id) => moveTo(numberOf(id) + 1));

  // The learner stays with an answer until it is safe and its feedback has been read.
  const currentNumber = given ? numberOf(given.activityId) : getCurrentActivity(round, activities, reached);
  const current = activities[currentNumber - 1];
  const isOpen = current !== undefined && !given && !isTrue(current.isDone);
  useActivityTime(round.attemptID, isOpen ? current.activityId : undefined);

  // The network may be gone when their turn comes.
  useEffect(() => {
    for (const { type } of activities) ACTIVITY_TYPES[type]?.preload();
  }, [activities]);

  const answer = working && sameId(working.activityId, current?.activityId) ? working.answer : undefined;
  const canConfirm = isOpen && answer !== undefined;

  const playerProps: Omit<ActivityPlayerProps, 'round' | 'activity'> = {
    onActivityCompleted: post,
    onActivityAnswerChange: ({ activityId }, changed) => setWorking({ activityId, answer: changed }),
    onActivitySaveLocation: saved.save,
    confirmRef,
  };

  return {
    round,
    activities,
    current,
    currentNumber,
    showActivity: (number: number) => {
      if (!given && number !== currentNumber) moveTo(number);
    },
    canConfirm,
    confirm: () => {
      if (!canConfirm) return;
      if (confirmRef.current) confirmRef.current();
      else post(current, answer);
    },
    isHeld: given !== undefined,
    isPosting: given !== undefined && !given.feedback,
    feedback: given?.feedback,
    dismissFeedback,
    savedLocation: current && saved.locations[current.activityId],
    playerProps,
  };
}
