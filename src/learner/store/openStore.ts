import { reloadData } from '~/core/reload';
import { selectIdentity } from '~/core/store/auth';
import { clearEntity } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { updateAvatarTimestamp } from '~/core/store/ui';
import { loadCompetitionStoreItemsUser } from './storeItems';

/** What the store offers, and what the learner has for it. */
const loadStore =
  (competitionId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    // Somebody may have signed out while they paid.
    if (!userId) return;
    dispatch(reloadData('userRelated'));
    await dispatch(loadCompetitionStoreItemsUser(customerId, userId, competitionId));
  };

/** The same for whoever comes in: nothing of another environment's store shows meanwhile. */
export const openStore =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch) => {
    dispatch(clearEntity('competitionStoreItemsUser'));
    return dispatch(loadStore(competitionId));
  };

/** The same after a purchase, which may have changed the learner's picture. */
export const renewStore =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch) => {
    dispatch(updateAvatarTimestamp());
    return dispatch(loadStore(competitionId));
  };
