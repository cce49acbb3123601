import type { StoreState } from '~/core/store/store';
import { hasPermission } from '~/core/user/permissions';

/** Whether the administrator may change modules. */
export const mayManageRounds = (state: StoreState) => hasPermission(state, 'GameManagement');
/** Whether the administrator may see and delete learners' attempts, and score answers. */
export const mayManageAttempts = (state: StoreState) => hasPermission(state, 'AttemptManagement');
