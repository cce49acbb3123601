import { reloadData } from '~/core/reload';
import { selectIdentity } from '~/core/store/auth';
import { clearEntity } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { loadCompetitionStoreItemsUser } from './storeItems';

/** What the store offers, and what the learner has for it. */
export const loadStore =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    dispatch(reloadData('userRelated'));
    return dispatch(loadCompetitionStoreItemsUser(customerId, userId, competitionId));
  };

/** The same for whoever comes in: nothing of another environment's store shows meanwhile. */
export const openStore =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch) => {
    dispatch(clearEntity('competitionStoreItemsUser'));
    return dispatch(loadStore(competitionId));
  };
