import { ask } from '../ask';
import { sameId } from '../legacy';
import { addNotificationError, addNotificationSuccess } from '../notices';
import { isOnline } from '../platform';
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
  hasOfflineAnswers,
  listOfflineAnswers,
  type OfflineAnswer,
  type Owner,
} from './offlineAnswers';
import type { Round } from './payload';
import { holdTries } from './tryRequest';

/**
 * Sends every answer that this person gave offline, in the order they were given, and tells what has become of them;
 * those that fail stay for the next time.
 */
export const sendOfflineAnswers =
  (owner: Owner, open?: RoundAnswerRequest): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const rejected: Rejected[] = [];
    for (const answer of listOfflineAnswers(owner, open)) {
      const rejection = await dispatch(setCompetitionRoundAnswerOffline(answer)).catch(() => undefined);
      if (rejection) rejected.push(rejection);
    }
    dispatch(reloadStanding());
    dispatch(takeWaitingBack(owner, open));
    if (hasOfflineAnswers(owner, open)) {
      dispatch(addNotificationError(await dispatch(translateAsync('vyx.ui.answersnotsent'))));
    } else if (rejected.length === 0) {
      dispatch(addNotificationSuccess(await dispatch(translateAsync('vyx.ui.answerssent'))));
    }
    await dispatch(tellRejected(rejected));
  };

const askToSend =
  (owner: Owner, open?: RoundAnswerRequest): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const message = await dispatch(translateAsync('vyx.ui.offlineanswers'));
    const choice = await dispatch(
      ask<'send' | 'drop'>((answer) => ({
        message,
        onConfirm: answer('send'),
        onDismiss: answer('drop'),
        onEscape: () => {},
      })),
    );
    if (choice === 'send') await dispatch(sendOfflineAnswers(owner, open));
    // Only a clear "no" throws answers away. Without an answer the question comes again.
    if (choice === 'drop') clearOfflineAnswers(owner, open);
  };

/** Forgets the answers that the service has stored without a word. The module in play shows them as done from then on. */
const lookForStored =
  (kept: OfflineAnswer[]): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { attemptID } = selectCurrentRound(getState());
    const isThisTry = (newest: Round) => sameId(newest.attemptID, attemptID);
    const look = (answer: OfflineAnswer): AppThunk<Promise<unknown>> =>
      sameId(answer.attemptId, attemptID)
        ? refreshRound(answer.competitionId, isThisTry)
        : loadActivityAsync(answer);
    return Promise.allSettled(kept.map((answer) => dispatch(look(answer))));
  };

let asking: Promise<void> | undefined;

/**
 * With a network and a session again, people decide about the answers that the device kept meanwhile. Where time can
 * end the try to which those belong, nothing is asked for until then that would notice it. `open` is an answer that
 * failed and that the learner still has before them, perhaps to change it: it has a button of its own.
 */
export const offerOfflineAnswers =
  (open?: RoundAnswerRequest): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const owner = selectIdentity(getState());
    const kept = listOfflineAnswers(owner, open);
    const isTimed = kept.some((answer) => answer.isTimed !== false);
    const decide = async () => {
      if (!isTimed) await dispatch(lookForStored(kept));
      if (hasOfflineAnswers(selectIdentity(getState()), open)) await dispatch(askToSend(owner, open));
      else await dispatch(takeWaitingBack(owner, open));
    };
    if (!asking && isOnline() && kept.length > 0) {
      asking = decide().finally(() => {
        asking = undefined;
      });
      if (isTimed) holdTries(asking);
    }
    await asking;
  };
