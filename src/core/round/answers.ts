import { isEqual } from 'es-toolkit';
import { isNativeApp } from '../device/nativeShell';
import { isOnline } from '../device/platform';
import { failedResponseOf, isGone, isRefused } from '../http/apiError';
import { addNotificationError, addNotificationWarning, takeNoticesBack } from '../notifications/notices';
import type { FormAnswerMap } from '../questionnaire/answers';
import { isSignedIn } from '../session/isSignedIn';
import { signInAgain } from '../session/signInAgain';
import { requestFailed, requestStarted, requestSucceeded } from '../store/services';
import type { AppThunk } from '../store/store';
import { readDate } from '../time/dates';
import { translateAsync } from '../translation/translate';
import { isAtHand } from './answerClaims';
import { type Rejected, tellRejected } from './answerOutcome';
import { selectCurrentRound } from './currentRound';
import { goTrack } from './leaveRound';
import { refreshRound } from './loads';
import {
  dateAnswer,
  findOfflineAnswer,
  listOfflineAnswers,
  type OfflineAnswer,
  type Owner,
  saveOfflineAnswer,
} from './offlineAnswers';
import { isInPlay, postReport, setCompetitionRoundAnswerOffline } from './postAnswer';
import { reloadStanding } from './reloadStanding';
import { serviceTime } from './serviceTime';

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
  /** a questionnaire's answers; `xmlData` is missing until the service has stored them */
  entries?: FormAnswerMap;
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

/**
 * Tells the learner whether an answer that could not be sent is still on the screen or only on the device.
 */
const tellFailure =
  (error: unknown, answer: OfflineAnswer, isOnDevice: boolean): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isSignedOut = failedResponseOf(error).status === 401;
    const isOnScreen = !isSignedOut && dispatch(isInPlay(answer));
    const notSent = answer.entries ? 'vyx.ui.formnotsaved' : 'vyx.ui.answernotsent';
    const key = isOnDevice && !isOnScreen ? 'vyx.ui.answerwaits' : notSent;
    if (isSignedOut) dispatch(signInAgain());
    dispatch(addNotificationError(await dispatch(translateAsync(key))));
  };

/** Removes the notices about waiting answers once none is left on the device. */
export const takeWaitingBack =
  (owner: Owner): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const left = listOfflineAnswers(owner);
    if (left.every(isAtHand))
      await dispatch(takeNoticesBack(['vyx.ui.answerkept', 'vyx.ui.answerwaits', 'vyx.ui.answersnotsent']));
    if (!left.length) await dispatch(takeNoticesBack(['vyx.ui.answernotsent', 'vyx.ui.formnotsaved']));
  };

/**
 * Tells the learner that an answer does not count, and reloads the module if it has changed or ended. If the
 * module no longer exists or takes no answers of this learner, leads back to the track.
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
      (await dispatch(refreshRound(competitionId)).then(
        () => false,
        (error) => isGone(error) || isRefused(error),
      ));
    await dispatch(tellRejected([rejection], isModuleGone ? () => dispatch(goTrack(competitionId)) : null));
  };

/**
 * Sends an answer. The device keeps a final answer from now on until the service says whether it counts.
 * Reports of progress are not kept, because stored answers are sent as final ones. Rejects if sending
 * fails.
 */
export const setCompetitionRoundAnswer =
  (request: RoundAnswerRequest, givenAt?: number): AppThunk<Promise<'sent' | 'kept' | 'gone'>> =>
  async (dispatch) => {
    const isGivenOffline = isNativeApp() && !isOnline();
    const kept = findOfflineAnswer(request);
    const isSame =
      kept !== undefined && isEqual(kept.entries ?? kept.xmlData, request.entries ?? request.xmlData);
    const answer = { ...(isSame ? kept : dateAnswer(request, givenAt)), isGivenOffline };
    const isOnDevice = request.corrected !== 0 && saveOfflineAnswer(answer);
    if (isGivenOffline && isOnDevice) {
      dispatch(addNotificationWarning(await dispatch(translateAsync('vyx.ui.answerkept'))));
      return 'kept';
    }
    dispatch(requestStarted(ENTITY));
    try {
      const rejection = await (request.corrected === 0
        ? dispatch(postReport(request))
        : dispatch(setCompetitionRoundAnswerOffline(request)));
      dispatch(takeNoticesBack(['vyx.ui.answernotsent', 'vyx.ui.formnotsaved']));
      dispatch(takeWaitingBack(request));
      const isOnScreen = dispatch(isInPlay(request));
      if (rejection) await dispatch(tellRejection(rejection, request, isOnScreen));
      dispatch(requestSucceeded(ENTITY));
      if (!isOnScreen) dispatch(reloadStanding());
      return rejection?.reason === 'gone' ? 'gone' : 'sent';
    } catch (error) {
      dispatch(requestFailed(ENTITY, error));
      if (dispatch(isSignedIn(request))) await dispatch(tellFailure(error, answer, isOnDevice));
      throw error;
    }
  };
