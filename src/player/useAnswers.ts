import { useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { isTrue } from '~/core/legacy';
import { reportError } from '~/core/log';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { type RoundAnswerRequest, setCompetitionRoundAnswer } from '~/core/round/answers';
import { selectCurrentActivities } from '~/core/round/currentRound';
import { offerOfflineAnswers } from '~/core/round/offerOfflineAnswers';
import {
  dateAnswer,
  findOfflineAnswer,
  keepWhile,
  removeOfflineAnswer,
  saveOfflineAnswer,
} from '~/core/round/offlineAnswers';
import type { Round } from '~/core/round/payload';
import { findActivity } from '~/core/round/selectors';
import { hasTimer, selectEndOfTry } from '~/core/round/timeLimit';
import { selectIdentity } from '~/core/store/auth';
import { type AppStore, useAppSelector } from '~/core/store/store';
import { selectUi } from '~/core/store/ui';
import { oneByOne } from '~/core/time/oneByOne';
import { runningTime } from '~/core/time/runningTime';
import { useTranslate } from '~/core/translation/translate';
import { ACTIVITY_TYPES } from './activityPlayers';
import { type Feedback, feedbackOf } from './feedback';

/** An answer that is being sent, or whose feedback is being read. */
interface GivenAnswer {
  activityId: string;
  feedback?: Feedback;
}

interface Completion {
  activityId: string;
  /**
   * The learner's answer, or a function that returns the answer when it is sent. An empty text is left out of
   * the request.
   */
  answer: string | (() => Promise<string>);
  corrected?: 0 | 1;
  /** The learner has already moved on to another activity, and stays there. */
  isBehind?: boolean;
  /** When the answer was given, in milliseconds since 1970. */
  givenAt?: number;
}

/** Seconds used of the time limit; 0 without a running clock. */
const timeSpent = ({ limitTime }: Partial<Round>, timeLeft: number | null) =>
  timeLeft === null ? 0 : Number(limitTime) - timeLeft;

/**
 * Sends answers one at a time, each only once. Calls `onAnswered` when an answer is stored and its feedback
 * was read. After a failure, the learner can send the answer again.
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
  /** The activity that the learner has answered and not left yet. */
  const [openId, setOpenId] = useState<string>();
  const isPosting = useRef(false);
  /**
   * If an answer fails to send, replaces the answer kept on the device by what the learner has changed
   * meanwhile.
   */
  const changeSince = useRef<() => void>(undefined);
  /** Sends one request after the other, because a late reply must not replace newer data of the module. */
  const [inTurn] = useState(oneByOne);

  /**
   * Sends answers that wait on the device, because a module ends only with all answers. The answer in `open`
   * is left out, because the learner may still change it.
   */
  const offerKept = (open?: RoundAnswerRequest) => void inTurn(() => dispatch(offerOfflineAnswers(open)));

  const reportFailure = (activityId: string, error: unknown) =>
    reportError(`Ocorreu um erro para finalizar a atividade Error: ${error}`, { activityId });

  function goOn(activityId: string) {
    setGiven(undefined);
    onAnswered(activityId);
  }

  const newestOf = (activityId: string) => findActivity(selectCurrentActivities(getState()), activityId);

  function typeOf(activityId: string) {
    const { type } = newestOf(activityId);
    return type && ACTIVITY_TYPES[type];
  }

  /**
   * Keeps the learner at an activity until its answer is sent. After an answer that only reports progress,
   * the learner stays there.
   */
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
      const outcome = await send();
      // The activity has been deleted, and the next activity has taken its place. Going on would skip the
      // next one.
      if (outcome === 'gone') return setGiven(undefined);
      if (outcome === 'sent') offerKept();
      const thanks = typeOf(activityId)?.thanks;
      if (thanks && isTrue(newest().isDone)) dispatch(addNotificationSuccess(t(thanks)));
      const feedback = feedbackOf(newest());
      if (feedback) setGiven({ activityId, feedback });
      else if (isReport && !isTrue(newest().isDone)) setGiven(undefined);
      else goOn(activityId);
    } catch (error) {
      // A notice has reported the failure, and the learner can send the answer again.
      setGiven(undefined);
      isPosting.current = false;
      changeSince.current?.();
      reportFailure(activityId, error);
    } finally {
      isPosting.current = false;
      changeSince.current = undefined;
    }
  }

  // Takes the ids from the module on the screen. When people leave the module, a video or a course may still
  // send its result, but the store is already empty.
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
    isTyped: typeOf(activityId)?.isTyped,
    endDate: round.endDate,
    xmlData,
  });

  function post({
    activityId,
    answer,
    corrected = 1,
    isBehind = false,
    givenAt = runningTime(),
  }: Completion) {
    const requestWith = (xmlData: string) => ({
      ...requestFor(activityId, xmlData || undefined, givenAt),
      corrected,
    });
    const send = async () => {
      const xmlData = typeof answer === 'string' ? answer : await answer();
      return dispatch(setCompetitionRoundAnswer(requestWith(xmlData), givenAt));
    };
    // Sends the answer only once, because a course can be completed again in the window that the learner left
    // open.
    const sendOnce = async () => !isTrue(newestOf(activityId).isDone) && send();
    const keepInTurn = <Outcome>(act: () => Promise<Outcome>) =>
      typeof answer === 'string'
        ? keepWhile(dateAnswer(requestWith(answer), givenAt), () => inTurn(act))
        : inTurn(act);
    if (isBehind) return keepInTurn(sendOnce).catch((error) => reportFailure(activityId, error));
    if (isPosting.current && typeof answer === 'string') return revise(activityId, answer);
    setOpenId(activityId);
    return holdFor(activityId, () => keepInTurn(send), corrected === 0);
  }

  /**
   * Replaces a failed answer on the device by the learner's newest one, with the current time. If `answer` is
   * undefined, the failed answer is removed.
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
    requestFor,
    post,
    offerKept,
    allSent: () => inTurn(async () => undefined),
    /** Sends an answer that waits on the device, without changes. */
    sendAgain: (request: RoundAnswerRequest) =>
      holdFor(String(request.activityId), () => inTurn(() => dispatch(setCompetitionRoundAnswer(request)))),
    revise,
    leaveActivity: () => setOpenId(undefined),
    dismissFeedback: () => given && goOn(given.activityId),
  };
}
