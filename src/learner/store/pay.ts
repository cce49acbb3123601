import { type UserRelated, updateUserRelated } from '~/core/environment/userRelated';
import { webServiceRequest } from '~/core/http/httpClients';
import { query } from '~/core/http/queries';
import { findUnconfirmed, SentBefore, sendOnce, type Trace } from '~/core/http/sendOnce';
import { asList, sameId } from '~/core/legacy';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { type StoreItem, type StoreItems, storeItemsRequest } from './storeItems';
import { wishFor } from './storeRules';

/**
 * Asks the service for the learner's coins. A stored number from before a payment would wrongly show that
 * nothing was paid.
 */
const countCoins = (): AppThunk<Promise<number>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const url = `/${customerId}/users/${userId}/related`;
  const { result } = await dispatch(query<{ result: UserRelated }>({ url }, { silent: true }));
  // The learner may have signed out while the request ran, and somebody else may have signed in.
  if (selectIdentity(getState()).userId === userId) dispatch(updateUserRelated({ coins: result.coins }));
  return result.coins;
};

/** An item, with the number of times that the learner had already bought it when the payment began. */
export interface Bought {
  itemId: string;
  competitionId: string;
  count: number;
}

interface Before {
  coins: number;
  /** Undefined for coins sent to a partner. */
  item?: Bought;
}

/** Loads an item's current data; undefined if the store no longer sells the item. */
export const askForItem =
  ({
    itemId,
    competitionId,
  }: Pick<Bought, 'itemId' | 'competitionId'>): AppThunk<Promise<StoreItem | undefined>> =>
  async (_, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const { data } = await webServiceRequest<StoreItems>(
      storeItemsRequest(customerId, userId, competitionId),
      getState,
    );
    const items = asList(data.ROOT?.CATEGORY).flatMap(({ ITEM }) => asList(ITEM));
    return items.find(({ id }) => sameId(id, itemId));
  };

/**
 * Whether the learner has bought the item since the payment began; undefined if the store no longer sells the
 * item.
 */
const isBoughtSince =
  (bought: Bought): AppThunk<Promise<boolean | undefined>> =>
  async (dispatch) => {
    const item = await dispatch(askForItem(bought));
    return item && (wishFor(item) !== 'buy' || Number(item.totalOfUnitsPurchasedByTheUser) > bought.count);
  };

/**
 * Whether the price differs from the shown one. This must be checked here, because the service charges the
 * new price without asking.
 */
export const hasNewPrice =
  (bought: Bought, shown: number): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    // A failure to load the item is ignored here, because the payment will then fail, too.
    const item = await dispatch(askForItem(bought)).catch(() => undefined);
    return item !== undefined && wishFor(item) === 'buy' && Number(item.price) !== shown;
  };

/**
 * Finds out whether a payment went through, although no service lists payments: either the item counts as
 * bought, or the learner has fewer coins than before.
 */
const PAYMENT = {
  name: 'payment',
  isInstead: true,
  isKept: true,
  find:
    ({ coins, item }) =>
    async (dispatch) => {
      const hasSpent = (await dispatch(countCoins())) < coins;
      const isBought = item && (await dispatch(isBoughtSince(item)));
      return (isBought ?? hasSpent) || undefined;
    },
} satisfies Omit<Trace<true, Before>, 'what'>;

/**
 * Shows a notice that a payment went through, for learners who have closed its dialog or already took it for
 * failed.
 */
export const tellPaid = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(addNotificationSuccess(await dispatch(translateAsync('vyx.store.paid'))));
};

/**
 * Tells the learner if the last payment went through although the response was lost. Rejects while that is
 * unknown.
 */
export const settlePayment = (): AppThunk<Promise<void>> => async (dispatch) => {
  const last = await dispatch(findUnconfirmed<true>(PAYMENT.name, PAYMENT.find as Trace['find']));
  if (last?.found) await dispatch(tellPaid());
};

/** Sends a payment once. While the result of the last payment is unknown, no other one is sent. */
export const pay =
  (what: string, send: AppThunk<Promise<unknown>>, item?: Bought): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const before = (): AppThunk<Promise<Before>> => async () => ({
      coins: await dispatch(countCoins()),
      item,
    });
    try {
      await dispatch(sendOnce<unknown, Before>({ ...PAYMENT, before, what, send: () => send }));
    } catch (failure) {
      // An earlier payment that seemed to have failed went through. The new one is not sent, because the
      // learner may not want both.
      if (failure instanceof SentBefore) await dispatch(tellPaid());
      throw failure;
    }
  };
