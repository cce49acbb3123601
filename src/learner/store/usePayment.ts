import { useState } from 'react';
import { selectUserRelated } from '~/core/environment/userRelated';
import { isPassing } from '~/core/http/apiError';
import { reloadData } from '~/core/reload';
import { type AppThunk, useAppDispatch } from '~/core/store/store';

export type Pay = (price: number, send: () => Promise<unknown>) => Promise<void>;

/** A payment that nobody has confirmed, by the coins that are left if it went through. */
interface Unconfirmed {
  coinsLeft?: number;
}

const hasLeft =
  (coins: number): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    await dispatch(reloadData('userRelated'));
    return selectUserRelated(getState()).coins === coins;
  };

const pay =
  (last: Unconfirmed, ...[price, send]: Parameters<Pay>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (last.coinsLeft !== undefined && (await dispatch(hasLeft(last.coinsLeft)))) return;
    last.coinsLeft = undefined;
    const { coins } = selectUserRelated(getState());
    try {
      await send();
    } catch (failure) {
      if (price && coins !== undefined && isPassing(failure)) {
        if (await dispatch(hasLeft(coins - price))) return;
        last.coinsLeft = coins - price;
      }
      throw failure;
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
