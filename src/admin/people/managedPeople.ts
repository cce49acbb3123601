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

/** Whether the signed-in administrator decides who else is one, and what they may do. */
export const mayManageAdmins = (state: StoreState) => hasPermission(state, 'UserManagementAdminProfile');

/** Whether the open record is the signed-in administrator's own. */
export const isOwnRecord = (state: StoreState) =>
  sameId(selectResult(state, 'user__inEditor')?.user_id, selectIdentity(state).userId);

/** Tells whom they may change: everybody, but other administrators only if they decide about these. */
export const selectMayChange = createSelector(
  [(state: StoreState) => selectIdentity(state).userId, mayManageAdmins],
  (ownId, managesAdmins) =>
    ({ userId, profileAdmId }: Managed) =>
      managesAdmins || !profileAdmId || sameId(userId, ownId),
);
