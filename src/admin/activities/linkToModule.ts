import { sameId } from '~/core/legacy';
import { query } from '~/core/requests/queries';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { roundKindOf } from '~/data/activityTypeTable';
import {
  postRoundActivitiesAsync,
  postRoundRecurrentActivitiesAsync,
} from '../rounds/activities/roundActivityLinks';
import { changeRound } from '../rounds/roundRecords';

type Id = string | number;

interface ModuleLink {
  activityId: Id;
  activityTypeId: string;
  competitionId: Id;
  roundId: Id;
}

/** Whether a module is empty or holds only this activity, as after a save that failed halfway. */
export const isFree =
  (roundId: Id, activityId: Id = ''): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const url = `/${customerId}/rounds/notRecurrents/${roundId}/activities`;
    const { results = [] } = await dispatch(query<{ results?: { activity_id: number }[] }>({ url }));
    return results.every(({ activity_id }) => sameId(activity_id, activityId));
  };

/**
 * Adds an activity to a module. Goals, thanks and feedback need a module to themselves: resolves to false if
 * the module contains another activity.
 */
export const linkToModule =
  ({ activityId, activityTypeId, competitionId, roundId }: ModuleLink): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const kind = roundKindOf(activityTypeId);
    if (kind && !(await dispatch(isFree(roundId, activityId)))) return false;
    const placing = { customerId, competitionId, roundId, activityId };
    if (kind === 'recurrents') {
      await dispatch(changeRound(kind, customerId, roundId));
      await dispatch(postRoundRecurrentActivitiesAsync(placing));
      return true;
    }
    await dispatch(postRoundActivitiesAsync(placing));
    if (kind) await dispatch(changeRound(kind, customerId, roundId));
    return true;
  };
