import { chunk } from 'es-toolkit';
import { logFailure } from '~/core/log';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { defineLoad } from '~/core/requests/defineLoad';
import { query } from '~/core/requests/queries';
import { save } from '~/core/requests/saves';
import type { Trace } from '~/core/requests/sendOnce';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import type { AudienceCriteriaSet } from '../audience/criteria';
import { tellWhich } from '../kit/list/askAbout';

export interface UserRow {
  userId: number;
  name: string;
  login: string;
  email: string | null;
  status: boolean;
  profileAdmId: number;
  /** true for users that every company has from the start */
  isDefault: boolean;
  /** id of a person, or name of another system */
  createdBy?: string | number | null;
  registrationDate: string;
  updatedBy?: string | number | null;
  lastUpdateDate?: string | null;
}

/** A person in the bin. The misspelt field name is the service's own. */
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

export const usersRequest = (customerId: string, { skip = 0, take = MAX_TAKE, ...filter }: UserFilter) => ({
  url: `/${customerId}/users`,
  params: { ...filter, skip, take, decentralizedManagementFilterTypeKeys: 'Editable' },
});

/** Loads the people whom the signed-in administrator may edit. */
export const loadUsers = defineLoad({ entity: 'users', request: usersRequest });
/** Loads people without the store. Their field names are the service's own. */
export const queryUsers = (customerId: string, filter: UserFilter) =>
  query<{ results?: { user_id: number; name: string; login: string; email: string | null }[] }>(
    usersRequest(customerId, filter),
  );

interface Sought {
  search?: string;
  take?: number;
}

export interface MatchingUser {
  user_id: number;
  name: string;
  email: string | null;
  login: string;
}

export const matchingUsersRequest = (
  customerId: string,
  targetAudienceCriterias: AudienceCriteriaSet,
  { search = '', take = MAX_TAKE }: Sought = {},
) => ({
  url: `/${customerId}/targetAudience/users`,
  method: 'post' as const,
  // The request only reads, although it is a POST.
  writes: false,
  params: { skip: 0, take, search },
  data: { targetAudienceCriterias },
});

/** Loads the people who match the criteria of an audience. */
export const loadMatchingUsers = defineLoad({
  entity: 'users',
  request: (customerId: string, criteria: AudienceCriteriaSet, sought: Sought) => ({
    ...matchingUsersRequest(customerId, criteria, sought),
    // Responses kept for offline use are found by their address, which is the same for all criteria, so they
    // could show the wrong people.
    shouldUseOfflineData: false,
  }),
});

export const loadUsersBin = defineLoad({
  entity: 'usersBin',
  request: (customerId: string, search?: string, skip = 0, take = 999) => ({
    url: `/${customerId}/users/usersFromBin`,
    params: { search, skip, take },
  }),
});

type Id = string | number;

/** Actions on several people at once. */
const CHANGES = {
  putInTrash: { method: 'put', successKey: 'vyx.admin.UserList.MovedToBin' },
  restoreUsersFromBin: { method: 'put', successKey: 'vyx.admin.RestorationCompletedSuccessfully' },
  deleteUsersPermanently: { method: 'delete', successKey: 'vyx.admin.DeletionSuccessful' },
} as const;

/** Number of people per request. Servers refuse an address that is too long because of the ids in it. */
const AT_ONCE = 200;

/**
 * Changes people in bulk. The notice names a single person, or the number of people. If a response was lost,
 * `traceOf` checks whether the change succeeded: the list then no longer contains these people.
 */
export const changeUsers =
  (
    change: keyof typeof CHANGES,
    userIds: Id[],
    name?: string,
    traceOf?: (userIds: Id[]) => Trace | undefined,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const { method, successKey } = CHANGES[change];
    const who = method === 'put' ? { adminId: userId } : { selfDelete: false };
    for (const [done, ids] of chunk(userIds, AT_ONCE).entries()) {
      // The service expects a comma after every id, except after a single one.
      const params = { userIds: ids.length > 1 ? ids.map((id) => `${id},`).join('') : ids[0], ...who };
      try {
        const request = { url: `/${customerId}/users/${change}`, method, params };
        await dispatch(save(request, { silent: true, trace: traceOf?.(ids) }));
      } catch (error) {
        if (!done) throw error;
        // The failed request has already shown a notice. The list must reload even so, because earlier
        // requests have succeeded.
        return logFailure(error);
      }
    }
    const whom = await dispatch(tellWhich({ count: userIds.length, name }));
    dispatch(addNotificationSuccess(await dispatch(translateAsync(successKey)), whom));
  };
