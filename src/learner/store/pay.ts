import { type UserRelated, updateUserRelated } from '~/core/environment/userRelated';
import { webServiceRequest } from '~/core/http/httpClients';
import { asList, sameId } from '~/core/legacy';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { query } from '~/core/requests/queries';
import {
  findUnconfirmed,
  forgetUnconfirmed,
  type Sending,
  SentBefore,
  sendOnce,
  type Trace,
} from '~/core/requests/sendOnce';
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
  /** missing for a transfer of coins, which earlier releases kept under the same name */
  item?: Bought;
}

/** Loads an item's current data; undefined if the store no longer sells the item. */
export const fetchItem =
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
    const item = await dispatch(fetchItem(bought));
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
    const item = await dispatch(fetchItem(bought)).catch(() => undefined);
    return item !== undefined && wishFor(item) === 'buy' && Number(item.price) !== shown;
  };

/**
 * Finds out whether an item was paid for: it then counts as bought. If the store no longer sells the item,
 * the learner's coins decide.
 */
const PURCHASE = {
  name: 'payment',
  isInstead: true,
  isKept: true,
  find:
    ({ coins, item }) =>
    async (dispatch) => {
      const hasSpent = (await dispatch(countCoins())) < coins;
      return ((item && (await dispatch(isBoughtSince(item)))) ?? hasSpent) || undefined;
    },
} satisfies Omit<Trace<true, Before>, 'what'>;

/**
 * Thrown instead of sending coins, because the last transfer may have arrived although its response was lost.
 */
export class MaybeTransferred extends Error {
  coins: number;

  constructor(coins: number) {
    super('The last transfer may have arrived.');
    this.coins = coins;
  }
}

/**
 * Finds out whether coins have arrived at a partner: then exactly their number is missing. Any other number
 * proves nothing, because the learner may have earned or spent coins meanwhile.
 */
const TRANSFER = {
  name: 'coin transfer',
  isInstead: true,
  isKept: true,
  find:
    ({ coins, amount }) =>
    async (dispatch) => {
      if ((await dispatch(countCoins())) === coins - amount) return true;
      throw new MaybeTransferred(amount);
    },
} satisfies Omit<Trace<true, { coins: number; amount: number }>, 'what'>;

/**
 * Shows a notice that a payment went through, for learners who have closed its dialog or took it for failed.
 */
export const tellPaid = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(addNotificationSuccess(await dispatch(translateAsync('vyx.store.paid'))));
};

/**
 * Tells the learner if the last purchase or transfer went through although the response was lost. Rejects
 * while that is unknown.
 */
export const settlePayments = (): AppThunk<Promise<void>> => async (dispatch) => {
  const settle = async ({ name, find }: { name: string; find: unknown }) => {
    const last = await dispatch(findUnconfirmed<true>(name, find as Trace['find']));
    if (last?.found) await dispatch(tellPaid());
  };
  await Promise.all([PURCHASE, TRANSFER].map(settle));
};

const sendPayment =
  <Before>(payment: Sending<unknown, Before>): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      await dispatch(sendOnce(payment));
    } catch (failure) {
      // An earlier payment that seemed to have failed went through. The new one is not sent, because the
      // learner may not want both.
      if (failure instanceof SentBefore) await dispatch(tellPaid());
      throw failure;
    }
  };

/** Buys an item once. While the result of the last purchase is unknown, no other one is sent. */
export const pay = (item: Bought, send: AppThunk<Promise<unknown>>) =>
  sendPayment({
    ...PURCHASE,
    what: `item ${item.itemId}`,
    before: () => async (dispatch) => ({ coins: await dispatch(countCoins()), item }),
    send: () => send,
  });

/**
 * Sends coins to a partner once. Rejects with `MaybeTransferred` while the result of the last transfer is
 * unknown, unless `isSure` says that the learner wants another one nevertheless.
 */
export const transfer =
  (amount: number, send: AppThunk<Promise<unknown>>, isSure: boolean): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (isSure) await dispatch(forgetUnconfirmed(TRANSFER.name));
    await dispatch(
      sendPayment({
        ...TRANSFER,
        what: `transfer ${amount}`,
        before: () => async () => ({ coins: await dispatch(countCoins()), amount }),
        send: () => send,
      }),
    );
  };
