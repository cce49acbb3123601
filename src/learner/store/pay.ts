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

/** Asks the service itself: a number kept from before the payment would say that nothing was paid. */
const countCoins = (): AppThunk<Promise<number>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const url = `/${customerId}/users/${userId}/related`;
  const { result } = await dispatch(query<{ result: UserRelated }>({ url }, { silent: true }));
  // After a sign-out the store belongs to the next person.
  if (selectIdentity(getState()).userId === userId) dispatch(updateUserRelated({ coins: result.coins }));
  return result.coins;
};

/** An item of a store, and how often the learner had bought it. */
export interface Bought {
  itemId: string;
  competitionId: string;
  count: number;
}

interface Before {
  coins: number;
  /** nothing for coins that went to a partner */
  item?: Bought;
}

/** An item as its store has it now; nothing when it is not sold there any more. */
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

/** Nothing when its store does not say so any more. */
const isBoughtSince =
  (bought: Bought): AppThunk<Promise<boolean | undefined>> =>
  async (dispatch) => {
    const item = await dispatch(askForItem(bought));
    return item && (wishFor(item) !== 'buy' || Number(item.totalOfUnitsPurchasedByTheUser) > bought.count);
  };

/**
 * Whether an item costs something else than people were shown: nothing, where it was theirs before it was taken back. The
 * service takes whatever it costs.
 */
export const hasNewPrice =
  (bought: Bought, shown: number): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    // If the item can't be asked for, paying fails, too.
    const item = await dispatch(askForItem(bought)).catch(() => undefined);
    return item !== undefined && wishFor(item) === 'buy' && Number(item.price) !== shown;
  };

/**
 * Finds out whether a payment went through. No service lists payments: the item itself shows it. Fewer coins than before
 * are for what is no item, since another device may have spent them.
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

/** Tells people whose page does not show it that they have paid. */
export const tellPaid = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(addNotificationSuccess(await dispatch(translateAsync('vyx.store.paid'))));
};

/** Reports the last payment if it went through although its answer was lost; rejects while that is unknown. */
export const settlePayment = (): AppThunk<Promise<void>> => async (dispatch) => {
  const last = await dispatch(findUnconfirmed<true>(PAYMENT.name, PAYMENT.find as Trace['find']));
  if (last?.found) await dispatch(tellPaid());
};

/** Pays for one thing, once. While the outcome of the last payment is unknown, nothing more is paid. */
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
      // The last payment was taken for failed, so the person may not want both.
      if (failure instanceof SentBefore) await dispatch(tellPaid());
      throw failure;
    }
  };
