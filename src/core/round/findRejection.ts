import { isGone, isRefused } from '../http/apiError';
import { apiRequest, type Service } from '../http/httpClients';
import { isTrue, sameId } from '../legacy';
import type { AppThunk } from '../store/store';
import { nameOf, type Rejected } from './answerOutcome';
import type { AttemptIds } from './attemptRecords';
import { lookAtRound } from './loads';
import { selectRound, selectRoundPayloadActivity } from './selectors';

export interface AnswerIds extends Required<AttemptIds> {
  /** whether a time limit can end the attempt */
  isTimed?: boolean;
}

/**
 * Finds out why an activity takes no answer any more: the learner has answered it on another device, it was
 * deleted, the learner no longer takes part in the track, or the attempt is over. With a time limit, answers
 * given in time still count after the end.
 */
export const findRejection =
  (ids: AnswerIds, timeout?: number, service?: Service): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch, getState) => {
    const { customerId, userId, competitionId, roundId, attemptId, activityId, isTimed } = ids;
    const look = lookAtRound([customerId, userId, competitionId, roundId, attemptId], timeout, service);
    const newest = await dispatch(look).catch(async (error) => {
      if (isGone(error)) return;
      if (!isRefused(error)) throw error;
      // A firewall may refuse everything. The service lets every signed-in person read this summary.
      await apiRequest({ url: `/${customerId}/users/${userId}/related`, timeout }, getState);
    });
    if (!newest) return { reason: 'gone' };
    const activity = selectRoundPayloadActivity(newest, activityId);
    const name = nameOf(activity);
    const { attemptID, status } = selectRound(newest);
    const isSameTry = sameId(attemptID, attemptId);
    if (isSameTry && isTrue(activity.isDone)) return { reason: 'notFirst', name };
    if (!isSameTry || status === 'done') return isTimed ? undefined : { reason: 'tooLate', name };
    return activity.activityId ? undefined : { reason: 'gone' };
  };
