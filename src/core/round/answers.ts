import { failedResponseOf, isGone } from '../http/apiError';
import { sameId } from '../legacy';
import { NetworkError } from '../loads/loadEntity';
import { isNativeApp } from '../nativeShell';
import { addNotificationError, addNotificationWarning, takeNoticesBack } from '../notices';
import { isOnline } from '../platform';
import { reloadData } from '../reload';
import { runningTime } from '../runningTime';
import { signInAgain } from '../session/signInAgain';
import { selectIdentity } from '../store/auth';
import { selectEntity, setEntity } from '../store/entities';
import { requestFailed, requestStarted, requestSucceeded, selectIsFetching } from '../store/services';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';
import { keepAnswerDraft } from './answerDrafts';
import { type Rejected, rejectionOf, tellRejected } from './answerOutcome';
import { selectCurrentRound } from './currentRound';
import { goTrack } from './leaveRound';
import { keepRound, refreshRound } from './loads';
import {
  hasOfflineAnswers,
  type OfflineAnswer,
  type Owner,
  removeOfflineAnswer,
  saveOfflineAnswer,
} from './offlineAnswers';
import type { RoundPayload } from './payload';
import { roundService } from './roundService';

export interface RoundAnswerRequest {
  customerId: string;
  userId: string | number;
  activityId: string | number;
  attemptId: string | number;
  roundId: string | number;
  competitionId: string | number;
  /** the answer in the activity type's own format */
  xmlData: string;
  /** seconds of the module's time limit used so far */
  time: number;
  /** 1 for a final answer, 0 for a report of progress */
  corrected?: 0 | 1;
  /** false where no time limit can end the try; the service is not told */
  isTimed?: boolean;
  /** the time limit was not used up yet, by the time that ran on this device; nor is it told this */
  isInTime?: boolean;
}

const ENTITY = 'competitionRoundAnswer';

/** What the device has of an answer, once the service has it. */
function forgetAnswer(answer: RoundAnswerRequest) {
  removeOfflineAnswer(answer);
  keepAnswerDraft(answer, undefined);
}

/**
 * Posts one answer; resolves with why it does not count, unless it does. The reply is the whole module brought up to
 * date, for whoever is still playing this attempt: the learner may have opened another module meanwhile.
 */
const postAnswer =
  (answer: RoundAnswerRequest | OfflineAnswer): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch, getState) => {
    if (!isOnline()) throw new NetworkError();
    const { isTimed, isInTime, hasFailed, ...sent }: RoundAnswerRequest & Partial<OfflineAnswer> = answer;
    const request = {
      url: '/setAnswers.aspx',
      writes: true,
      params: { ...sent, returnFormat: 'json', isRunningInApp: isNativeApp() },
    };
    const reply = await roundService<RoundPayload>(request, getState).catch((error) => {
      if (!isGone(error)) throw error;
    });
    if (!reply) {
      forgetAnswer(answer);
      return { reason: 'gone' };
    }
    const { data } = reply;
    if (!data?.ROOT?.ROUND) throw new Error('The service did not take the answer.');
    dispatch(keepRound(answer.competitionId, data));
    if (dispatch(isInPlay(answer))) dispatch(setEntity(ENTITY, data));
    else dispatch(tellOfAchievements(answer, data));
    forgetAnswer(answer);
    return answer.corrected === 0 ? undefined : rejectionOf(answer, data);
  };

/**
 * The same for one that may arrive only after its try has ended. Given in time, it is sent again as one that was kept,
 * which counts from when it was given: before the end of the try, also where this device's time of day is wrong.
 */
const postInTime =
  (answer: RoundAnswerRequest, answeredAt: number): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch) => {
    const rejection = await dispatch(postAnswer(answer));
    if (!rejection?.triedUntil || !answer.isInTime) return rejection;
    const given = Math.min(answeredAt, rejection.triedUntil);
    return dispatch(postAnswer({ ...answer, offline: true, answeredAt: given }));
  };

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

/** False where the device has no room left. */
export function keepOnDevice(answer: RoundAnswerRequest & Partial<OfflineAnswer>): boolean {
  try {
    saveOfflineAnswer(answer);
    return true;
  } catch (error) {
    console.error('Não foi possível salvar sua resposta offline', error);
    return false;
  }
}

/**
 * Keeps an answer that failed, and tells the learner where it is: still before them, or on the device alone when they
 * have left the module meanwhile or their session has ended.
 */
const tellFailure =
  (error: unknown, answer: RoundAnswerRequest & { answeredAt: number }): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isSignedOut = failedResponseOf(error).status === 401;
    const isOnScreen = !isSignedOut && dispatch(isInPlay(answer));
    // A report of progress would come back as a final answer.
    const isKept = answer.corrected !== 0 && keepOnDevice({ ...answer, hasFailed: true });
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
 * Sends an answer, or keeps it on the device while the mobile shell has no network. Rejects when it could do neither,
 * so that the answer stays with the learner.
 */
export const setCompetitionRoundAnswer =
  (answer: RoundAnswerRequest, givenAt = runningTime()): AppThunk<Promise<'sent' | 'kept' | 'gone'>> =>
  async (dispatch) => {
    const answeredAt = Math.round(Date.now() + givenAt - runningTime());
    const given = { answeredAt, ...answer };
    if (isNativeApp() && !isOnline() && keepOnDevice({ ...given, hasFailed: false })) {
      dispatch(addNotificationWarning(await dispatch(translateAsync('vyx.ui.answerkept'))));
      return 'kept';
    }
    dispatch(requestStarted(ENTITY));
    try {
      const rejection = await dispatch(postInTime(answer, answeredAt));
      // Nobody needs to try again.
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

/** Sends one kept answer. */
export const setCompetitionRoundAnswerOffline = (answer: OfflineAnswer) =>
  postInTime({ ...answer, corrected: 1 }, answer.answeredAt);
