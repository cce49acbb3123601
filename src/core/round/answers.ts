import { omit } from 'es-toolkit';
import { isNativeApp } from '../device/nativeShell';
import { isOnline } from '../device/platform';
import { failedResponseOf, isGone } from '../http/apiError';
import { apiRequest } from '../http/httpClients';
import { sameId } from '../legacy';
import { addNotificationError, addNotificationWarning, takeNoticesBack } from '../notifications/notices';
import { NetworkError } from '../requests/loadEntity';
import { reloadData } from '../requests/reload';
import { signInAgain } from '../session/signInAgain';
import { selectIdentity } from '../store/auth';
import { selectEntity, setEntity } from '../store/entities';
import { requestFailed, requestStarted, requestSucceeded, selectIsFetching } from '../store/services';
import type { AppThunk } from '../store/store';
import { readDate } from '../time/dates';
import { translateAsync } from '../translation/translate';
import { readAnswerDraft, typedIn } from './answerDrafts';
import { type Rejected, rejectionOf, tellRejected } from './answerOutcome';
import { selectCurrentRound } from './currentRound';
import { goTrack } from './leaveRound';
import { keepRound, refreshRound } from './loads';
import {
  dateAnswer,
  findOfflineAnswer,
  forgetAnswer,
  hasOfflineAnswers,
  keepWhile,
  type OfflineAnswer,
  type Owner,
  type Place,
  saveOfflineAnswer,
} from './offlineAnswers';
import type { RoundPayload } from './payload';
import { roundService } from './roundService';
import { isServiceTimeKnown, noteServiceTime, serviceTime } from './serviceTime';

export interface RoundAnswerRequest {
  customerId: string;
  userId: string | number;
  activityId: string | number;
  attemptId: string | number;
  roundId: string | number;
  competitionId: string | number;
  /**
   * the answer in the activity type's own format; missing for activities without one, such as a page to read
   */
  xmlData?: string;
  /** seconds of the module's time limit used so far */
  time: number;
  /** 1 for a final answer, 0 for a report of progress */
  corrected?: 0 | 1;
  /** false where no time limit can end the attempt */
  isTimed?: boolean;
  /** whether the learner answered before the time was up, as measured on this device */
  isInTime?: boolean;
  /** whether `xmlData` is a text that the learner has typed */
  isTyped?: boolean;
  /** end of the module's period, as the service writes it */
  endDate?: string;
}

const ENTITY = 'competitionRoundAnswer';
/** Fields that stay on the device and are not sent to the service. */
const KEPT_HERE = [
  'isTimed',
  'isInTime',
  'isTyped',
  'endDate',
  'isServiceTime',
  'hasFailed',
  'isBeingSent',
] as const;

/**
 * Posts one answer, and returns the reason if it does not count. The service's reply updates the module in
 * the store, unless the learner has left that module.
 */
const postAnswer =
  (answer: RoundAnswerRequest & Partial<OfflineAnswer>): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch, getState) => {
    if (!isOnline()) throw new NetworkError();
    const request = {
      url: '/setAnswers.aspx',
      writes: true,
      params: { ...omit(answer, KEPT_HERE), returnFormat: 'json', isRunningInApp: isNativeApp() },
    };
    const reply = await roundService<RoundPayload>(request, getState).catch((error) => {
      if (!isGone(error)) throw error;
    });
    if (!reply) return { reason: 'gone' };
    const { data } = reply;
    if (!data?.ROOT?.ROUND) throw new Error('The service did not take the answer.');
    dispatch(keepRound(answer.competitionId, data));
    if (dispatch(isInPlay(answer))) dispatch(setEntity(ENTITY, data));
    else dispatch(tellOfAchievements(answer, data));
    return answer.corrected === 0 ? undefined : rejectionOf(answer, data);
  };

/** Longer than an answer needs to reach the service. */
const ON_THE_WAY_MS = 2 * 60_000;

/** Whether an answer was given before its module's end date, but may reach the service only after it. */
function mayArriveLate({ endDate = '', answeredAt, isServiceTime, corrected }: OfflineAnswer): boolean {
  const end = readDate(endDate).getTime();
  const isNear = answeredAt < end && end - serviceTime().getTime() < ON_THE_WAY_MS;
  return isNear && isServiceTime === true && corrected !== 0;
}

/**
 * Posts an answer. If the attempt has ended on the service's clock, but the learner answered in time, posts
 * the answer again with the time at which it was given.
 */
const postInTime =
  (answer: OfflineAnswer, isFirstTry = false): AppThunk<Promise<Rejected | undefined>> =>
  (dispatch) =>
    keepWhile(answer, async () => {
      const isUndated = isFirstTry && !mayArriveLate(answer);
      const first = isUndated ? omit(answer, ['offline', 'answeredAt']) : answer;
      let rejection = await dispatch(postAnswer(first));
      if (rejection?.triedUntil && answer.isInTime) {
        const answeredAt = Math.min(answer.answeredAt, rejection.triedUntil);
        rejection = await dispatch(postAnswer({ ...answer, answeredAt }));
      }
      forgetAnswer(answer, { counts: !rejection });
      const typed = answer.isTyped ? answer.xmlData : typedIn(readAnswerDraft(answer));
      return rejection && { ...rejection, typed };
    });

/**
 * Converts the time of a stored answer from this device's clock, which may be wrong, to the service's clock.
 */
const inServiceTime =
  (answer: OfflineAnswer): AppThunk<Promise<OfflineAnswer>> =>
  async (_, getState) => {
    if (answer.isServiceTime) return answer;
    if (!isServiceTimeKnown()) {
      const url = `/${answer.customerId}/users/${answer.userId}/related`;
      noteServiceTime((await apiRequest({ url }, getState)).headers);
    }
    if (!isServiceTimeKnown()) return answer;
    const answeredAt = Math.round(answer.answeredAt + serviceTime().getTime() - Date.now());
    const corrected = { ...answer, answeredAt, isServiceTime: true };
    saveOfflineAnswer(corrected);
    return corrected;
  };

export const setCompetitionRoundAnswerOffline =
  (answer: OfflineAnswer): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch) =>
    dispatch(postInTime({ ...(await dispatch(inServiceTime(answer))), corrected: 1 }));

/** Shows achievements even when the learner has left the module before the reply came. */
const tellOfAchievements =
  ({ customerId, userId }: RoundAnswerRequest, { ROOT }: RoundPayload): AppThunk =>
  (dispatch, getState) => {
    const identity = selectIdentity(getState());
    const isOwn = identity.customerId === customerId && sameId(identity.userId, userId);
    const ACHIEVEMENTS = ROOT?.ACHIEVEMENTS;
    if (!isOwn || !ACHIEVEMENTS?.ACHIEVEMENT) return;
    // The store may hold another module by now, so only its achievements are replaced.
    const { ROOT: current } = selectEntity(getState(), ENTITY);
    dispatch(setEntity(ENTITY, { ROOT: { ...current, ACHIEVEMENTS } }));
  };

/** Whether the learner still plays the attempt that an answer belongs to. */
const isInPlay =
  ({ attemptId }: RoundAnswerRequest): AppThunk<boolean> =>
  (_, getState) =>
    sameId(selectCurrentRound(getState()).attemptID, attemptId);

/**
 * Names of the data with progress, points, ranks and coins: in the first row those of an environment, in the
 * second those of the home page.
 */
const STANDING = [
  ...(['competitionTracks', 'userCompetition', 'userRelated'] as const),
  ...(['userCompetitions', 'tracks__homemain', 'generalRankingUser', 'generalRanking'] as const),
];

/** Reloads progress and points on the current page after an answer was sent in the background. */
export const reloadStanding = (): AppThunk => (dispatch, getState) => {
  for (const key of STANDING) dispatch(reloadData(key));
  // A module that is still loading may arrive without the new answer. An open module already has it from the
  // service's reply.
  if (selectIsFetching(getState(), 'competitionRound')) dispatch(reloadData('competitionRound'));
};

/**
 * Stores an answer that could not be sent, and tells the learner whether it is still on the screen or only on
 * the device.
 */
const tellFailure =
  (error: unknown, answer: OfflineAnswer): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isSignedOut = failedResponseOf(error).status === 401;
    const isOnScreen = !isSignedOut && dispatch(isInPlay(answer));
    // Reports of progress are not stored, because stored answers are always sent as final ones.
    const isKept = answer.corrected !== 0 && saveOfflineAnswer({ ...answer, hasFailed: true });
    const key = isKept && !isOnScreen ? 'vyx.ui.answerwaits' : 'vyx.ui.answernotsent';
    if (isSignedOut) dispatch(signInAgain());
    dispatch(addNotificationError(await dispatch(translateAsync(key))));
  };

const WAITING = ['vyx.ui.answerkept', 'vyx.ui.answerwaits', 'vyx.ui.answersnotsent'];

/** Removes the notices about waiting answers once none is left on the device. */
export const takeWaitingBack =
  (owner: Owner, others?: Place[]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!hasOfflineAnswers(owner, others)) await dispatch(takeNoticesBack(WAITING));
    if (!hasOfflineAnswers(owner)) await dispatch(takeNoticesBack(['vyx.ui.answernotsent']));
  };

/**
 * Tells the learner that an answer does not count, and reloads the module if it has changed or ended. If the
 * module no longer exists, leads back to the track.
 */
const tellRejection =
  (
    rejection: Rejected,
    { competitionId }: RoundAnswerRequest,
    isOnScreen: boolean,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const hasEnded = readDate(selectCurrentRound(getState()).endDate ?? '') <= serviceTime();
    const isModuleGone =
      (rejection.reason === 'gone' || hasEnded) &&
      isOnScreen &&
      (await dispatch(refreshRound(competitionId)).then(() => false, isGone));
    await dispatch(tellRejected([rejection], isModuleGone ? () => dispatch(goTrack(competitionId)) : null));
  };

/**
 * Sends an answer, or keeps it on the device while the mobile app is offline. Rejects if sending fails, so
 * that the player keeps what was entered.
 */
export const setCompetitionRoundAnswer =
  (answer: RoundAnswerRequest, givenAt?: number): AppThunk<Promise<'sent' | 'kept' | 'gone'>> =>
  async (dispatch) => {
    const kept = findOfflineAnswer(answer);
    const isUnchanged = kept !== undefined && kept.xmlData === answer.xmlData;
    let given = isUnchanged ? kept : dateAnswer(answer, givenAt);
    if (isNativeApp() && !isOnline() && saveOfflineAnswer({ ...given, hasFailed: false })) {
      dispatch(addNotificationWarning(await dispatch(translateAsync('vyx.ui.answerkept'))));
      return 'kept';
    }
    dispatch(requestStarted(ENTITY));
    try {
      if (isUnchanged) given = await dispatch(inServiceTime(given));
      const rejection = await dispatch(postInTime(given, !isUnchanged));
      dispatch(takeNoticesBack(['vyx.ui.answernotsent', 'vyx.ui.formnotsaved']));
      dispatch(takeWaitingBack(answer));
      const isOnScreen = dispatch(isInPlay(answer));
      if (rejection) await dispatch(tellRejection(rejection, answer, isOnScreen));
      dispatch(requestSucceeded(ENTITY));
      if (!isOnScreen) dispatch(reloadStanding());
      return rejection?.reason === 'gone' ? 'gone' : 'sent';
    } catch (error) {
      dispatch(requestFailed(ENTITY, error));
      await dispatch(tellFailure(error, given));
      throw error;
    }
  };
