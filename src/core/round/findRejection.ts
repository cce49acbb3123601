import { isGone } from '../http/apiError';
import type { Service } from '../http/httpClients';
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
 * deleted, or its attempt is over. With a time limit, answers given in time still count after the end.
 */
export const findRejection =
  (ids: AnswerIds, timeout?: number, service?: Service): AppThunk<Promise<Rejected | undefined>> =>
  async (dispatch) => {
    const { customerId, userId, competitionId, roundId, attemptId, activityId, isTimed } = ids;
    const look = lookAtRound([customerId, userId, competitionId, roundId, attemptId], timeout, service);
    const newest = await dispatch(look).catch((error) => {
      if (!isGone(error)) throw error;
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
