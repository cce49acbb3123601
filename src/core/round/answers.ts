import { failedResponseOf } from '../http/apiError';
import { PATIENCE_MS, webServiceRequest } from '../http/httpClients';
import { sameId } from '../legacy';
import { NetworkError } from '../loads/loadEntity';
import { isNativeApp } from '../nativeShell';
import { addNotificationError, addNotificationSuccess, addNotificationWarning } from '../notices';
import { isOnline } from '../platform';
import { reloadData } from '../reload';
import { signInAgain } from '../session/signInAgain';
import { selectIdentity } from '../store/auth';
import { selectEntity, setEntity } from '../store/entities';
import { requestFailed, requestStarted, requestSucceeded, selectIsFetching } from '../store/services';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';
import { selectCurrentRound } from './currentRound';
import { keepRound } from './loads';
import {
  listOfflineAnswers,
  type OfflineAnswer,
  removeOfflineAnswer,
  saveOfflineAnswer,
} from './offlineAnswers';
import type { RoundPayload } from './payload';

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
}

const ENTITY = 'competitionRoundAnswer';

/**
 * Posts one answer. The reply is the whole module brought up to date, for whoever is still playing this attempt:
 * the learner may have opened another module meanwhile.
 */
const postAnswer =
  (answer: RoundAnswerRequest | OfflineAnswer): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!isOnline()) throw new NetworkError();
    const { data } = await webServiceRequest<RoundPayload>(
      {
        url: '/setAnswers.aspx',
        writes: true,
        params: { ...answer, returnFormat: 'json', isRunningInApp: isNativeApp() },
        timeout: PATIENCE_MS,
      },
      getState,
    );
    if (!data?.ROOT?.ROUND) throw new Error('The service did not take the answer.');
    dispatch(keepRound(answer.competitionId, data));
    if (dispatch(isInPlay(answer))) dispatch(setEntity(ENTITY, data));
    else dispatch(tellOfAchievements(answer, data));
    removeOfflineAnswer(answer);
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

/** Brings modules, points and coins up to date where they show already: an answer has come in behind them. */
const reloadStanding = (): AppThunk => (dispatch, getState) => {
  for (const key of ['competitionTracks', 'userCompetition', 'userRelated'] as const)
    dispatch(reloadData(key));
  // The module in play has the service's reply; one that is just being opened may not.
  if (selectIsFetching(getState(), 'competitionRound')) dispatch(reloadData('competitionRound'));
};

/** False where the device has no room left. */
export function keepOnDevice(answer: RoundAnswerRequest): boolean {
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
  (error: unknown, answer: RoundAnswerRequest): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isSignedOut = failedResponseOf(error).status === 401;
    const isOnScreen = !isSignedOut && dispatch(isInPlay(answer));
    // A report of progress would come back as a final answer.
    const isKept = answer.corrected !== 0 && keepOnDevice(answer);
    const key = isKept && !isOnScreen ? 'vyx.ui.answerwaits' : 'vyx.ui.answernotsent';
    if (isSignedOut) dispatch(signInAgain());
    dispatch(addNotificationError(await dispatch(translateAsync(key))));
  };

/**
 * Sends an answer, or keeps it on the device while the mobile shell has no network. Rejects when it could do neither,
 * so that the answer stays with the learner.
 */
export const setCompetitionRoundAnswer =
  (answer: RoundAnswerRequest): AppThunk<Promise<'sent' | 'kept'>> =>
  async (dispatch) => {
    if (isNativeApp() && !isOnline() && keepOnDevice(answer)) {
      dispatch(addNotificationWarning(await dispatch(translateAsync('vyx.ui.answerkept'))));
      return 'kept';
    }
    dispatch(requestStarted(ENTITY));
    try {
      await dispatch(postAnswer(answer));
      dispatch(requestSucceeded(ENTITY));
      if (!dispatch(isInPlay(answer))) dispatch(reloadStanding());
      return 'sent';
    } catch (error) {
      dispatch(requestFailed(ENTITY, error));
      await dispatch(tellFailure(error, answer));
      throw error;
    }
  };

/** Sends one kept answer. */
export const setCompetitionRoundAnswerOffline = (answer: OfflineAnswer) =>
  postAnswer({ ...answer, corrected: 1 });

/**
 * Sends every answer that the signed-in person gave offline, in the order they were given; those that fail stay for
 * the next time.
 */
export const sendOfflineAnswers =
  (owner: Pick<RoundAnswerRequest, 'customerId' | 'userId'>): AppThunk<Promise<void>> =>
  async (dispatch) => {
    for (const answer of listOfflineAnswers(owner)) {
      await dispatch(setCompetitionRoundAnswerOffline(answer)).catch(() => undefined);
    }
    dispatch(reloadStanding());
    const isAllSent = listOfflineAnswers(owner).length === 0;
    const message = await dispatch(
      translateAsync(isAllSent ? 'vyx.ui.answerssent' : 'vyx.ui.answersnotsent'),
    );
    dispatch(isAllSent ? addNotificationSuccess(message) : addNotificationError(message));
  };
