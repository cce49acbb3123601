import { sameId } from '~/core/legacy';
import { isReloadRoundAttempt } from '~/core/requests/reload';
import { save } from '~/core/requests/saves';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectResults } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import { postRoundActivitiesAsync } from '../rounds/activities/roundActivityLinks';
import { deleteAttemptsAsync } from '../rounds/attempts/attempts';
import { postOrPutRoundNotRecurrentAsync, queryRound } from '../rounds/roundRecords';
import { kindInEditor, roundRow } from '../rounds/roundRow';
import { selectRelationships } from './activities';
import type { ActivityValues } from './activityValues';

const CLEAR_ATTEMPTS = 'vyx.admin.activityFormReopenAttempts.clearAttempts';
const DELETE_OWN_ATTEMPT = 'vyx.admin.onActivitySaved.MessageAlert';

const nothing = async () => undefined;

/**
 * Translation keys of the questions that administrators are asked before a save, such as whether to clear
 * learners' attempts.
 */
export function offersOf({ reopen_attempts }: ActivityValues, { state, address }: SaveContext): string[] {
  // Administrators who opened the form from a module have tried that module themselves. Their attempt still
  // shows the old activity, so offer to delete it.
  const showsOwnAttempt =
    address.roundId && address.attemptId && isReloadRoundAttempt(state, address.attemptId);
  return [...(reopen_attempts ? [CLEAR_ATTEMPTS] : []), ...(showsOwnAttempt ? [DELETE_OWN_ATTEMPT] : [])];
}

/** Whether people have chosen in the form to clear learners' attempts, but declined when asked again. */
export const keepsAttempts = (
  { reopen_attempts }: ActivityValues,
  { accepted }: Pick<SaveContext, 'accepted'>,
) => reopen_attempts === true && !accepted.includes(CLEAR_ATTEMPTS);

/**
 * Turns a module into an ordinary one, not one for goals, thanks or feedback. Keeps its other values as the
 * service has them now.
 */
const makePlain =
  (customerId: string, roundId: number): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { result } = await dispatch(queryRound(kindInEditor(getState()), customerId, roundId));
    if (result) await dispatch(postOrPutRoundNotRecurrentAsync({ ...result, customerId }, { silent: true }));
  };

/**
 * Turns an empty module into an ordinary one before its first activity is added: it may have been made for
 * goals, thanks or feedback.
 */
export function prepareModule(_: ActivityValues, { state, once, customerId }: SaveContext) {
  const roundId = roundRow.find(state)?.round_id;
  if (!roundId || selectResults(state, 'roundActivities').length > 0) return nothing;
  return once('module', makePlain(customerId, roundId));
}

/** Whether the activity is stored in the module of the address. */
export const isPlacedHere = (
  { activity_id }: Pick<ActivityValues, 'activity_id'>,
  { state, address }: Pick<SaveContext, 'state' | 'address'>,
) =>
  Boolean(address.competitionId) &&
  selectRelationships(state, activity_id).some(({ roundId }) => sameId(roundId, address.roundId));

/**
 * Adds a new activity to the module in the address. For a stored activity, the same request has its answers
 * in that module graded again. Then deletes attempts if the administrator has agreed to it.
 */
export const placeActivity =
  ({ activity_id }: ActivityValues, context: SaveContext): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId, address, accepted, isNew } = context;
    const { competitionId, roundId, activityTypeId, attemptId = '' } = address;
    dispatch(trackAnalyticsEvent('Atividades', `Atividade criada: ${activityTypeId}`));
    const activityId = Number(activity_id);
    const isThere = () => isPlacedHere({ activity_id }, { state: getState(), address });
    if (competitionId && roundId && (isNew || isThere())) {
      await dispatch(postRoundActivitiesAsync({ customerId, competitionId, roundId, activityId }));
    }
    if (accepted.includes(CLEAR_ATTEMPTS)) {
      const url = `/${customerId}/attempts/reprocessAttemptsByActivity/${activityId}`;
      await dispatch(save({ url, method: 'post' }, { silent: true }));
    }
    if (roundId && accepted.includes(DELETE_OWN_ATTEMPT)) {
      await dispatch(deleteAttemptsAsync(customerId, userId, roundId, [Number(attemptId)]));
    }
  };
