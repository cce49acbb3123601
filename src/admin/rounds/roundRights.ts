import type { StoreState } from '~/core/store/store';
import { selectUserPermissionIds } from '~/core/user/permissions';

/** Changes modules. */
export const mayManageRounds = (state: StoreState) =>
  selectUserPermissionIds(state).includes('GameManagement');
/** Sees and takes back what learners have tried, and scores what waits for it. */
export const mayManageAttempts = (state: StoreState) =>
  selectUserPermissionIds(state).includes('AttemptManagement');
