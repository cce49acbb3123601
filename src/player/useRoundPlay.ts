import { useEffect, useRef, useState } from 'react';
import { isTrue, sameId } from '~/core/legacy';
import { goTrack } from '~/core/round/leaveRound';
import { selectRound } from '~/core/round/selectors';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useWhenOnline } from '~/core/useWhenOnline';
import { uploadsOver } from '~/shell/ui/uploads';
import type { ActivityPlayerProps } from './contract';
import { ACTIVITY_TYPES, preloadPlayers } from './players';
import { getCurrentActivity } from './position';
import { useActivityTime } from './time/useActivityTime';
import { useAnswers } from './useAnswers';
import { isChangeable, useKeptAnswers } from './useKeptAnswers';
import { useRoundInPlay } from './useRoundInPlay';
import { useSavedLocations } from './useSavedLocations';

interface WorkingAnswer {
  activityId: string;
  answer: string | undefined;
}

/** Where the learner is in the module, what they are answering, and what happens next. */
export function useRoundPlay(competitionId: string, roundId: string) {
  const dispatch = useAppDispatch();
  const { round, activities: loaded } = useRoundInPlay(roundId);
  const wasDone = useAppSelector((state) => selectRound(state).status === 'done');
  const [reached, setReached] = useState<number>();
  const [working, setWorking] = useState<WorkingAnswer>();
  const saved = useSavedLocations(competitionId, round);
  /** the activity whose player covers the screen */
  const [coveredBy, setCoveredBy] = useState<string>();
  /** a player's own step in place of posting the working answer */
  const confirmRef = useRef<(() => void) | null>(null);

  const numberOf = (id: string) => loaded.findIndex(({ activityId }) => sameId(activityId, id)) + 1;
  const answers = useAnswers(competitionId, round, (id) => moveTo(numberOf(id) + 1));
  const { given, openId } = answers;
  const { kept, activities } = useKeptAnswers(round.attemptID, loaded, openId);

  /** Every change of the shown activity drops the working answer; one that failed waits on the device from then on. */
  function moveTo(number: number) {
    setReached(number);
    setWorking(undefined);
    answers.leaveActivity();
  }

  // Reopens an activity whose answer failed to send.
  const keptAt = Array.from(kept.keys(), numberOf);
  const goal = reached ?? keptAt[0] ?? 1;
  // The learner stays with an answer until it is safe and its feedback has been read.
  const heldAt = coveredBy ?? given?.activityId;
  const currentNumber = heldAt
    ? numberOf(heldAt)
    : getCurrentActivity(round, activities, goal, keptAt.at(-1));
  const current = activities[currentNumber - 1];
  // A file may be on its way for long: its player tells of it when the learner is elsewhere.
  const shownId = useRef(current?.activityId);
  useEffect(() => {
    shownId.current = current?.activityId;
  }, [current?.activityId]);
  const isOpen = current !== undefined && !given && !isTrue(current.isDone);
  useActivityTime(round.attemptID, isOpen ? current.activityId : undefined);

  useEffect(() => preloadPlayers(activities), [activities]);

  const answer = working && sameId(working.activityId, current?.activityId) ? working.answer : undefined;
  const unsent = current && kept.get(current.activityId);
  /** It can still be changed, where its player goes on from what was entered. */
  const isAtHand = current !== undefined && unsent !== undefined && isChangeable(unsent, current, openId);
  useWhenOnline(() => answers.offerKept(isAtHand && unsent.hasFailed ? unsent : undefined));
  const canConfirm = !given && (unsent !== undefined || (isOpen && answer !== undefined));

  function confirm() {
    if (!canConfirm || !current) return;
    if (unsent) answers.sendAgain(unsent);
    else if (confirmRef.current) confirmRef.current();
    else answers.post({ activityId: current.activityId, answer: answer ?? '' });
  }

  /**
   * From the last activity back to the track, unless the module's result is about to show. The learner stays where an
   * answer waits to be sent.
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
      const isBehind = !sameId(shownId.current, activityId);
      answers.post({
        activityId,
        answer: result,
        corrected,
        givenAt,
        isBehind,
      });
    },
    onActivityAnswerChange: ({ activityId }, changed) => {
      setWorking({ activityId, answer: changed });
      // A player with a step of its own makes the answer only then: what was kept is out of date.
      const isGiven = isAtHand || sameId(activityId, openId);
      if (isGiven) answers.revise(activityId, confirmRef.current ? undefined : changed);
    },
    onActivitySaveLocation: saved.save,
    getLocation: () => current && saved.beginFrom(current),
    onCoverChange: ({ activityId }, isCovered) => setCoveredBy(isCovered ? activityId : undefined),
    confirmRef,
  };

  return {
    round,
    activities,
    current,
    /** the same for its player, to whom an answer that can still be changed is none yet */
    played: isAtHand ? loaded[currentNumber - 1] : current,
    currentNumber,
    showActivity: (number: number) => {
      if (!given && number !== currentNumber) moveTo(number);
    },
    canConfirm,
    confirm,
    hasUnsent: unsent !== undefined,
    isHeld: heldAt !== undefined,
    isPosting: given !== undefined && !given.feedback,
    /** settles when no answer is on its way any more */
    async answersSent() {
      await uploadsOver(`${round.attemptID}_`);
      await answers.allSent();
    },
    feedback: coveredBy ? undefined : given?.feedback,
    dismissFeedback: answers.dismissFeedback,
    playerProps,
  };
}
