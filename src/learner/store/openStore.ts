import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { getGeneralCatchError } from '~/core/http/errors';
import { sameId } from '~/core/legacy';
import { reloadData } from '~/core/loads/reload';
import { selectIdentity } from '~/core/store/auth';
import { clearEntity } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { loadCompetitionTracks } from '~/core/tracks/competitionTracks';
import { settlePayment } from './pay';
import { loadCompetitionStoreItemsUser } from './storeItems';

const loadItems =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    return dispatch(loadCompetitionStoreItemsUser(customerId, userId, competitionId));
  };

/** What the store offers, and what the learner has for it. Nothing of another environment's store shows meanwhile. */
export const openStore =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch) => {
    dispatch(clearEntity('competitionStoreItemsUser'));
    dispatch(reloadData('userRelated'));
    // While the outcome is unknown, the next payment waits.
    dispatch(settlePayment()).catch(getGeneralCatchError);
    return dispatch(loadItems(competitionId));
  };

/** A purchase may have reached something, which lists of tracks tell. */
export const hearOfAchievements =
  (competitionId: string): AppThunk =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    if (userId)
      dispatch(loadCompetitionTracks(customerId, userId, competitionId)).catch(getGeneralCatchError);
  };

/** The same after a purchase, or one that was refused. */
export const renewStore =
  (competitionId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // After a sign-out, or in another environment, which has a store of its own, there is nothing to update.
    if (!selectIdentity(getState()).userId) return;
    dispatch(reloadData('userRelated'));
    const isOpen = sameId(selectUserCompetition(getState()).competitionId, competitionId);
    if (isOpen) await dispatch(loadItems(competitionId));
  };
