import { omitBy } from 'es-toolkit';
import { openWhenKnown } from '~/core/addresses/addresses';
import { logFailure } from '~/core/log';
import { query } from '~/core/requests/queries';
import { reloadData } from '~/core/requests/reload';
import { handleRequestError, save } from '~/core/requests/saves';
import { SentBefore } from '~/core/requests/sendOnce';
import { signOutCount } from '~/core/session/logout';
import { selectIdentity } from '~/core/store/auth';
import { mergeEntityResult } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { setSubmitting } from '~/core/store/ui';
import { loadUser } from '~/core/user/user';
import { fetchOwnRecord, putUser } from '~/core/user/userRecords';
import { MaybeTransferred, transfer } from '../pay';

/** Outside catalogues in which learners get products for coins or points. */
export type Partner = 'giftpremium' | 'conquistePontos';

interface RewardPartnerSettings {
  is_gift_premium_enabled?: boolean;
  can_transfer_coins?: boolean;
  min_of_coins_to_be_able_to_transfer?: number;
  is_conquiste_pontos_enabled?: boolean;
}

const addressOf = (customerId: string, partner: Partner) => `/${customerId}/integrations/${partner}`;

const getSettings =
  (partner: Partner, competitionId: string): AppThunk<Promise<RewardPartnerSettings>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const url = `${addressOf(customerId, partner)}/competitions/${competitionId}/settings`;
    return dispatch(query<{ result: RewardPartnerSettings }>({ url })).then(
      ({ result }) => result,
      // A notice has already reported the failure. The store stays usable without this partner.
      () => ({}),
    );
  };

export const getPartners =
  (competitionId: string): AppThunk<Promise<RewardPartnerSettings>> =>
  async (dispatch) => {
    const settings = await Promise.all([
      dispatch(getSettings('giftpremium', competitionId)),
      dispatch(getSettings('conquistePontos', competitionId)),
    ]);
    return Object.assign({}, ...settings);
  };

interface Registration {
  result?: { redirect_uri?: string; data?: { redirect_uri?: string } };
}

/** Registers the learner with the partner, and returns the learner's personal address of the catalogue. */
const register =
  (partner: Partner, competitionId: string): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const errorKey = 'vyx.store.partner.notopened';
    const url = `${addressOf(customerId, partner)}/register`;
    const { result } = await dispatch(
      save<Registration>({ url, method: 'post', params: { competitionId } }, { silent: true, errorKey }),
    );
    const address = result?.data?.redirect_uri ?? result?.redirect_uri;
    return address || handleRequestError(new Error('The catalogue has no address.'), dispatch, errorKey);
  };

/** Opens a partner's catalogue. A notice reports a failure. */
export const openCatalogue =
  (partner: Partner, competitionId: string): AppThunk<Promise<void>> =>
  (dispatch) =>
    openWhenKnown(() => dispatch(register(partner, competitionId))).catch(logFailure);

const renewLearner =
  (userId: string | number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const identity = selectIdentity(getState());
    // The learner may have signed out while the change was being saved.
    if (identity.userId !== userId) return;
    dispatch(reloadData('userCompetition'));
    dispatch(reloadData('userRelated'));
    await dispatch(loadUser(identity.customerId, userId));
  };

/**
 * Converts coins into credits of the rewards partner. Rejects on failure, after a notice has told the
 * learner. See `transfer` for `isSure` and `MaybeTransferred`.
 */
export const transferCoins =
  (competitionId: string, coins: number, isSure: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const request = {
      url: `${addressOf(customerId, 'giftpremium')}/credits`,
      method: 'post',
      data: { competition_id: Number(competitionId), coins },
    } as const;
    dispatch(setSubmitting(true));
    try {
      await dispatch(transfer(coins, query(request, { silent: true }), isSure));
    } catch (failure) {
      // Loads the learner's coins again, because a refusal may mean that the shown number is outdated.
      dispatch(reloadData('userRelated'));
      if (!(failure instanceof SentBefore || failure instanceof MaybeTransferred))
        return handleRequestError(failure, dispatch, 'vyx.store.transfer.failed');
      dispatch(setSubmitting(false));
      throw failure;
    }
    dispatch(setSubmitting(false));
    dispatch(renewLearner(userId));
  };

export interface PartnerData {
  email: string;
  document: string;
}

/**
 * Adds the data that a partner needs to the learner's record. Fields that the record has by now stay as they
 * are. Rejects on failure, after a notice has told the learner.
 */
export const savePartnerData =
  (entered: Partial<PartnerData>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const signOuts = signOutCount();
    const record = await dispatch(fetchOwnRecord()).catch((error) => handleRequestError(error, dispatch));
    const missing = omitBy(entered, (_, field) => Boolean(record[field]));
    // The service leaves groups and tracks unchanged if they are null.
    const places = { groups: null, userGroups: null, tracks: null, userTracks: null };
    await dispatch(putUser({ ...record, ...missing, ...places, customerId }));
    if (signOutCount() !== signOuts) return;
    dispatch(mergeEntityResult('user', missing));
    dispatch(renewLearner(userId));
  };
