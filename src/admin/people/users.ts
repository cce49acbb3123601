import { query } from '~/core/http/queries';
import { save } from '~/core/http/saves';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';

/** Somebody in the lists of the administration. */
export interface UserRow {
  userId: number;
  name: string;
  login: string;
  email: string | null;
  status: boolean;
  profileAdmId: number;
  isDefault: boolean;
  registrationDate: string;
}

/** Something in the bin; the field's name is the service's own. */
interface BinRow {
  entitiyType: 'US';
  entityId: number;
  name: string;
  deletedBy: string;
  deletedDate: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    users: ListBody<UserRow>;
    usersAnalytics: ListBody<UserRow>;
    usersBin: ListBody<BinRow>;
  }
}

export interface UserFilter {
  search?: string;
  status?: 'active' | 'inactive' | 'all';
  profileId?: string | number;
  skip?: number;
  take?: number;
}

const usersRequest = (customerId: string, { skip = 0, take = MAX_TAKE, ...filter }: UserFilter) => ({
  url: `/${customerId}/users`,
  params: { ...filter, skip, take, decentralizedManagementFilterTypeKeys: 'Editable' },
});

/** The people whom the signed-in administrator may edit. */
export const loadUsers = defineLoad({ entity: 'users', request: usersRequest });
/** The same for the analytics, whose filters leave the other screens alone. */
export const loadUsersForAnalytics = defineLoad({ entity: 'usersAnalytics', request: usersRequest });
/** The same beside the store, with the service's own keys. */
export const queryUsers = (customerId: string, filter: UserFilter) =>
  query<{ results?: { user_id: number; name: string; login: string }[] }>(usersRequest(customerId, filter));

export const loadUsersBin = defineLoad({
  entity: 'usersBin',
  request: (customerId: string, search?: string, skip = 0, take = 999) => ({
    url: `/${customerId}/users/usersFromBin`,
    params: { search, skip, take },
  }),
});

/** What can be done with several people at once. */
const CHANGES = {
  putInTrash: { method: 'put', successKey: 'vyx.admin.UserMovedToTrash' },
  restoreUsersFromBin: { method: 'put', successKey: 'vyx.admin.RestorationCompletedSuccessfully' },
  deleteUsersPermanently: { method: 'delete', successKey: 'vyx.admin.DeletionSuccessful' },
} as const;

export const changeUsers =
  (change: keyof typeof CHANGES, userIds: (string | number)[]): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const { method, successKey } = CHANGES[change];
    const who = method === 'put' ? { adminId: userId } : { selfDelete: false };
    const params = { userIds: userIds.join(','), ...who };
    return dispatch(save({ url: `/${customerId}/users/${change}`, method, params }, { successKey }));
  };
