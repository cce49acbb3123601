import { useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { isTrue, sameId } from '~/core/legacy';
import { sendingOf, setAnswerAtHand, subscribeToAnswerAtHand } from '~/core/round/answerClaims';
import { readAnswerDraft } from '~/core/round/answerDrafts';
import { goTrack } from '~/core/round/leaveRound';
import { isBlocked } from '~/core/round/prerequisite';
import { isOver, selectRound } from '~/core/round/selectors';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { forgetStored } from '~/shell/ui/inputs/uploads';
import { ACTIVITY_TYPES, preloadPlayers } from './activityPlayers';
import type { ActivityPlayerProps } from './contract';
import { getCurrentActivity } from './position';
import { useActivityTime } from './time/useActivityTime';
import { useAnswers } from './useAnswers';
import { useKeptAnswers } from './useKeptAnswers';
import { useRoundInPlay } from './useRoundInPlay';
import { useSavedLocations } from './useSavedLocations';

interface WorkingAnswer {
  activityId: string;
  answer: string | undefined;
}

/** How long the confirm button stays disabled after the module has moved on by itself. */
const NOTICE_MS = 2_000;

/** Keeps the learner's place in the module and the current answer, and moves on after each activity. */
export function useRoundPlay(competitionId: string, roundId: string) {
  const dispatch = useAppDispatch();
  const { round, activities: loaded } = useRoundInPlay(roundId);
  const wasDone = useAppSelector((state) => selectRound(state).status === 'done');
  const [reached, setReached] = useState<number>();
  const [working, setWorking] = useState<WorkingAnswer>();
  const saved = useSavedLocations(competitionId, round);
  /** Id of the activity that covers the whole screen, if there is one. */
  const [coveredBy, setCoveredBy] = useState<string>();
  /** Action of the confirm button in activities where the button does more than send the answer. */
  const confirmRef = useRef<(() => void) | null>(null);
  /** Whether the learner has pressed the confirm button, or chosen the next activity. */
  const isExpected = useRef(true);
  /** True for a moment after the module has moved on by itself. */
  const [isUnnoticed, setIsUnnoticed] = useState(false);

  const numberOf = (id: string) => loaded.findIndex(({ activityId }) => sameId(activityId, id)) + 1;
  const answers = useAnswers(competitionId, round, (id) => moveTo(numberOf(id) + 1));
  const { given } = answers;
  const { kept, activities } = useKeptAnswers(round.attemptID, loaded);

  /** Shows another activity and drops the unconfirmed answer. A failed answer stays on the device. */
  function moveTo(number: number) {
    setReached(number);
    setWorking(undefined);
    setAnswerAtHand();
  }

  const keptAt = Array.from(kept.keys(), numberOf);
  // If the order is fixed and all activities are answered, one whose answer still waits is shown. If it is
  // free, learners stay where they are, also while another tab answers.
  const goal = reached ?? (isTrue(round.allowNavigation) ? 1 : (keptAt[0] ?? 1));
  // The learner stays at an activity until its answer is stored and its feedback has been read.
  const heldAt = coveredBy ?? given?.activityId;
  const currentNumber = heldAt
    ? numberOf(heldAt)
    : getCurrentActivity(round, activities, goal, keptAt.at(-1));
  const current = activities[currentNumber - 1];
  const unsent = current && kept.get(current.activityId);
  const canChange = unsent?.hasError && round.status !== 'done' && readAnswerDraft(unsent) !== undefined;
  /** The activity without its answer, if the learner can change that because the service has refused it. */
  const reopened = canChange ? loaded[currentNumber - 1] : undefined;
  // Remembers which activity is shown, because an upload or a course may finish after the learner has moved
  // on to another activity or has left the module.
  const shownId = useRef<string>(undefined);
  useEffect(() => {
    shownId.current = current?.activityId;
    return () => {
      shownId.current = undefined;
    };
  }, [current?.activityId]);
  useEffect(() => {
    if (!current?.activityId) return;
    setIsUnnoticed(!isExpected.current);
    isExpected.current = false;
    const timer = setTimeout(setIsUnnoticed, NOTICE_MS, false);
    return () => clearTimeout(timer);
  }, [current?.activityId]);
  // The learner may have changed an answer while it is being sent again. The change can only be confirmed if
  // that fails, because the service keeps the first answer.
  const isOnItsWay = useSyncExternalStore(subscribeToAnswerAtHand, () =>
    Boolean(unsent && sendingOf(unsent)),
  );
  const isOpen =
    current !== undefined &&
    !given &&
    !isOnItsWay &&
    !isOver(reopened ?? current, round) &&
    !isBlocked(round);
  useActivityTime(round.attemptID, isOpen ? current.activityId : undefined);

  useEffect(() => preloadPlayers(activities), [activities]);
  // An upload that is done must not count again if an administrator reopens its activity.
  useEffect(() => {
    for (const { activityId, isDone } of loaded)
      if (isTrue(isDone)) forgetStored(`${round.attemptID}_${activityId}`);
  }, [round.attemptID, loaded]);

  const answer = working && sameId(working.activityId, current?.activityId) ? working.answer : undefined;
  // In a reopened activity, learners confirm what they see, which may differ from the refused answer.
  const waiting = reopened ? undefined : unsent;
  const canConfirm = !given && !isUnnoticed && (waiting !== undefined || (isOpen && answer !== undefined));

  function confirm() {
    if (!canConfirm || !current) return;
    if (waiting) answers.post(waiting);
    else if (confirmRef.current) confirmRef.current();
    else answers.post(answers.requestFor(current.activityId, answer ?? ''));
    isExpected.current = true;
  }

  /**
   * Leads to the next activity or, after the last one, back to the track. Does nothing while an answer is
   * unsent or the module's result is shown.
   */
  function leadOn() {
    if (heldAt || unsent) return;
    if (currentNumber < activities.length) moveTo(currentNumber + 1);
    else if (wasDone || round.status !== 'done') dispatch(goTrack(competitionId));
  }

  const playerProps: Omit<ActivityPlayerProps, 'round' | 'activity'> = {
    onActivityCompleted: ({ activityId, isDone, type }, result = '', corrected, givenAt) => {
      if (isTrue(isDone) && ACTIVITY_TYPES[type]?.leadsOnAgain) leadOn();
      if (!activityId || isTrue(isDone)) return;
      // In an attempt that was over before this visit, only an earlier answer can still count.
      if (wasDone && round.status === 'done' && givenAt === undefined) return;
      saved.noteResult(activityId);
      const isBehind = !sameId(shownId.current, activityId);
      // The confirm button may only have opened a document, which is closed now. If it has completed the
      // activity, `confirm` sets this to true again.
      if (!isBehind) isExpected.current = false;
      answers.post(answers.requestFor(activityId, result, corrected, givenAt), { isBehind, givenAt });
    },
    requestFor: ({ activityId }) => answers.requestFor(activityId, ''),
    onActivityAnswerChange: ({ activityId }, changed) => setWorking({ activityId, answer: changed }),
    onActivitySaveLocation: saved.save,
    getLocation: () => current && saved.beginFrom(current),
    lookElsewhere: async () => current !== undefined && saved.look(current.activityId),
    onCoverChange: ({ activityId }, isCovered) => setCoveredBy(isCovered ? activityId : undefined),
    confirmRef,
  };

  return {
    round,
    activities,
    current,
    reopened,
    currentNumber,
    showActivity: (number: number) => {
      if (given || number === currentNumber) return;
      isExpected.current = true;
      moveTo(number);
    },
    canConfirm,
    confirm,
    hasUnsent: unsent !== undefined && !given,
    isHeld: heldAt !== undefined,
    isPosting: given ? !given.feedback : isOnItsWay && !waiting,
    feedback: coveredBy ? undefined : given?.feedback,
    dismissFeedback: answers.dismissFeedback,
    playerProps,
  };
}
