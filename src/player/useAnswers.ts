import { useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { reportError } from '~/core/errors';
import { isTrue } from '~/core/legacy';
import { addNotificationSuccess } from '~/core/notices';
import { type RoundAnswerRequest, setCompetitionRoundAnswer } from '~/core/round/answers';
import { selectCurrentActivities } from '~/core/round/currentRound';
import { offerOfflineAnswers } from '~/core/round/offerOfflineAnswers';
import {
  dateAnswer,
  findOfflineAnswer,
  removeOfflineAnswer,
  saveOfflineAnswer,
} from '~/core/round/offlineAnswers';
import type { Round } from '~/core/round/payload';
import { findActivity } from '~/core/round/selectors';
import { hasTimer, selectEndOfTry } from '~/core/round/timeLimit';
import { runningTime } from '~/core/runningTime';
import { selectIdentity } from '~/core/store/auth';
import { type AppStore, useAppSelector } from '~/core/store/store';
import { selectUi } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { type Feedback, feedbackOf } from './feedback';
import { ACTIVITY_TYPES } from './players';

/** An answer on its way, and then what is said to it. */
interface GivenAnswer {
  activityId: string;
  feedback?: Feedback;
}

interface Completion {
  activityId: string;
  /** an empty text is no answer, and none is sent; what a function gives is sent as it is */
  answer: string | (() => Promise<string>);
  corrected?: 0 | 1;
  /** the learner has gone on to another activity, and stays there */
  isBehind?: boolean;
  /** as `runningTime` */
  givenAt?: number;
}

/** Seconds of the time limit used so far; 0 while no clock runs. */
const timeSpent = ({ limitTime }: Partial<Round>, timeLeft: number | null) =>
  timeLeft === null ? 0 : Number(limitTime) - timeLeft;

/**
 * Posts answers, one at a time and each once. `onAnswered` is called when an answer is safe, with the service or on
 * the device, and its feedback has been read. An answer that could not be posted stays with the learner.
 */
export function useAnswers(
  competitionId: string,
  round: Partial<Round>,
  onAnswered: (activityId: string) => void,
) {
  const { dispatch, getState } = useStore() as AppStore;
  const t = useTranslate();
  const identity = useAppSelector(selectIdentity);
  const [given, setGiven] = useState<GivenAnswer>();
  /** the activity at which the learner has given an answer, and still is */
  const [openId, setOpenId] = useState<string>();
  const isPosting = useRef(false);
  /** what became of the answer on its way since: that is what waits, should the post fail */
  const changeSince = useRef<() => void>(undefined);
  const lastPost = useRef<Promise<unknown>>(Promise.resolve());

  /** One after the other, so that a late reply never replaces a newer state of the module. */
  function inTurn<Outcome>(send: () => Promise<Outcome>) {
    const post = lastPost.current.then(send);
    lastPost.current = post.catch(() => undefined);
    return post;
  }

  /** A module ends only with all of its answers. The `open` one stays with the learner, who may be changing it. */
  const offerKept = (open?: RoundAnswerRequest) => void inTurn(() => dispatch(offerOfflineAnswers(open)));

  const reportFailure = (activityId: string, error: unknown) =>
    reportError(`Ocorreu um erro para finalizar a atividade Error: ${error}`, { activityId });

  function goOn(activityId: string) {
    setGiven(undefined);
    onAnswered(activityId);
  }

  const newestOf = (activityId: string) => findActivity(selectCurrentActivities(getState()), activityId);

  /** Runs one post, with the screen held at its activity; a report of progress leaves the learner there. */
  async function holdFor(
    activityId: string,
    send: () => Promise<'sent' | 'kept' | 'gone'>,
    isReport = false,
  ) {
    const newest = () => newestOf(activityId);
    if (isPosting.current || isTrue(newest().isDone)) return;
    isPosting.current = true;
    setGiven({ activityId });
    try {
      const outcome = await inTurn(send);
      // Another activity has taken its place.
      if (outcome === 'gone') return setGiven(undefined);
      if (outcome === 'sent') offerKept();
      const { type, isDone } = newest();
      const thanks = type && ACTIVITY_TYPES[type]?.thanks;
      if (thanks && isTrue(isDone)) dispatch(addNotificationSuccess(t(thanks)));
      const feedback = feedbackOf(newest());
      if (feedback) setGiven({ activityId, feedback });
      else if (isReport && !isTrue(newest().isDone)) setGiven(undefined);
      else goOn(activityId);
    } catch (error) {
      // A notice has told the learner, and the answer is still there to be sent again.
      setGiven(undefined);
      isPosting.current = false;
      changeSince.current?.();
      reportFailure(activityId, error);
    } finally {
      isPosting.current = false;
      changeSince.current = undefined;
    }
  }

  // The ids are those of the module that is drawn: a player that completes when it is left finds the store empty.
  const requestFor = (
    activityId: string,
    xmlData: string | undefined,
    givenAt = runningTime(),
  ): RoundAnswerRequest => ({
    ...identity,
    activityId,
    attemptId: round.attemptID ?? 0,
    roundId: round.roundId ?? 0,
    competitionId,
    time: timeSpent(round, selectUi(getState()).roundTimeLeft),
    corrected: 1,
    isTimed: hasTimer(round),
    isInTime: hasTimer(round) && selectEndOfTry(getState(), round) > givenAt,
    xmlData,
  });

  function post({
    activityId,
    answer,
    corrected = 1,
    isBehind = false,
    givenAt = runningTime(),
  }: Completion) {
    const send = async () => {
      const xmlData = typeof answer === 'string' ? answer || undefined : await answer();
      const request = { ...requestFor(activityId, xmlData, givenAt), corrected };
      return dispatch(setCompetitionRoundAnswer(request, givenAt));
    };
    // A course can be run a second time in the window that the learner left open.
    const sendOnce = async () => !isTrue(newestOf(activityId).isDone) && send();
    if (isBehind) return inTurn(sendOnce).catch((error) => reportFailure(activityId, error));
    if (isPosting.current && typeof answer === 'string') return revise(activityId, answer);
    setOpenId(activityId);
    return holdFor(activityId, send, corrected === 0);
  }

  /**
   * The learner goes on working at an answer that waits to be sent, or its player has come to more: the newest waits
   * then, and counts from now. Undefined while there is none.
   */
  function revise(activityId: string, answer: string | undefined) {
    if (isPosting.current) {
      changeSince.current = () => revise(activityId, answer);
      return;
    }
    if (isTrue(newestOf(activityId).isDone)) return;
    const request = requestFor(activityId, answer || undefined);
    const kept = findOfflineAnswer(request);
    if (answer === undefined) removeOfflineAnswer(request);
    else if (!kept || kept.xmlData !== request.xmlData)
      saveOfflineAnswer({ ...dateAnswer(request), hasFailed: true });
  }

  return {
    given,
    openId,
    post,
    offerKept,
    allSent: () => lastPost.current,
    /** sends an answer as it was given */
    sendAgain: (request: RoundAnswerRequest) =>
      holdFor(String(request.activityId), () => dispatch(setCompetitionRoundAnswer(request))),
    revise,
    leaveActivity: () => setOpenId(undefined),
    dismissFeedback: () => given && goOn(given.activityId),
  };
}
