import { sortBy } from 'es-toolkit';
import { getGeneralCatchError } from '~/core/http/errors';
import { askBeside } from '~/core/loads/askBeside';
import { reloadData } from '~/core/loads/reload';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { addNotificationError, addNotificationSuccess } from '~/core/notifications/notices';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { roundKindOf } from '~/data/activityTypeTable';
import type { ActivityRow } from '../../activities/activities';
import { linkToModule } from '../../activities/linkToModule';
import { askFirstFor, changeStored } from '../../kit/changeStored';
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

/** Changes of a module are saved one after the other, since each goes on from what is stored by then. */
let last: Promise<unknown> = Promise.resolve();

function inTurn<Outcome>(act: (isOver: () => boolean) => Promise<Outcome>): Promise<Outcome> {
  const start = () => act(() => last === own);
  const own: Promise<Outcome> = last.then(start, start);
  last = own;
  return own;
}

/**
 * Tells of a change once, brings the module beneath up to date, and the list, unless more of it is on its way: there people
 * see what they have changed, and after a failure what holds.
 */
const settle =
  (
    roundId: Id,
    saves: AppThunk<Promise<unknown>>[],
    after?: AppThunk<Promise<unknown>>,
  ): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    return inTurn(async (isOver) => {
      let isSaved = true;
      const run = (some: AppThunk<Promise<unknown>>[]) =>
        dispatch(saveAll(some)).catch((error) => {
          isSaved = false;
          getGeneralCatchError(error);
        });
      await run(saves);
      if (after) await run([after]);
      if (isSaved) dispatch(addNotificationSuccess(await dispatch(translateAsync('vyx.admin.SuccessSave'))));
      if (!isOver()) return isSaved;
      await dispatch(loadRoundActivities(customerId, roundId));
      dispatch(reloadData(ReloadKey.competitionRound));
      return isSaved;
    });
  };

/** Changes a field of an activity in its place, after which what learners have done is graded anew. */
export const changePlaced =
  (roundId: Id, activityId: number, change: Partial<RoundActivityLink>): AppThunk<Promise<unknown>> =>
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
        // Without a network the list can't be loaded again either.
        if (shown) dispatch(keepPlaced(shown));
        throw error;
      }
    };
    return dispatch(settle(roundId, [saving]));
  };

/** Puts the activities in another order. */
export const movePlaced =
  (roundId: Id, reorder: Reorder<number>): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const move: AppThunk<Promise<void>> = async () => {
      const placed = await dispatch(
        askFirstFor(
          loadRoundActivities(customerId, roundId),
          ({ results = [] }: ListBody<RoundActivityLink>) => results,
        ),
      );
      const ids = reorder(sortBy(placed, ['order']).map(({ activity_id }) => activity_id));
      const places = new Map(ids.map((id, place) => [id, place]));
      // What others have put there since comes last.
      const inOrder = sortBy(placed, [({ activity_id: id }) => places.get(id) ?? places.size]);
      const moved = inOrder.flatMap((one, order) => (one.order === order ? [] : { ...one, order }));
      await dispatch(saveAll(moved.map((one) => putRoundActivitiesAsync(customerId, roundId, one, false))));
      for (const { activity_id, order } of moved) dispatch(keepPlaced({ activity_id, order }));
    };
    return dispatch(settle(roundId, [move]));
  };

/** Takes activities out of the module; only the last request has tries graded anew, once the others are through. */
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

/** The module's record by now: an activity that stands alone makes it one of another kind. */
const renewRecord =
  (roundId: Id): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const loads = loadsOfRecord(roundRow, { roundId: String(roundId) }, getState());
    for (const update of await dispatch(askBeside(loads))) dispatch(update);
  };

/** Puts an activity that stands alone into a module, which must be empty. */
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

/** Puts existing activities into the module; resolves to whether all of them are there. */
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
