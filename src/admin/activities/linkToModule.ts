import { query } from '~/core/http/queries';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { roundKindOf } from '~/data/activityTypeTable';
import { postRoundActivitiesAsync } from '../rounds/activities/roundActivities';
import { putRound, queryRound } from '../rounds/roundRecords';

type Id = string | number;

interface ModuleLink {
  activityId: Id;
  activityTypeId: string;
  competitionId: Id;
  roundId: Id;
}

/**
 * Puts an activity into one more module. Some types have a module to themselves, which becomes one of their kind: false
 * when it holds something already.
 */
export const linkToModule =
  ({ activityId, activityTypeId, competitionId, roundId }: ModuleLink): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const kind = roundKindOf(activityTypeId);
    if (kind) {
      const url = `/${customerId}/rounds/notRecurrents/${roundId}/activities`;
      const { results } = await dispatch(query<{ results?: unknown[] }>({ url }));
      if (results?.length) return false;
    }
    const round = kind && (await dispatch(queryRound('notRecurrents', customerId, roundId))).result;
    await dispatch(postRoundActivitiesAsync({ customerId, competitionId, roundId, activityId }));
    if (kind && round)
      await dispatch(putRound(kind, { ...round, customerId, round_id: Number(roundId) }, true));
    return true;
  };
