import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import { isTrue } from '~/core/legacy';
import { reportError } from '~/core/log';
import { addNotificationSuccess } from '~/core/notifications/notices';
import type { FormAnswerMap } from '~/core/questionnaire/answers';
import { isAtHand, sendingOf, setAnswerAtHand } from '~/core/round/answerClaims';
import { type RoundAnswerRequest, setCompetitionRoundAnswer } from '~/core/round/answers';
import { selectCurrentActivities } from '~/core/round/currentRound';
import { findOfflineAnswer } from '~/core/round/offlineAnswers';
import type { Round } from '~/core/round/payload';
import { findActivity } from '~/core/round/selectors';
import { sendOfflineAnswers } from '~/core/round/sendOfflineAnswers';
import { hasTimer, selectEndOfTry } from '~/core/round/timeLimit';
import { selectIdentity } from '~/core/store/auth';
import { type AppStore, useAppSelector } from '~/core/store/store';
import { selectUi } from '~/core/store/ui';
import { runningTime } from '~/core/time/runningTime';
import { useTranslate } from '~/core/translation/translate';
import { ACTIVITY_TYPES } from './activityPlayers';
import { type Feedback, feedbackOf } from './feedback';

/** An answer that is being sent, or whose feedback is being read. */
interface GivenAnswer {
  activityId: string;
  feedback?: Feedback;
}

interface PostOptions {
  /** The learner has already moved on to another activity, and stays there. */
  isBehind?: boolean;
  /** When the answer was given, in milliseconds since 1970. */
  givenAt?: number;
}

/** Seconds used of the time limit; 0 without a running clock. */
const timeSpent = ({ limitTime }: Partial<Round>, timeLeft: number | null) =>
  timeLeft === null ? 0 : Number(limitTime) - timeLeft;

/**
 * Sends answers, each only once. Calls `onAnswered` when the service has an answer and its feedback was read.
 * After a failure, the learner can send the answer again.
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
  useEffect(() => () => setAnswerAtHand(), []);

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
   * Makes the request from the module on the screen. When people leave the module, a video or a course may
   * still send its result, but the store is already empty.
   */
  const requestFor = (
    activityId: string,
    answer: string | FormAnswerMap,
    corrected: 0 | 1 = 1,
    givenAt = runningTime(),
  ): RoundAnswerRequest => ({
    ...identity,
    activityId,
    attemptId: round.attemptID ?? 0,
    roundId: round.roundId ?? 0,
    competitionId,
    time: timeSpent(round, selectUi(getState()).roundTimeLeft),
    corrected,
    isTimed: hasTimer(round),
    isInTime: hasTimer(round) && selectEndOfTry(getState(), round) > givenAt,
    isTyped: typeOf(activityId)?.isTyped,
    endDate: round.endDate,
    ...(typeof answer === 'string' ? { xmlData: answer || undefined } : { entries: answer }),
  });

  /**
   * Shows what came of an answer. After one that only reports progress, the learner stays at the activity.
   */
  function showOutcome(activityId: string, isReport: boolean) {
    const newest = newestOf(activityId);
    const isDone = isTrue(newest.isDone);
    const thanks = typeOf(activityId)?.thanks;
    if (thanks && isDone) dispatch(addNotificationSuccess(t(thanks)));
    const feedback = feedbackOf(newest);
    if (feedback) setGiven({ activityId, feedback });
    else if (isReport && !isDone) setGiven(undefined);
    else goOn(activityId);
  }

  /** Sends an answer. The learner stays at its activity until then, unless they have moved on before. */
  async function post(request: RoundAnswerRequest, { isBehind = false, givenAt }: PostOptions = {}) {
    const activityId = String(request.activityId);
    if (isTrue(newestOf(activityId).isDone)) return;
    const kept = findOfflineAnswer(request);
    const sending = sendingOf(request);
    if (sending && kept?.xmlData !== request.xmlData) {
      // A game may report another result while one is being sent. The new one counts if sending fails.
      sending.catch(() => post(request, { isBehind, givenAt }));
      return;
    }
    // An answer from an earlier visit may be on its way. The learner then waits for its outcome here, and it
    // is only sent again if that fails.
    if (sending && (isBehind || isAtHand(request))) return;
    if (!isBehind) {
      if (!kept) setAnswerAtHand(request);
      setGiven({ activityId });
    }
    try {
      const outcome = await dispatch(setCompetitionRoundAnswer(request, givenAt));
      // A module ends only with all its answers, so those that still wait are sent, too.
      if (outcome === 'sent') dispatch(sendOfflineAnswers());
      if (isBehind) return;
      // The activity has been deleted, and the next activity has taken its place. Going on would skip the
      // next one.
      if (outcome === 'gone') setGiven(undefined);
      else showOutcome(activityId, request.corrected === 0);
    } catch (error) {
      // A notice has reported the failure, and the learner can send the answer again.
      if (!isBehind) setGiven(undefined);
      reportError(`Ocorreu um erro para finalizar a atividade Error: ${error}`, { activityId });
    }
  }

  return { given, requestFor, post, dismissFeedback: () => given && goOn(given.activityId) };
}
