import { createSelector } from '@reduxjs/toolkit';
import { sameId } from '~/core/legacy';
import { selectIdentity } from '~/core/store/auth';
import { selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { hasPermission } from '~/core/user/permissions';

interface Managed {
  userId: number;
  profileAdmId: number;
}

/** Whether the signed-in administrator may appoint administrators and choose their profiles. */
export const mayManageAdmins = (state: StoreState) => hasPermission(state, 'UserManagementAdminProfile');

/** Whether the edited person is the signed-in administrator. */
export const isOwnRecord = (state: StoreState) =>
  sameId(selectResult(state, 'user__inEditor')?.user_id, selectIdentity(state).userId);

/**
 * Returns a function that tells whom the signed-in administrator may change. Changing other administrators
 * needs the right to manage them.
 */
export const selectMayChange = createSelector(
  [(state: StoreState) => selectIdentity(state).userId, mayManageAdmins],
  (ownId, managesAdmins) =>
    ({ userId, profileAdmId }: Managed) =>
      managesAdmins || !profileAdmId || sameId(userId, ownId),
);
