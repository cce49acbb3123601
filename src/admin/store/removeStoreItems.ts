/*
 * Deletes the selected items of one tab but spares those with sales. The unsold ones go to
 * `deleteEach` with an address per item, and a warning then tells how many were kept.
 */
import { partition } from 'es-toolkit';
import { addNotificationWarning } from '~/core/notifications/notices';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { deleteEach, type TraceOf } from '../kit/list/actions';
import { itemsPath, type StoreTabItem } from './storeRecords';

/** Removes items from a store, except those that people have bought. */
export const removeStoreItems =
  (
    competitionId: string,
    tabId: number,
    items: StoreTabItem[],
    traceOf?: TraceOf<StoreTabItem>,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    // Of items with 0, 3 and 1 purchases, only the first is deleted, and the warning starts with
    // 2.
    const [sold, unsold] = partition(items, ({ total_of_purchases }) => total_of_purchases > 0);
    const url = itemsPath(customerId, competitionId, tabId);
    const requestFor = ({ item_id }: StoreTabItem) => ({ url: `${url}/${item_id}` });
    // Awaited before the warning, so if the deletion rejects, the thunk ends here and no warning
    // follows.
    if (unsold.length) await dispatch(deleteEach(unsold, requestFor, traceOf));
    if (!sold.length) return;
    const text = await dispatch(translateAsync('vyx.admin.StoreItemList.ItemsCannotBeDeleted'));
    dispatch(addNotificationWarning(`${sold.length} ${text}`));
  };
