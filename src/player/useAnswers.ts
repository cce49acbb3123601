import { omit } from 'es-toolkit';
import { useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { reportError } from '~/core/errors';
import { isTrue, sameId } from '~/core/legacy';
import { addNotificationSuccess } from '~/core/notices';
import { keepOnDevice, type RoundAnswerRequest, setCompetitionRoundAnswer } from '~/core/round/answers';
import { selectCurrentActivities } from '~/core/round/currentRound';
import { offerOfflineAnswers } from '~/core/round/offerOfflineAnswers';
import { type OfflineAnswer, removeOfflineAnswer } from '~/core/round/offlineAnswers';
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

/** The answer that failed last, while the learner is still at its activity. */
interface UnsentAnswer {
  request: RoundAnswerRequest;
  /** The player came to it by itself. Otherwise the learner still has it before them, and may change it. */
  isReported: boolean;
  /** also while it is sent again */
  hasFailed?: boolean;
}

interface Completion {
  activityId: string;
  answer: string | (() => Promise<string>);
  corrected?: 0 | 1;
  isReported?: boolean;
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
  const [unsent, setUnsent] = useState<UnsentAnswer>();
  const isPosting = useRef(false);
  const lastPost = useRef<Promise<unknown>>(Promise.resolve());

  /** One after the other, so that a late reply never replaces a newer state of the module. */
  function inTurn<Outcome>(send: () => Promise<Outcome>) {
    const post = lastPost.current.then(send);
    lastPost.current = post.catch(() => undefined);
    return post;
  }

  /** A module ends only with all of its answers. One that failed here stays with the learner, who may be changing it. */
  const offerKept = (open = unsent?.request) => void inTurn(() => dispatch(offerOfflineAnswers(open)));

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
      setUnsent(undefined);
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
      setUnsent((before) => before && { ...before, hasFailed: true });
      reportFailure(activityId, error);
    } finally {
      isPosting.current = false;
    }
  }

  /** A player has come to more while its answer is on the way: that is what waits, should this post fail. */
  function supersede(activityId: string, xmlData: string) {
    setUnsent((before) =>
      before && sameId(before.request.activityId, activityId)
        ? { ...before, request: { ...before.request, xmlData } }
        : before,
    );
  }

  // The ids are those of the module that is drawn: a player that completes when it is left finds the store empty.
  function post(completion: Completion) {
    const { activityId, answer, corrected = 1, isReported = false, isBehind = false } = completion;
    const { givenAt = runningTime() } = completion;
    if (isPosting.current && isReported && !isBehind) supersede(activityId, String(answer));
    const send = async () => {
      const request = {
        ...identity,
        activityId,
        attemptId: round.attemptID ?? 0,
        roundId: round.roundId ?? 0,
        competitionId,
        time: timeSpent(round, selectUi(getState()).roundTimeLeft),
        corrected,
        isTimed: hasTimer(round),
        isInTime: hasTimer(round) && selectEndOfTry(getState(), round) > givenAt,
        xmlData: typeof answer === 'string' ? answer : await answer(),
      };
      if (!isBehind) setUnsent({ request, isReported });
      return dispatch(setCompetitionRoundAnswer(request, givenAt));
    };
    // A course can be run a second time in the window that the learner left open.
    const sendOnce = async () => !isTrue(newestOf(activityId).isDone) && send();
    if (isBehind) return inTurn(sendOnce).catch((error) => reportFailure(activityId, error));
    return holdFor(activityId, send, corrected === 0);
  }

  /**
   * The learner goes on working at an answer that failed, or that the device has `kept` since an earlier visit: it has to
   * keep the newest.
   */
  function revise(activityId: string, answer: string | undefined, kept?: OfflineAnswer) {
    const isUnsent = unsent && !unsent.isReported && sameId(unsent.request.activityId, activityId);
    const isChanged = kept !== undefined && kept.xmlData !== answer;
    if (!isUnsent && !isChanged) return;
    const request = isChanged ? omit(kept, ['offline', 'answeredAt']) : unsent!.request;
    if (isChanged) setUnsent({ request, isReported: false, hasFailed: true });
    if (answer === undefined) removeOfflineAnswer(request);
    else keepOnDevice({ ...request, xmlData: answer, hasFailed: true });
  }

  return {
    given,
    unsent,
    post,
    offerKept,
    allSent: () => lastPost.current,
    /** sends an answer as it was given */
    sendAgain: (request: RoundAnswerRequest) =>
      holdFor(String(request.activityId), () => dispatch(setCompetitionRoundAnswer(request))),
    revise,
    forgetUnsent: () => setUnsent(undefined),
    dismissFeedback: () => given && goOn(given.activityId),
  };
}
