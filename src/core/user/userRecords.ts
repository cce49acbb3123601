import { sameId } from '../legacy';
import { query } from '../requests/queries';
import { save } from '../requests/saves';
import type { Trace } from '../requests/sendOnce';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { type UserRecord, userAddress } from './user';

type Id = string | number;

/** Loads a person's record without storing it. The caller reports failures. */
export const queryUser = (customerId: Id, userId: Id) =>
  query<{ result?: UserRecord }>({ url: userAddress(customerId, userId) }, { silent: true });

/** Loads the signed-in person's current record, because saves must send it complete. */
export const fetchOwnRecord = (): AppThunk<Promise<UserRecord>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const { result } = await dispatch(queryUser(customerId, userId));
  if (!result) throw new Error('There is no such person any more.');
  return result;
};

/**
 * Finds out whether a change was stored although its response was lost. Passwords cannot be compared, but
 * each record names its last change and author.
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

/** Saves the changes that people make in their own profile. */
export const putUser = (record: { customerId: Id; userId?: Id; user_id?: Id; [field: string]: unknown }) =>
  save({
    url: `/${record.customerId}/users/one/${record.userId ?? record.user_id}`,
    method: 'put',
    data: record,
  });
