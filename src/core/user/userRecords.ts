import { query } from '../http/queries';
import { save } from '../http/saves';
import type { Trace } from '../http/sendOnce';
import { sameId } from '../legacy';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { type UserRecord, userAddress } from './user';

type Id = string | number;

/** A person's record beside the store, for callers that report failures themselves. */
export const queryUser = (customerId: Id, userId: Id) =>
  query<{ result?: UserRecord }>({ url: userAddress(customerId, userId) }, { silent: true });

/** The person's own record as it is now: services take it whole, and what a screen shows of it may be older. */
export const fetchOwnRecord = (): AppThunk<Promise<UserRecord>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const { result } = await dispatch(queryUser(customerId, userId));
  if (!result) throw new Error('There is no such person any more.');
  return result;
};

/**
 * Finds out whether a change to a person's record arrived whose answer was lost, where the service takes it only once.
 * Records show no passwords, but each tells who changed it last, and when.
 */
export const traceUserChange = (
  customerId: Id,
  userId: Id,
): Pick<Trace<unknown, string | undefined>, 'before' | 'find'> => ({
  before: () => async (dispatch) => (await dispatch(queryUser(customerId, userId))).result?.last_update_date,
  find: (before) => async (dispatch, getState) => {
    const { last_update_date, updated_by } = (await dispatch(queryUser(customerId, userId))).result ?? {};
    const isOurs = sameId(updated_by, selectIdentity(getState()).userId);
    return (last_update_date !== before && isOurs) || undefined;
  },
});

/** What people change in their own profile. */
export const putUser = (record: { customerId: Id; userId?: Id; user_id?: Id; [field: string]: unknown }) =>
  save({
    url: `/${record.customerId}/users/one/${record.userId ?? record.user_id}`,
    method: 'put',
    data: record,
  });
