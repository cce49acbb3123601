import { partition } from 'es-toolkit';
import { save, tellSaved } from '~/core/http/saves';
import { addNotificationWarning } from '~/core/notifications/notices';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { saveAll } from '../kit/saveAll';
import { itemsPath, type StoreTabItem } from './storeRecords';

/** Removes items from a store, except those that people have bought. */
export const removeStoreItems =
  (competitionId: string, tabId: number, items: StoreTabItem[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const [sold, unsold] = partition(items, ({ total_of_purchases }) => total_of_purchases > 0);
    const url = itemsPath(customerId, competitionId, tabId);
    const removals = unsold.map(({ item_id }) =>
      save({ url: `${url}/${item_id}`, method: 'delete' }, { silent: true, isRemoval: true }),
    );
    await dispatch(saveAll(removals));
    if (unsold.length) await dispatch(tellSaved());
    if (!sold.length) return;
    const text = await dispatch(translateAsync('vyx.admin.StoreItemList.ItemsCannotBeDeleted'));
    dispatch(addNotificationWarning(`${sold.length} ${text}`));
  };
