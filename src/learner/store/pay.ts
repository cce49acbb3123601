import { type UserRelated, updateUserRelated } from '~/core/environment/userRelated';
import { query } from '~/core/http/queries';
import { findUnconfirmed, SentBefore, sendOnce, type Trace } from '~/core/http/sendOnce';
import { addNotificationSuccess } from '~/core/notices';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';

/** Asks the service itself: a number kept from before the payment would say that nothing was paid. */
const countCoins = (): AppThunk<Promise<number>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const url = `/${customerId}/users/${userId}/related`;
  const { result } = await dispatch(query<{ result: UserRelated }>({ url }, { silent: true }));
  // After a sign-out the store is for whoever comes next.
  if (selectIdentity(getState()).userId === userId) dispatch(updateUserRelated({ coins: result.coins }));
  return result.coins;
};

/** No service lists payments: fewer coins than before tell that one went through. */
const PAYMENT = {
  name: 'payment',
  isInstead: true,
  isKept: true,
  before: countCoins,
  find: (coins) => async (dispatch) => (await dispatch(countCoins())) < coins || undefined,
} satisfies Omit<Trace<true, number>, 'what'>;

/** Tells people whose page does not show it that they have paid. */
export const tellPaid = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(addNotificationSuccess(await dispatch(translateAsync('vyx.store.paid'))));
};

/** Tells of the last payment if it went through although its answer was lost; rejects while nobody can know. */
export const settlePayment = (): AppThunk<Promise<void>> => async (dispatch) => {
  const last = await dispatch(findUnconfirmed<true>(PAYMENT.name, PAYMENT.find as Trace['find']));
  if (last?.found) await dispatch(tellPaid());
};

/** Pays for one thing, once. While nobody can tell what became of the last payment, nothing more is paid. */
export const pay =
  (what: string, send: AppThunk<Promise<unknown>>): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      await dispatch(sendOnce<unknown, number>({ ...PAYMENT, what, send: () => send }));
    } catch (failure) {
      // Whoever thought that the last one had failed may not want both.
      if (failure instanceof SentBefore) await dispatch(tellPaid());
      throw failure;
    }
  };
