import { loadLabels } from '../instance/loads';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { loadUser, selectUser } from './user';

/** Reloads the signed-in person's data, and all labels if their language has changed. */
export const renewUser =
  (load?: AppThunk<Promise<void>>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const before = selectUser(getState()).languageId;
    await dispatch(load ?? loadUser(customerId, userId));
    const now = selectUser(getState()).languageId;
    if (now && now !== before) await dispatch(loadLabels(customerId, userId, now));
  };
