/*
 * Holds the working state of one attempt at a module: the chosen activity number, the answer in
 * progress and the feedback on the last one sent. The chosen number goes through
 * `getCurrentActivity`, and an activity that still has feedback takes precedence over the result.
 * Confirming first offers the activity to the reading file and otherwise runs `complete`, which
 * posts the answer; `onAnswered` then moves the choice on. Activity numbers count from 1, while
 * the list counts from 0.
 */
import { useCallback, useRef, useState } from 'react';
import { isTrue } from '~/core/legacy';
import { setCompetitionRoundAnswerLocation } from '~/core/round/attemptRecords';
import type { Round, RoundActivity } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import type { ActivityPlayerProps } from './contract';
import { getCurrentActivity, getNextActivity } from './position';
import { useActivityTime } from './time/useActivityTime';
import { useActivities } from './useActivities';
import { isSameActivity, useAnswers } from './useAnswers';
import { useReadingFile } from './useReadingFile';

interface RoundPlayOptions {
  competitionId: string;
  roundId: string;
  attemptId?: string;
  round: Partial<Round>;
}

interface OngoingAnswer {
  activity: RoundActivity;
  answer: string | undefined;
}

/** Types that are confirmed without an answer of their own. */
const NEEDS_NO_ANSWER = ['informativo', 'leitura_texto'];

/** Where the learner is in the module, what has been answered so far, and what happens next. */
export function useRoundPlay({ competitionId, roundId, attemptId, round }: RoundPlayOptions) {
  const dispatch = useAppDispatch();
  const identity = useAppSelector(selectIdentity);
  const { activities, refresh } = useActivities(round.attemptID ?? attemptId);

  const [chosen, setChosen] = useState(1);
  const [ongoing, setOngoing] = useState<OngoingAnswer>();
  // The inner `Math.max` keeps the upper limit at 1 while the list is empty, so the number never
  // drops to 0. With 5 activities, a choice of 7 is passed on as 5.
  const dueNumber = getCurrentActivity(round, activities, Math.min(chosen, Math.max(1, activities.length)));

  /** Every change of the shown activity drops the working answer. */
  const showActivity = useCallback((number: number) => {
    setChosen(number);
    setOngoing(undefined);
  }, []);

  const onAnswered = useCallback(
    (_: RoundActivity, outcome: 'sent' | 'kept') => {
      if (outcome === 'kept') refresh();
      // Counts from `dueNumber`, because `currentNumber` depends on the feedback that `useAnswers`
      // returns, and this callback has to exist before that call.
      showActivity(getNextActivity(round, activities, dueNumber));
    },
    [refresh, showActivity, round, activities, dueNumber],
  );
  const { postAnswer, isPosting, feedback, dismissFeedback } = useAnswers({ competitionId, onAnswered });

  // What is said about an answer is read beside it; the next activity comes after that.
  const answeredIndex = activities.findIndex((activity) => feedback && isSameActivity(activity, feedback));
  // With feedback on the third activity, the index 2 gives number 3, even if `dueNumber` is
  // already 4. Once the feedback is dismissed, the index is -1 and activity 4 appears.
  const currentNumber = answeredIndex === -1 ? dueNumber : answeredIndex + 1;
  const current = activities[currentNumber - 1];
  const reportRemainder = useActivityTime(round.attemptID ?? attemptId, current);

  const complete: ActivityPlayerProps['onActivityCompleted'] = useCallback(
    (activity, answer, corrected) => {
      reportRemainder();
      postAnswer(activity, answer, corrected);
    },
    [reportRemainder, postAnswer],
  );
  const reading = useReadingFile(current, complete);

  const onActivityAnswerChange: ActivityPlayerProps['onActivityAnswerChange'] = useCallback(
    (activity, answer) => setOngoing({ activity, answer }),
    [],
  );

  // Players resume from what was saved last in this visit, not from what the module was loaded with.
  const savedLocations = useRef(new Map<string, string>());
  const onActivitySaveLocation: ActivityPlayerProps['onActivitySaveLocation'] = (activity, location) => {
    savedLocations.current.set(activity.activityId, location);
    const ids = { activityId: activity.activityId, attemptId: round.attemptID, roundId, competitionId };
    dispatch(setCompetitionRoundAnswerLocation({ ...identity, ...ids }, location));
  };
  // A saved empty location still wins, because `??` falls back to the loaded one only if nothing
  // was saved. The map is a ref, so saving doesn't render the player again.
  const withSavedLocation = (activity: RoundActivity): RoundActivity => ({
    ...activity,
    location: savedLocations.current.get(activity.activityId) ?? activity.location,
  });

  // Dismissing feedback changes the current activity without `showActivity`, so an answer typed
  // meanwhile may belong to another activity and must not count for this one.
  const answer = isSameActivity(ongoing?.activity, current) ? ongoing?.answer : undefined;
  const canConfirm =
    !isPosting && current !== undefined && (Boolean(answer) || NEEDS_NO_ANSWER.includes(current.type));

  function confirm() {
    // `canConfirm` doesn't look at `isDone`, so a finished activity is stopped here and not posted
    // again.
    if (!current || !canConfirm || isTrue(current.isDone)) return;
    if (!reading.open()) complete(current, answer);
  }

  return {
    activities,
    current,
    currentNumber,
    showActivity,
    goNext: () => showActivity(getNextActivity(round, activities, currentNumber)),
    goBack: () => showActivity(Math.max(1, currentNumber - 1)),
    canConfirm,
    confirm,
    isPosting,
    feedback,
    dismissFeedback,
    preview: reading.preview,
    callbacks: {
      onActivityCompleted: complete,
      onActivityAnswerChange,
      onActivitySaveLocation,
      setLinkUrlActivityReading: reading.setFile,
      withSavedLocation,
    },
  };
}
