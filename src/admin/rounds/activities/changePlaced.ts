import { sortBy } from 'es-toolkit';
import { logFailure } from '~/core/log';
import { addNotificationError, addNotificationSuccess } from '~/core/notifications/notices';
import { fetchBeside } from '~/core/requests/fetchBeside';
import { reloadData } from '~/core/requests/reload';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk } from '~/core/store/store';
import { oneByOne } from '~/core/time/oneByOne';
import { translateAsync } from '~/core/translation/translate';
import { roundKindOf } from '~/data/activityTypeTable';
import type { ActivityRow } from '../../activities/activities';
import { linkToModule } from '../../activities/linkToModule';
import { changeStored, fetchNewest } from '../../kit/changeStored';
import { loadsOfRecord } from '../../kit/editors/useRecordLoads';
import type { Reorder } from '../../kit/list/useRecordOrder';
import { saveAll } from '../../kit/saveAll';
import { roundRow } from '../roundRow';
import {
  deleteRoundActivitiesAsync,
  keepPlaced,
  loadRoundActivities,
  postRoundActivitiesAsync,
  putRoundActivitiesAsync,
  type RoundActivityLink,
} from './roundActivityLinks';

type Id = string | number;

/** A module's activities are saved one after another, because each save builds on what is stored. */
const inTurn = oneByOne();
let newest: object;

/**
 * Runs saves and shows a single notice. The list reloads only after the last pending save, so that people
 * keep seeing their changes.
 */
const settle =
  (
    roundId: Id,
    saves: AppThunk<Promise<unknown>>[],
    after?: AppThunk<Promise<unknown>>,
  ): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const own = {};
    newest = own;
    return inTurn(async () => {
      let isSaved = true;
      const run = (some: AppThunk<Promise<unknown>>[]) =>
        dispatch(saveAll(some)).catch((error) => {
          isSaved = false;
          logFailure(error);
        });
      await run(saves);
      if (after) await run([after]);
      if (isSaved) dispatch(addNotificationSuccess(await dispatch(translateAsync('vyx.admin.SuccessSave'))));
      if (newest !== own) return isSaved;
      await dispatch(loadRoundActivities(customerId, roundId));
      dispatch(reloadData('competitionRound'));
      return isSaved;
    });
  };

/** Changes a field of an activity in a module. The service then grades learners' attempts again. */
export const changePlaced =
  (roundId: Id, activityId: number, change: Partial<RoundActivityLink>): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const shown = selectResults(getState(), 'roundActivities').find(
      ({ activity_id }) => activity_id === activityId,
    );
    dispatch(keepPlaced({ ...change, activity_id: activityId }));
    const put = changeStored({
      load: loadRoundActivities(customerId, roundId),
      find: ({ results }: ListBody<RoundActivityLink>) =>
        results?.find(({ activity_id }) => activity_id === activityId),
      change: () => change,
      save(placed) {
        const row = 'order' in change ? { ...placed, reprocessAttempts: true } : placed;
        return putRoundActivitiesAsync(customerId, roundId, row, true);
      },
    });
    const saving: AppThunk<Promise<unknown>> = async () => {
      try {
        return await dispatch(put);
      } catch (error) {
        // Restores the old values at once, since the list can't reload without a network.
        if (shown) dispatch(keepPlaced(shown));
        throw error;
      }
    };
    return dispatch(settle(roundId, [saving]));
  };

/** Saves a new order of the activities. */
export const movePlaced =
  (roundId: Id, reorder: Reorder<number>): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const move: AppThunk<Promise<void>> = async () => {
      const placed = await dispatch(
        fetchNewest(
          loadRoundActivities(customerId, roundId),
          ({ results = [] }: ListBody<RoundActivityLink>) => results,
        ),
      );
      const ids = reorder(sortBy(placed, ['order']).map(({ activity_id }) => activity_id));
      const places = new Map(ids.map((id, place) => [id, place]));
      // Activities that other administrators have added meanwhile come last.
      const inOrder = sortBy(placed, [({ activity_id: id }) => places.get(id) ?? places.size]);
      const moved = inOrder.flatMap((one, order) => (one.order === order ? [] : { ...one, order }));
      await dispatch(saveAll(moved.map((one) => putRoundActivitiesAsync(customerId, roundId, one, false))));
      for (const { activity_id, order } of moved) dispatch(keepPlaced({ activity_id, order }));
    };
    return dispatch(settle(roundId, [move]));
  };

/**
 * Removes activities from a module. Only the last request, sent after all others, has learners' attempts
 * graded again.
 */
export const removePlaced =
  (roundId: Id, competitionId: Id | undefined, activityIds: number[]): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const removal = (activityId: number, reprocesses: boolean) =>
      deleteRoundActivitiesAsync({ customerId, competitionId, roundId, activityId }, reprocesses);
    const last = activityIds.at(-1);
    return dispatch(
      settle(
        roundId,
        activityIds.slice(0, -1).map((id) => removal(id, false)),
        last === undefined ? undefined : removal(last, true),
      ),
    );
  };

/**
 * Loads the module's record again, since adding an activity with a `roundKind`, such as an individual goal,
 * changes the module's kind.
 */
const renewRecord =
  (roundId: Id): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const loads = loadsOfRecord(roundRow, { roundId: String(roundId) }, getState());
    for (const update of await dispatch(fetchBeside(loads))) dispatch(update);
  };

/** Adds an activity that must be alone in its module. Modules with other activities refuse it. */
const addAlone =
  (roundId: Id, link: Omit<Parameters<typeof linkToModule>[0], 'roundId'>): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!(await dispatch(linkToModule({ ...link, roundId })))) return dispatch(refuseBeside());
    await dispatch(renewRecord(roundId));
  };

const refuseBeside = (): AppThunk<Promise<never>> => async (dispatch) => {
  const text = 'vyx.admin.RoundFormActivitiesButtonsAddExisting.StandsAlone';
  dispatch(addNotificationError(await dispatch(translateAsync(text))));
  throw new Error('An activity that stands alone was put beside others.');
};

type Existing = Pick<ActivityRow, 'activityId' | 'activityType'>;

/** Adds existing activities to a module, and resolves to whether all were added. */
export const addPlaced =
  (roundId: Id, competitionId: Id = '', activities: Existing[]): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const alone = activities.find(({ activityType }) => roundKindOf(activityType.activityTypeId));
    if (alone && activities.length > 1) return dispatch(refuseBeside());
    if (alone) {
      const { activityId, activityType } = alone;
      const { activityTypeId } = activityType;
      return dispatch(settle(roundId, [addAlone(roundId, { activityId, activityTypeId, competitionId })]));
    }
    return dispatch(
      settle(
        roundId,
        activities.map(({ activityId }) =>
          postRoundActivitiesAsync({ customerId, competitionId, roundId, activityId }),
        ),
      ),
    );
  };
