import { isOnline } from '../device/platform';
import { sameId } from '../legacy';
import { alertClosed, ask } from '../notifications/ask';
import { addNotificationError, addNotificationSuccess } from '../notifications/notices';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';
import { type Rejected, tellRejected } from './answerOutcome';
import {
  type RoundAnswerRequest,
  reloadStanding,
  setCompetitionRoundAnswerOffline,
  takeWaitingBack,
} from './answers';
import { selectCurrentRound } from './currentRound';
import { loadActivityAsync, refreshRound } from './loads';
import {
  clearOfflineAnswers,
  findUnderWay,
  hasOfflineAnswers,
  listOfflineAnswers,
  type OfflineAnswer,
  type Owner,
  type Place,
  saveOfflineAnswer,
} from './offlineAnswers';
import { holdTries } from './tryRequest';

/**
 * Sends all answers that this person gave offline, in the order in which they were given. Returns those that
 * don't count. Answers that fail stay on the device.
 */
export const sendOfflineAnswers =
  (owner: Owner, others?: Place[]): AppThunk<Promise<Rejected[]>> =>
  async (dispatch) => {
    const rejected: Rejected[] = [];
    for (const answer of listOfflineAnswers(owner, others)) {
      const rejection = await dispatch(setCompetitionRoundAnswerOffline(answer)).catch(() => undefined);
      if (rejection) rejected.push(rejection);
    }
    dispatch(reloadStanding());
    dispatch(takeWaitingBack(owner, others));
    if (hasOfflineAnswers(owner, others)) {
      dispatch(addNotificationError(await dispatch(translateAsync('vyx.ui.answersnotsent'))));
    } else if (rejected.length === 0) {
      dispatch(addNotificationSuccess(await dispatch(translateAsync('vyx.ui.answerssent'))));
    }
    return rejected;
  };

/**
 * Asks people whether to send their answers, and returns those that were sent but don't count. Answers that a
 * page was sending as it closed are first sent again without a question, because people have confirmed them.
 */
const askToSend =
  (owner: Owner, others?: Place[]): AppThunk<Promise<Rejected[]>> =>
  async (dispatch) => {
    const kept = listOfflineAnswers(owner, others);
    if (kept.every((answer) => answer.isBeingSent)) {
      for (const answer of kept) saveOfflineAnswer({ ...answer, isBeingSent: false });
      return dispatch(sendOfflineAnswers(owner, others));
    }
    const hasFailed = kept.some((answer) => answer.hasFailed);
    const message = await dispatch(
      translateAsync(hasFailed ? 'vyx.ui.unsentanswers' : 'vyx.ui.offlineanswers'),
    );
    const choice = await dispatch(
      ask<'send' | 'drop'>((answer) => ({
        message,
        answers: hasFailed ? { confirm: 'vyx.ui.sendanswers', dismiss: 'vyx.ui.discardanswers' } : undefined,
        onConfirm: answer('send'),
        onDismiss: answer('drop'),
        onEscape: () => {},
      })),
    );
    if (choice === 'send') return dispatch(sendOfflineAnswers(owner, others));
    // Deletes the answers only if people press the button for it. After Escape, people are asked again later.
    if (choice === 'drop') clearOfflineAnswers(owner, others);
    return [];
  };

/**
 * Reloads the module of a stored answer. This removes the answer from the device if the service has it, because
 * only the reply was lost. Once the learner's next attempt has begun, the service no longer shows the answers of
 * the earlier one, so sends the answer again: it counts only once.
 */
const lookForStored =
  (answer: OfflineAnswer): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch, getState) => {
    const { attemptID } = selectCurrentRound(getState());
    if (sameId(answer.attemptId, attemptID))
      await dispatch(refreshRound(answer.competitionId, (newest) => sameId(newest.attemptID, attemptID)));
    else if (!(await dispatch(loadActivityAsync(answer))))
      return dispatch(setCompetitionRoundAnswerOffline(answer));
  };

let asking: Promise<void> | undefined;

/**
 * Asks people whether to send the answers stored on the device. Leaves out answers that are being sent, and
 * `open`, a failed answer that they can send again with a button on the screen.
 */
export const offerOfflineAnswers =
  (open?: RoundAnswerRequest): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const owner = selectIdentity(getState());
    const atHand = open ? [open] : [];
    const kept = listOfflineAnswers(owner, atHand);
    const isTimed = kept.some((answer) => answer.isTimed !== false);
    const decide = async () => {
      const others = [...atHand, ...(await findUnderWay(kept))];
      const answers = isTimed ? [] : listOfflineAnswers(owner, others);
      const looks = answers.map((answer) => dispatch(lookForStored(answer)).catch(() => undefined));
      const rejected = (await Promise.all(looks)).filter((one) => one !== undefined);
      const isLeft = () => hasOfflineAnswers(selectIdentity(getState()), others);
      // The question must not take the place of a message, such as about an answer that does not count. Answers
      // with a time limit can't wait.
      if (isLeft() && !isTimed) await dispatch(alertClosed());
      if (isLeft()) rejected.push(...(await dispatch(askToSend(owner, others))));
      else await dispatch(takeWaitingBack(owner, others));
      // Told all at once, because each alert takes the place of the one before.
      await dispatch(tellRejected(rejected));
    };
    if (!asking && isOnline() && kept.length > 0) {
      asking = decide().finally(() => {
        asking = undefined;
      });
      if (isTimed) holdTries(asking);
    }
    await asking;
  };
