import type { StoreState } from '~/core/store/store';
import { hasPermission } from '~/core/user/permissions';

/** Changes modules. */
export const mayManageRounds = (state: StoreState) => hasPermission(state, 'GameManagement');
/** Sees and takes back what learners have tried, and scores what waits for it. */
export const mayManageAttempts = (state: StoreState) => hasPermission(state, 'AttemptManagement');
