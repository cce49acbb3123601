import { pick } from 'es-toolkit';
import { query } from '~/core/requests/queries';
import { save } from '~/core/requests/saves';
import type { AppThunk } from '~/core/store/store';
import { isSame } from '../kit/form/isSame';
import type { StoreTabItem } from './storeRecords';

type Place = Pick<StoreTabItem, 'price' | 'status' | 'quantity_in_stock' | 'max_amount_per_user'>;

const KNOWN_BY = ['price', 'status', 'quantity_in_stock', 'max_amount_per_user'] as const;

/**
 * Puts an item into a tab of the store. If the response was lost, only an item with exactly these values
 * counts as saved, because an older version may be in the tab.
 */
export const placeStoreItem = (url: string, place: Place): AppThunk<Promise<unknown>> => {
  const find = (): AppThunk<Promise<object | undefined>> => async (dispatch) => {
    const { result } = await dispatch(query<{ result?: Place }>({ url }, { silent: true }));
    return result && isSame(pick(result, KNOWN_BY), pick(place, KNOWN_BY)) ? result : undefined;
  };
  const trace = { name: 'placed item', what: JSON.stringify([url, place]), find };
  return save({ url, method: 'put', data: place }, { silent: true, trace });
};
