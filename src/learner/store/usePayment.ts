import { useState } from 'react';
import { selectUserRelated, type UserRelated, updateUserRelated } from '~/core/environment/userRelated';
import { isPassing } from '~/core/http/apiError';
import { query } from '~/core/http/queries';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch } from '~/core/store/store';

export type Pay = (price: number, send: () => Promise<unknown>) => Promise<void>;

/** A payment that nobody has confirmed, by the coins that are left if it went through. */
interface Unconfirmed {
  coinsLeft?: number;
}

/** Asks the service itself: a number kept from before the payment would say that nothing was paid. */
const countCoins = (): AppThunk<Promise<number>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  const url = `/${customerId}/users/${userId}/related`;
  const { result } = await dispatch(query<{ result: UserRelated }>({ url }, { silent: true }));
  dispatch(updateUserRelated({ coins: result.coins }));
  return result.coins;
};

const pay =
  (last: Unconfirmed, ...[price, send]: Parameters<Pay>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // While nobody can tell, nothing more is paid.
    if (last.coinsLeft !== undefined && (await dispatch(countCoins())) === last.coinsLeft) return;
    last.coinsLeft = undefined;
    const { coins } = selectUserRelated(getState());
    try {
      await send();
    } catch (failure) {
      if (!price || coins === undefined || !isPassing(failure)) throw failure;
      last.coinsLeft = coins - price;
      const left = await dispatch(countCoins()).catch(() => undefined);
      if (left !== last.coinsLeft) throw failure;
    }
  };

/**
 * Pays for one thing, once. Where the answer gets lost the coins may be gone all the same: their number tells, at once
 * or, when the network is still down, before the next try.
 */
export function usePayment(): Pay {
  const dispatch = useAppDispatch();
  const [last] = useState<Unconfirmed>({});
  return (price, send) => dispatch(pay(last, price, send));
}
