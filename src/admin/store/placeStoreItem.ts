import { pick } from 'es-toolkit';
import { query } from '~/core/http/queries';
import { save } from '~/core/http/saves';
import type { AppThunk } from '~/core/store/store';
import { isSame } from '../kit/form/isSame';
import type { StoreTabItem } from './storeRecords';

type Place = Pick<StoreTabItem, 'price' | 'status' | 'quantity_in_stock' | 'max_amount_per_user'>;

const KNOWN_BY = ['price', 'status', 'quantity_in_stock', 'max_amount_per_user'] as const;

/**
 * Places an item in a tab, also one that has stood in another. It would not be found there again when only the answer was
 * lost, so it is looked for where it should be by then.
 */
export const placeStoreItem = (url: string, place: Place): AppThunk<Promise<unknown>> => {
  const find = (): AppThunk<Promise<object | undefined>> => async (dispatch) => {
    const { result } = await dispatch(query<{ result?: Place }>({ url }, { silent: true }));
    return result && isSame(pick(result, KNOWN_BY), pick(place, KNOWN_BY)) ? result : undefined;
  };
  const trace = { name: 'placed item', what: JSON.stringify([url, place]), find };
  return save({ url, method: 'put', data: place }, { silent: true, trace });
};
