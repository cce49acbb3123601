import { isNativeApp } from '../device/nativeShell';
import { isOnline } from '../device/platform';
import { gotNoResponse } from '../http/apiError';
import { alertClosed, ask } from '../notifications/ask';
import { addNotificationError, addNotificationSuccess } from '../notifications/notices';
import { isSignedIn } from '../session/isSignedIn';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { within } from '../time/within';
import { translateAsync } from '../translation/translate';
import { answerKey, ifUnclaimed, isAtHand, type Place, sendingOf } from './answerClaims';
import { type Rejected, tellRejected } from './answerOutcome';
import { takeWaitingBack } from './answers';
import {
  findOfflineAnswer,
  listOfflineAnswers,
  type OfflineAnswer,
  type Owner,
  removeOfflineAnswer,
  saveOfflineAnswer,
} from './offlineAnswers';
import { setCompetitionRoundAnswerOffline } from './postAnswer';
import { reloadStanding } from './reloadStanding';
import { sendLastLocation } from './savedLocations';
import { holdTries } from './tryRequest';

/** Time limit of each request, shorter than that of a page's requests. */
const PATIENCE_MS = 15_000;

const isTimed = (answer: OfflineAnswer) => answer.isTimed !== false;

/**
 * Asks people whether to send what they answered offline in the mobile app. Resolves with false if these
 * answers stay on the device, because people have closed the question without a choice.
 */
const decide =
  (answers: OfflineAnswer[]): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    if (!answers.length) return true;
    // The question must not take the place of a message, such as about an answer that does not count. Answers
    // with a time limit can't wait.
    if (!answers.some(isTimed)) await dispatch(alertClosed());
    const message = await dispatch(translateAsync('vyx.ui.offlineanswers'));
    const choice = await dispatch(
      ask<'send' | 'drop'>((answer) => ({
        message,
        onConfirm: answer('send'),
        onDismiss: answer('drop'),
        onEscape: () => {},
      })),
    );
    if (choice === 'drop') for (const answer of answers) removeOfflineAnswer(answer);
    return choice === 'send';
  };

const listGivenOffline = (owner: Owner) =>
  listOfflineAnswers(owner).filter(({ isGivenOffline }) => isGivenOffline);

const isAmong = (answers: OfflineAnswer[], place: Place) =>
  answers.some((answer) => answerKey(answer) === answerKey(place));

/** The result of sending all waiting answers once. */
interface Outcome {
  sent: number;
  rejected: Rejected[];
  hasFailed: boolean;
}

/**
 * Sends one answer after the other, except the one that the learner has at hand and those that other tabs
 * send. Stops at the first without a response, which comes last in the next run.
 */
const sendAll =
  (owner: Owner, asked: OfflineAnswer[], decided: Promise<boolean>): AppThunk<Promise<Outcome>> =>
  async (dispatch) => {
    const outcome: Outcome = { sent: 0, rejected: [], hasFailed: false };
    const tried = new Set<string>();
    const wanted = (await decided) ? asked : [];
    const findNext = () =>
      listOfflineAnswers(owner).find(
        (answer) =>
          !tried.has(answerKey(answer)) &&
          !isAtHand(answer) &&
          (!answer.isGivenOffline || isAmong(wanted, answer)),
      );
    for (let next = findNext(); next && isOnline() && dispatch(isSignedIn(next)); next = findNext()) {
      const answer = next;
      tried.add(answerKey(answer));
      // The page may be sending an answer already that the learner has just confirmed.
      const sending = sendingOf(answer);
      const send = async () => {
        await within(PATIENCE_MS, dispatch(sendLastLocation(answer)));
        return dispatch(setCompetitionRoundAnswerOffline(answer, PATIENCE_MS));
      };
      try {
        const rejection = await (sending ? sending.then(() => undefined) : ifUnclaimed(answer, send));
        if (rejection) outcome.rejected.push(rejection);
        if (!sending && !findOfflineAnswer(answer)) outcome.sent += 1;
      } catch (error) {
        outcome.hasFailed ||= !sending;
        if (!gotNoResponse(error)) continue;
        const kept = findOfflineAnswer(answer);
        if (kept) saveOfflineAnswer(kept);
        break;
      }
    }
    return outcome;
  };

let running: Promise<Outcome> | undefined;

/**
 * Sends the answers that the device keeps, and tells people what became of them. A further try says nothing if
 * it fails. It does not begin while people have to decide about answers that they gave offline, or while an
 * alert is open, whose place another alert would take.
 */
export const sendOfflineAnswers =
  ({ isFurtherTry = false } = {}): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const owner = selectIdentity(getState());
    if (running) return void (await running);
    if (!isOnline() || listOfflineAnswers(owner).every(isAtHand)) return;
    const asked = listGivenOffline(owner);
    if (isFurtherTry && (asked.length || getState().ui.alert)) return;
    const decided = dispatch(decide(asked));
    running = dispatch(sendAll(owner, asked, decided)).finally(() => {
      running = undefined;
    });
    holdTries({ decided, over: running });
    const { sent, rejected, hasFailed } = await running;
    // The answers of the person who has signed in meanwhile have waited for this run.
    if (!dispatch(isSignedIn(owner))) return dispatch(sendOfflineAnswers());
    if (sent) dispatch(reloadStanding());
    await dispatch(takeWaitingBack(owner));
    // People who have answered offline decide again the next time.
    const notSent = isNativeApp() ? 'vyx.ui.answersnotsent' : 'vyx.ui.answerwaits';
    if (hasFailed && !isFurtherTry) dispatch(addNotificationError(await dispatch(translateAsync(notSent))));
    else if (sent && !hasFailed && !rejected.length)
      dispatch(addNotificationSuccess(await dispatch(translateAsync('vyx.ui.answerssent'))));
    // Told all at once, because each alert takes the place of the one before.
    await dispatch(tellRejected(rejected));
    // People have not yet decided about answers that they gave offline during the run.
    if (!listGivenOffline(owner).every((answer) => isAmong(asked, answer)))
      await dispatch(sendOfflineAnswers());
  };
