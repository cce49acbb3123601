import { omit } from 'es-toolkit';
import { getGeneralCatchError } from '../errors';
import { failedResponseOf, isGone } from '../http/apiError';
import { apiRequest } from '../http/httpClients';
import { sameId } from '../legacy';
import { NetworkError } from '../loads/loadEntity';
import { isNativeApp } from '../nativeShell';
import { addNotificationError, addNotificationWarning, takeNoticesBack } from '../notices';
import { isOnline } from '../platform';
import { reloadData } from '../reload';
import { signInAgain } from '../session/signInAgain';
import { selectIdentity } from '../store/auth';
import { selectEntity, setEntity } from '../store/entities';
import { requestFailed, requestStarted, requestSucceeded, selectIsFetching } from '../store/services';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';
import { type Rejected, rejectionOf, tellRejected } from './answerOutcome';
import { selectCurrentRound } from './currentRound';
import { goTrack } from './leaveRound';
import { keepRound, refreshRound } from './loads';
import {
  dateAnswer,
  findOfflineAnswer,
  forgetAnswer,
  hasOfflineAnswers,
  type OfflineAnswer,
  type Owner,
  removeOfflineAnswer,
  saveOfflineAnswer,
} from './offlineAnswers';
import type { RoundPayload } from './payload';
import { roundService } from './roundService';
import { isLeftBehind } from './savedLocations';
import { isServiceTimeKnown, noteServiceTime, serviceTime } from './serviceTime';

export interface RoundAnswerRequest {
  customerId: string;
  userId: string | number;
  activityId: string | number;
  attemptId: string | number;
  roundId: string | number;
  competitionId: string | number;
  /** the answer in the activity type's own format; missing where it is answered without one, such as a page to read */
  xmlData?: string;
  /** seconds of the module's time limit used so far */
  time: number;
  /** 1 for a final answer, 0 for a report of progress */
  corrected?: 0 | 1;
  /** false where no time limit can end the try */
  isTimed?: boolean;
  /** the time limit was not used up yet, by the time that ran on this device */
  isInTime?: boolean;
}

const ENTITY = 'competitionRoundAnswer';
/** The service is not told this. */
const KEPT_HERE = ['isTimed', 'isInTime', 'isServiceTime', 'hasFailed'] as const;

/**
 * Posts one answer; resolves with the reason why it does not count, if there is one. The reply is the whole module
 * brought up to date, which is shown only while this attempt is still played: the learner may have opened another
 * module meanwhile.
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

/**
 * The same for one that may arrive only after its try has ended. Given in time, it is sent again as one that was kept,
 * which counts from when it was given: before the end of the try, also where the service's time is not known here. The
 * device forgets it once the service has decided.
 */
const postInTime =
  (answer: OfflineAnswer, isFirstTry = false): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch) => {
    let rejection = await dispatch(postAnswer(isFirstTry ? omit(answer, ['offline', 'answeredAt']) : answer));
    if (rejection?.triedUntil && answer.isInTime) {
      const answeredAt = Math.min(answer.answeredAt, rejection.triedUntil);
      rejection = await dispatch(postAnswer({ ...answer, answeredAt }));
    }
    forgetAnswer(answer);
    return rejection;
  };

/** A kept answer by the service's time: what this device's clock has dated is corrected once, before it is first sent. */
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

/** Sends one kept answer. */
export const setCompetitionRoundAnswerOffline =
  (answer: OfflineAnswer): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch) =>
    dispatch(postInTime({ ...(await dispatch(inServiceTime(answer))), corrected: 1 }));

/** What an answer has unlocked is news also for a learner who has left the module. */
const tellOfAchievements =
  ({ customerId, userId }: RoundAnswerRequest, { ROOT }: RoundPayload): AppThunk =>
  (dispatch, getState) => {
    const identity = selectIdentity(getState());
    const isOwn = identity.customerId === customerId && sameId(identity.userId, userId);
    const ACHIEVEMENTS = ROOT?.ACHIEVEMENTS;
    if (!isOwn || !ACHIEVEMENTS?.ACHIEVEMENT) return;
    // Another module may be in play.
    const { ROOT: current } = selectEntity(getState(), ENTITY);
    dispatch(setEntity(ENTITY, { ROOT: { ...current, ACHIEVEMENTS } }));
  };

/** Whether the learner still has the try before them to which an answer belongs. */
const isInPlay =
  ({ attemptId }: RoundAnswerRequest): AppThunk<boolean> =>
  (_, getState) =>
    sameId(selectCurrentRound(getState()).attemptID, attemptId);

/** Modules, points, places and coins: those of an environment, then those of the home. */
const STANDING = [
  ...(['competitionTracks', 'userCompetition', 'userRelated'] as const),
  ...(['userCompetitions', 'tracks__homemain', 'generalRankingUser', 'generalRanking'] as const),
];

/** Brings them up to date where they show already: an answer has come in behind them. */
export const reloadStanding = (): AppThunk => (dispatch, getState) => {
  for (const key of STANDING) dispatch(reloadData(key));
  // The module in play has the service's reply; one that is just being opened may not.
  if (selectIsFetching(getState(), 'competitionRound')) dispatch(reloadData('competitionRound'));
};

/**
 * Keeps an answer that failed, and tells the learner where it is: still before them, or on the device alone when they
 * have left the module meanwhile or their session has ended.
 */
const tellFailure =
  (error: unknown, answer: OfflineAnswer): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isSignedOut = failedResponseOf(error).status === 401;
    const isOnScreen = !isSignedOut && dispatch(isInPlay(answer));
    // A report of progress would come back as a final answer.
    const isKept = answer.corrected !== 0 && saveOfflineAnswer({ ...answer, hasFailed: true });
    const key = isKept && !isOnScreen ? 'vyx.ui.answerwaits' : 'vyx.ui.answernotsent';
    if (isSignedOut) dispatch(signInAgain());
    dispatch(addNotificationError(await dispatch(translateAsync(key))));
  };

const WAITING = ['vyx.ui.answerkept', 'vyx.ui.answerwaits', 'vyx.ui.answersnotsent'];

/** Once no answer waits on the device any more, no notice says so. */
export const takeWaitingBack =
  (owner: Owner, open?: RoundAnswerRequest): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!hasOfflineAnswers(owner, open)) await dispatch(takeNoticesBack(WAITING));
    if (!hasOfflineAnswers(owner)) await dispatch(takeNoticesBack(['vyx.ui.answernotsent']));
  };

/** Says that an answer does not count. What was deleted goes from the module in play, too, or the learner from there. */
const tellRejection =
  (
    rejection: Rejected,
    { competitionId }: RoundAnswerRequest,
    isOnScreen: boolean,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isModuleGone =
      rejection.reason === 'gone' &&
      isOnScreen &&
      (await dispatch(refreshRound(competitionId)).then(() => false, isGone));
    await dispatch(tellRejected([rejection], isModuleGone ? () => dispatch(goTrack(competitionId)) : null));
  };

/**
 * Sends an answer, or keeps it on the device while the mobile shell has no network. One that waits here already, and has
 * not changed since, counts from when it was given. Rejects when the answer is not through, so that it stays with the
 * learner.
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
      if (await dispatch(isLeftBehind(answer))) {
        removeOfflineAnswer(answer);
        await dispatch(refreshRound(answer.competitionId)).catch(getGeneralCatchError);
        dispatch(requestSucceeded(ENTITY));
        return 'gone';
      }
      if (isUnchanged) given = await dispatch(inServiceTime(given));
      const rejection = await dispatch(postInTime(given, !isUnchanged));
      // The answer is through: trying again is no longer needed.
      dispatch(takeNoticesBack(['vyx.ui.answernotsent']));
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
