import { omit, pick } from 'es-toolkit';
import { isNativeApp } from '../device/nativeShell';
import { isOnline } from '../device/platform';
import { gotNoResponse, isGone, isRefused, NetworkError } from '../http/apiError';
import { apiRequest } from '../http/httpClients';
import { sameId } from '../legacy';
import { logFailure } from '../log';
import { storeFormAnswers } from '../questionnaire/storeFormAnswers';
import { isSignedIn } from '../session/isSignedIn';
import { selectEntity, setEntity } from '../store/entities';
import type { AppThunk } from '../store/store';
import { readDate } from '../time/dates';
import { oneByOne } from '../time/oneByOne';
import { type Place, whileClaimed } from './answerClaims';
import { readAnswerDraft, typedIn } from './answerDrafts';
import { type Rejected, rejectionOf, tellRejected } from './answerOutcome';
import type { RoundAnswerRequest } from './answers';
import { selectCurrentRound } from './currentRound';
import { findRejection } from './findRejection';
import { keepRound, refreshRound } from './loads';
import { findOfflineAnswer, forgetAnswer, type OfflineAnswer, saveOfflineAnswer } from './offlineAnswers';
import type { RoundPayload } from './payload';
import { roundService } from './roundService';
import { isServiceTimeKnown, noteServiceTime, serviceTime } from './serviceTime';

const ENTITY = 'competitionRoundAnswer';
/** Fields of a stored answer that the service receives. The others stay on the device. */
const SENT = [
  ...(['customerId', 'userId', 'activityId', 'attemptId', 'roundId', 'competitionId'] as const),
  ...(['xmlData', 'time', 'corrected', 'offline', 'answeredAt'] as const),
] as const;

/**
 * Posts one answer, and returns the reason if it does not count. The service's reply updates the module in
 * the store, unless the learner has left that module.
 */
const postAnswer =
  (
    answer: RoundAnswerRequest & Partial<OfflineAnswer>,
    timeout?: number,
  ): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch, getState) => {
    if (!isOnline()) throw new NetworkError();
    // Somebody else may have signed in since. Their session must not send the answer.
    if (!dispatch(isSignedIn(answer))) throw new Error('The learner has signed out.');
    const request = {
      url: '/setAnswers.aspx',
      writes: true,
      timeout,
      params: {
        ...pick(answer, SENT),
        xmlData: answer.xmlData || undefined,
        returnFormat: 'json',
        isRunningInApp: isNativeApp(),
      },
    };
    const reply = await roundService<RoundPayload>(request, getState).catch(async (error) => {
      if (isGone(error)) return { reason: 'gone' } as const;
      // A firewall may have refused the answer. The service may still count it after the attempt's end.
      const rejection = isRefused(error) && (await dispatch(findRejection(answer, timeout, roundService)));
      if (!rejection || rejection.reason === 'tooLate') throw error;
      return rejection;
    });
    if ('reason' in reply) return reply;
    const { data } = reply;
    if (!data?.ROOT?.ROUND) throw new Error('The service did not take the answer.');
    dispatch(keepRound(answer.competitionId, data));
    if (dispatch(isInPlay(answer))) dispatch(setEntity(ENTITY, data));
    else dispatch(tellOfAchievements(answer, data));
    return answer.corrected === 0 ? undefined : rejectionOf(answer, data);
  };

/** Older answers are sent with the time at which they were given. */
const FRESH_MS = 10_000;

function isFresh({ answeredAt, isServiceTime }: OfflineAnswer): boolean {
  const now = isServiceTime ? serviceTime().getTime() : Date.now();
  return Math.abs(now - answeredAt) < FRESH_MS;
}

/** Longer than an answer needs to reach the service. */
const ON_THE_WAY_MS = 2 * 60_000;

/** Whether an answer was given before its module's end date, but may reach the service only after it. */
function mayArriveLate({ endDate = '', answeredAt, isServiceTime }: OfflineAnswer): boolean {
  const end = readDate(endDate).getTime();
  const isNear = answeredAt < end && end - serviceTime().getTime() < ON_THE_WAY_MS;
  return isNear && isServiceTime === true;
}

/**
 * Converts the time of a stored answer from this device's clock, which may be wrong, to the service's clock.
 */
const inServiceTime =
  (answer: OfflineAnswer, timeout?: number): AppThunk<Promise<OfflineAnswer>> =>
  async (_, getState) => {
    if (answer.isServiceTime) return answer;
    if (!isServiceTimeKnown()) {
      const url = `/${answer.customerId}/users/${answer.userId}/related`;
      noteServiceTime((await apiRequest({ url, timeout }, getState)).headers);
    }
    if (!isServiceTimeKnown()) return answer;
    const answeredAt = Math.round(answer.answeredAt + serviceTime().getTime() - Date.now());
    const corrected = { ...answer, answeredAt, isServiceTime: true };
    saveOfflineAnswer(corrected);
    return corrected;
  };

/**
 * Posts an answer, with its time if it may come late. If the attempt has ended on the service's clock, but
 * the learner answered in time, posts the answer again with the time at which it was given.
 */
const postInTime =
  (given: OfflineAnswer, timeout?: number): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch) => {
    const isUndated = isFresh(given) && !mayArriveLate(given);
    const answer = isUndated ? given : await dispatch(inServiceTime(given, timeout));
    const first = isUndated ? omit(answer, ['offline', 'answeredAt']) : answer;
    const rejection = await dispatch(postAnswer(first, timeout));
    if (!rejection?.triedUntil || !answer.isInTime) return rejection;
    const answeredAt = Math.min(answer.answeredAt, rejection.triedUntil);
    return dispatch(postAnswer({ ...answer, answeredAt }, timeout));
  };

/**
 * Stores a questionnaire's answers before it is handed in, which a later try must not do again: the service
 * may have received the questionnaire although its reply was lost.
 */
const postWithEntries =
  (answer: OfflineAnswer, timeout?: number): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch) => {
    if (!answer.entries || answer.xmlData !== undefined) return dispatch(postInTime(answer, timeout));
    const outcome = await dispatch(storeFormAnswers(answer, answer.entries, timeout));
    if ('reason' in outcome) {
      if (dispatch(isInPlay(answer))) dispatch(refreshRound(answer.competitionId)).catch(logFailure);
      return outcome;
    }
    const complete = { ...answer, xmlData: outcome.text };
    saveOfflineAnswer(complete);
    if (outcome.lost) dispatch(tellRejected([{ reason: 'questionGone', typed: outcome.lost }]));
    return dispatch(postInTime(complete, timeout));
  };

/** Sends one request after the other, because a late reply must not replace newer data of the module. */
const inTurn = oneByOne();

/** Sends a report of progress. */
export const postReport =
  (report: RoundAnswerRequest): AppThunk<Promise<undefined>> =>
  (dispatch) =>
    inTurn(async () => void (await dispatch(postAnswer(report))));

/** Sends an answer that the device keeps, and returns the reason if it does not count. */
export const setCompetitionRoundAnswerOffline =
  (place: Place, timeout?: number): AppThunk<Promise<Rejected | undefined>> =>
  (dispatch) =>
    whileClaimed(place, () =>
      inTurn(async () => {
        const answer = findOfflineAnswer(place);
        // Another tab may have sent the answer in the meantime.
        if (!answer) return;
        const sending = dispatch(postWithEntries({ ...answer, corrected: 1 }, timeout));
        const rejection = await sending.catch((error) => {
          const kept = findOfflineAnswer(place);
          if (kept && !gotNoResponse(error)) saveOfflineAnswer({ ...kept, hasError: true });
          throw error;
        });
        const typed = answer.isTyped ? answer.xmlData : typedIn(answer.entries ?? readAnswerDraft(answer));
        forgetAnswer(answer, { counts: !rejection });
        return rejection && { ...rejection, typed };
      }),
    );

/** Shows achievements even when the learner has left the module before the reply came. */
const tellOfAchievements =
  (answer: RoundAnswerRequest, { ROOT }: RoundPayload): AppThunk =>
  (dispatch, getState) => {
    const ACHIEVEMENTS = ROOT?.ACHIEVEMENTS;
    if (!dispatch(isSignedIn(answer)) || !ACHIEVEMENTS?.ACHIEVEMENT) return;
    // The store may hold another module by now, so only its achievements are replaced.
    const { ROOT: current } = selectEntity(getState(), ENTITY);
    dispatch(setEntity(ENTITY, { ROOT: { ...current, ACHIEVEMENTS } }));
  };

/** Whether the learner still plays the attempt that an answer belongs to. */
export const isInPlay =
  ({ attemptId }: RoundAnswerRequest): AppThunk<boolean> =>
  (_, getState) =>
    sameId(selectCurrentRound(getState()).attemptID, attemptId);
