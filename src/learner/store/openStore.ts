import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { sameId } from '~/core/legacy';
import { logFailure } from '~/core/log';
import { reloadData } from '~/core/requests/reload';
import { selectIdentity } from '~/core/store/auth';
import { clearEntity } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { loadCompetitionTracks } from '~/core/tracks/competitionTracks';
import { settlePayments } from './pay';
import { loadCompetitionStoreItemsUser } from './storeItems';

const loadItems =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    return dispatch(loadCompetitionStoreItemsUser(customerId, userId, competitionId));
  };

/** Loads the store's items and the learner's coins. Clears the previous environment's items first. */
export const openStore =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch) => {
    dispatch(clearEntity('competitionStoreItemsUser'));
    dispatch(reloadData('userRelated'));
    // Checks whether the last payments went through, because no other ones are possible until that is known.
    dispatch(settlePayments()).catch(logFailure);
    return dispatch(loadItems(competitionId));
  };

/**
 * Loads the tracks again, because the service reports new achievements together with them. A purchase may
 * have earned some.
 */
export const hearOfAchievements =
  (competitionId: string): AppThunk =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    if (userId) dispatch(loadCompetitionTracks(customerId, userId, competitionId)).catch(logFailure);
  };

/** Loads items and coins again after a purchase or a refusal. */
export const renewStore =
  (competitionId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // After a sign-out there is nothing to update. Another environment has its own store.
    if (!selectIdentity(getState()).userId) return;
    dispatch(reloadData('userRelated'));
    const isOpen = sameId(selectUserCompetition(getState()).competitionId, competitionId);
    if (isOpen) await dispatch(loadItems(competitionId));
  };
