import { sameId } from '~/core/legacy';
import { defineLoad } from '~/core/requests/defineLoad';
import { IN_PASSING, save } from '~/core/requests/saves';
import { traceRemoved } from '~/core/requests/traceRemoved';
import { defineEntityAction } from '~/core/store/entities';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk } from '~/core/store/store';
import type { ActivityTypeId } from '~/data/activityTypeTable';
import { fetchNewest } from '../../kit/changeStored';

type Id = string | number;

/** An activity with its place in a module. */
export interface RoundActivityLink {
  activity_id: number;
  activity: {
    activity_id: number;
    title: string;
    status?: boolean;
    activity_type: { activity_type_id: ActivityTypeId };
    createdby?: Id | null;
    updated_by?: Id | null;
    registration_date?: string;
    last_update?: string;
  };
  /** place in the module, from 0 */
  order: number;
  weight: number | null;
  /** whether the activity may decide between equal scores */
  allow_tiebreaker?: boolean | null;
  question_group_id?: number | null;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    roundActivities: ListBody<RoundActivityLink>;
  }
}

/** Shows an administrator's change to a module's activity in the list before the change is saved. */
export const keepPlaced = defineEntityAction(
  'roundActivities',
  'changed',
  (body, change: Partial<RoundActivityLink>) => ({
    ...body,
    results: body.results?.map((placed) =>
      placed.activity_id === change.activity_id ? { ...placed, ...change } : placed,
    ),
  }),
);

const path = (customerId: Id, roundId: Id, kind = 'notRecurrents') =>
  `/${customerId}/rounds/${kind}/${roundId}/activities`;

/** Makes the service grade learners' attempts again after a change. */
const REPROCESS = { reprocessAttempts: true };

export const loadRoundActivities = defineLoad({
  entity: 'roundActivities',
  request: (customerId: Id, roundId: Id) => ({
    url: path(customerId, roundId),
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

interface Placing {
  customerId: Id;
  competitionId?: Id;
  roundId: Id;
  activityId: Id;
}

/** Ids from the address are texts, but the service expects numbers. */
const idsOf = ({ competitionId, activityId }: Placing) => ({
  competition_id: competitionId && Number(competitionId),
  activity_id: Number(activityId),
});

const PLACING = { silent: true, goneKey: 'vyx.admin.ActivityForm.ModuleGone' };

/** Adds an activity to a module. One that the module already has keeps its weight. */
export const postRoundActivitiesAsync =
  (placing: Placing): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const { customerId, roundId, activityId } = placing;
    const { weight } = await dispatch(
      fetchNewest(
        loadRoundActivities(customerId, roundId),
        ({ results }: ListBody<RoundActivityLink>): Pick<RoundActivityLink, 'weight'> =>
          results?.find(({ activity_id }) => sameId(activity_id, activityId)) ?? { weight: 1 },
      ),
    );
    const data = { ...idsOf(placing), weight };
    return dispatch(
      save({ url: path(customerId, roundId), method: 'post', params: REPROCESS, data }, PLACING),
    );
  };

/** Adds an individual goal to a module that is meant for such a goal. */
export const postRoundRecurrentActivitiesAsync = (placing: Placing) =>
  save(
    {
      url: path(placing.customerId, placing.roundId, 'recurrents'),
      method: 'post',
      params: REPROCESS,
      data: { ...idsOf(placing), weight: 1, order: 0 },
    },
    PLACING,
  );

export const putRoundActivitiesAsync = (
  customerId: Id,
  roundId: Id,
  activity: RoundActivityLink,
  reprocesses: boolean,
) =>
  save(
    {
      url: path(customerId, roundId),
      method: 'put',
      params: reprocesses ? REPROCESS : undefined,
      data: activity,
    },
    IN_PASSING,
  );

export const deleteRoundActivitiesAsync = (placing: Placing, reprocesses: boolean) =>
  save(
    {
      url: path(placing.customerId, placing.roundId),
      method: 'delete',
      params: reprocesses ? REPROCESS : undefined,
      data: idsOf(placing),
    },
    {
      silent: true,
      trace: traceRemoved(
        loadRoundActivities(placing.customerId, placing.roundId),
        ({ activity_id }: RoundActivityLink) => activity_id,
        [placing.activityId],
      ),
    },
  );
