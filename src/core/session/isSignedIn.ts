import { sameId } from '../legacy';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';

/**
 * Whether a person is still signed in. Another one may have taken their place since a request began to
 * wait.
 */
export const isSignedIn =
  ({ customerId, userId }: { customerId: string | number; userId: string | number }): AppThunk<boolean> =>
  (_, getState) => {
    const identity = selectIdentity(getState());
    return sameId(identity.customerId, customerId) && sameId(identity.userId, userId);
  };
